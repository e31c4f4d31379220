#include "match/highlight/SetPieceLayout.h"

#include "football/match/PitchDescription.h"

namespace match {
namespace {

constexpr float BehindTheBall = 0.8f;                  // metres
constexpr float FromMiddle = 1, BesideAnother = 1.2f;  // metres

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
  // The others watch from the middle of the pitch, a row for each side.
  for (size_t i = 1; i < attackers.positions.size(); ++i)
    place(attackers, i, 0, -FromMiddle - BesideAnother * float(i), 1);
  for (size_t i = 1; i < defenders.positions.size(); ++i)
    place(defenders, i, 0, FromMiddle + BesideAnother * float(i), 1);
  place(attackers, 0, -line + 1, 0, 1);
  place(defenders, 0, line - 0.5f, 0, -1);
  if (scenario.playerWithBallIndex >= 0)
    place(attackers, size_t(scenario.playerWithBallIndex), mark - BehindTheBall, 0, 1);
}

}  // namespace match
