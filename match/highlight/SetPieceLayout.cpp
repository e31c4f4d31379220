#include "match/highlight/SetPieceLayout.h"

#include "football/match/PitchDescription.h"

namespace match {
namespace {

constexpr float BehindTheBall = 0.8f;   // metres
constexpr float OutsideTheBox = 19.5f;  // metres from the goal line

}  // namespace

void LayOutPenalty(HighlightScenario& scenario) {
  const football::PitchDescription pitch;
  const float side = scenario.isAttackingOnRightGoal ? 1 : -1;
  const auto place = [&](TeamHighlightData& team, size_t player, float x, float z, float facing) {
    if (player >= team.positions.size()) return;
    team.positions[player] = {side * x / pitch.HalfSizeX(), 0, z / pitch.HalfSizeZ()};
    team.orientations.resize(std::max(team.orientations.size(), player + 1));
    team.orientations[player] = side * facing * 90;
  };

  const float mark = std::abs(pitch.GetPenaltyMarkPosition(false).x);
  const float line = pitch.HalfSizeX();
  scenario.ballPosition = {side * mark / pitch.HalfSizeX(), 0, 0};
  TeamHighlightData& attackers = scenario.attackingTeamData;
  TeamHighlightData& defenders = scenario.defendingTeamData;
  for (size_t i = 1; i < attackers.positions.size(); ++i)  // side by side, attackers and defenders in turn
    place(attackers, i, line - OutsideTheBox, 4 * float(i) - 22, 1);
  for (size_t i = 1; i < defenders.positions.size(); ++i)
    place(defenders, i, line - OutsideTheBox, 4 * float(i) - 20, 1);
  place(attackers, 0, -line + 1, 0, 1);
  place(defenders, 0, line - 0.5f, 0, -1);
  if (scenario.playerWithBallIndex >= 0)
    place(attackers, size_t(scenario.playerWithBallIndex), mark - BehindTheBall, 0, 1);
}

}  // namespace match
