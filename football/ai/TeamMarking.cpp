/*
 * Shares out work within a team in two ways: places in the formation by an assignment over all
 * field players at once, marking by a greedy pass from the most dangerous opponent down. The
 * marking pass leaves those without an opponent in state.playersFreeToMark, and the pressing code
 * reads that list afterwards, so its answer is as fresh as the last CalculateManMarking. Own goal
 * lies towards positive x times GetSide(), which the comparisons of x rely on.
 */
#include <algorithm>

#include "base/Rounding.h"
#include "football/ai/AISystem.h"
#include "football/ai/Hungarian.h"
#include "football/ai/Line.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ai/TeamAIController.h"
#include "football/ai/ZuTeamTactic.h"
#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"

// Who of a team does what: places in the formation, marking and pressing.
namespace football {
void TeamAIController::CalculateDynamicRoles() {
  PlayerList players;
  for (Player* player : team.AllPlayers())
    if (player->IsActive() && !player->IsGoalkeeper()) players.push_back(player);

  // In decimetres from where each will be in half a second.
  std::array<std::array<int32_t, Hungarian::MaxSize>, Hungarian::MaxSize> ways = {};
  for (size_t place = 0; place < players.size(); ++place) {
    // False asks for the place the formation gives, not one swapped for earlier, so that each
    // assignment starts from the formation and swaps don't build on swaps.
    const Vector3 target = GetAdaptedFormationPosition(*players[place], false);
    for (size_t i = 0; i < players.size(); ++i) {
      const Vector3 soon = players[i]->Position() + players[i]->GetMovement() * 0.5f;
      // Rows are players and columns are places, both in the order of the list. The costs are
      // whole numbers, so 12.34 m becomes 123.
      ways[i][place] = base::ToNearestEven(Distance(soon, target) * 10);
    }
  }
  const Assignment assignment = AssignNearest(ways, int32_t(players.size()));
  // A player with a negative assignment keeps the dynamic place he had.
  for (size_t i = 0; i < players.size(); ++i)
    if (assignment[i] >= 0)
      players[i]->SetDynamicFormationPositionData(players[size_t(assignment[i])]->GetFormationPositionData());
}

void TeamAIController::CalculateManMarking() {
  const FootballMatchContext& match = team.MatchContext();
  const Vector3 inFrontOfGoal = {float(team.GetSide()) * (match.pitchDescription.HalfSizeX() - 2), 0, 0};
  const Vector3 ball = Get2D(match.ballController->GetPredictedBallPosition_ms(100));
  // Danger is measured from a point mostly at the own goal and drawn a fifth of the way to the
  // ball. With the goal at x = 52.5 and the ball at -20, it is 50.5 * 0.8 - 4 = 36.4.
  UpdateTacticalOpponentInfo(inFrontOfGoal * 0.8f + ball * 0.2f);

  PlayerList& free = state.playersFreeToMark;
  free.clear();
  team.GetActivePlayers(free);

  int32_t left = ZuTeamTactic::GetNumberOfPlayersToBeMarked(team.AiDifficulty());
  for (const TacticalOpponentInfo& opponent : tacticalOpponentInfo) {
    // The count falls for each opponent looked at, even if no marker is found for him.
    if (left-- <= 0 || free.empty()) break;
    Player* marker = FindClosestTeamPlayerToOpponent(*opponent.player);
    // As qualities are never below 0, this happens only when goalkeepers alone are left.
    if (!marker) continue;
    marker->SetManMarkingId(opponent.player->Id());
    // A marker leaves the list at once, so that he can't be given a second opponent, who would
    // overwrite the first.
    free.erase(size_t(std::find(free.begin(), free.end(), marker) - free.begin()));
  }
  // Clears the marks of earlier calls from those who got nobody this time.
  for (Player* player : free) player->SetManMarkingId({});
}

Player* TeamAIController::FindClosestTeamPlayerToOpponent(const Player& opponent) const {
  Player* best = nullptr;
  float bestQuality = -1;
  for (Player* player : state.playersFreeToMark) {
    if (player->GetFormationPositionData().role == e_PlayerRole::GK) continue;
    const float quality = CalculateMarkingQuality(*player, opponent);
    if (quality <= bestQuality) continue;
    best = player;
    bestQuality = quality;
  }
  return best;
}

// Best is who stands between the opponent and the own goal, 2 m away from a line across the way there.
float TeamAIController::CalculateMarkingQuality(const Player& player, const Player& opponent) const {
  const Vector3 his = opponent.Position() + opponent.GetMovement() * 0.1f;
  const Vector3 mine = player.Position() + player.GetMovement() * 0.1f;
  const Vector3 goal = team.MyGoalPosition();
  // The line reaches this far to either side, so it is 8 m long close to the goal and up to 28 m
  // further out.
  const float reach = std::clamp(Distance(goal, mine), 4.0f, 14.0f);
  // The second argument gives a direction for a player who stands exactly on the goal position,
  // where there is none to normalize.
  const Vector3 toGoal = GetNormalized(goal - mine, {float(team.GetSide()), 0, 0});
  const Vector3 center = mine - toGoal * 0.5f;
  const ai::Line across = {center + GetRotated2DDegrees(toGoal, -90) * reach,
                           center + GetRotated2DDegrees(toGoal, 90) * reach};

  const bool isGoalSide = across.WhatSide(his);
  float along;
  const float distance = across.GetDistanceToPoint(his, along);
  // The root makes small errors count early: 15 m off the ideal is a quarter of the range but
  // already an error of 0.5.
  const float error = std::sqrt(GFUtil::NormalizedClamp(isGoalSide ? std::abs(distance - 2) : distance, 0, 60));
  const float offCenter = std::min(std::abs(2 * along - 1), 1.0f);
  const float stance = std::clamp(1 - 0.5f * error - 0.5f * std::sqrt(offCenter), 0.0f, 1.0f);
  const float apart = GFUtil::NormalizedClamp(Distance(mine, his), 0, team.MatchContext().pitchDescription.sizeX);
  // Stance outweighs nearness four to one. With a stance of 0.75 and apart at 0.2 this is 0.16 +
  // 0.6 = 0.76 on the goal side, and 0.16 + 0.36 = 0.52 otherwise.
  return 0.2f * (1 - apart) + 0.8f * (isGoalSide ? stance : 0.6f * stance);
}

void TeamAIController::UpdateTacticalOpponentInfo(Vector3 mostDangerousPos) {
  const Team& opponents = team.OpponentTeam();
  const float pitchLength = team.MatchContext().pitchDescription.sizeX;
  tacticalOpponentInfo.clear();
  for (Player* opponent : opponents.AllPlayers()) {
    if (!opponent->IsActive()) continue;
    const float apart = GFUtil::NormalizedClamp(Distance(opponent->Position(), mostDangerousPos), 0, pitchLength);
    const float onBall = opponent->IsTeamDesignatedPlayer() ? 0.05f : 0;
    // On a pitch of 105 m, an opponent 21 m from the point gets 0.76, or 0.81 if he is the
    // designated player. The two parts add up to 1 at most.
    tacticalOpponentInfo.push_back({opponent, 0.95f * (1 - apart) + onBall});
  }
  // Equal dangers are ordered by id because std::sort may leave equal elements in any order, and
  // the order decides who gets a marker first.
  std::sort(tacticalOpponentInfo.begin(), tacticalOpponentInfo.end(), [](const auto& a, const auto& b) {
    return a.dangerFactor != b.dangerFactor ? a.dangerFactor > b.dangerFactor : a.player->Id().id < b.player->Id().id;
  });
}

void TeamAIController::SetInsideZonePressing() {
  const AIDifficulty& difficulty = team.AiDifficulty();
  const TacticalInfluenceConfig& influence = difficulty.TacticalInfluence();
  if (InsideZoneShouldPress()) {
    team.SetHuntingPlayersNum(influence.zonalMarking.maxOnBallPressingPlayersInZone);
    team.SetZonalPressHuntingDistanceScaler(influence.zonalMarking.zonalPressHuntingDistance);
    return;
  }
  team.SetHuntingPlayersNum(difficulty.pressingStyle == PressingStyle::High
                                ? influence.pressingConfig.maxOnBallPressingPlayersHigh
                                : influence.pressingConfig.maxOnBallPressingPlayersLow);
}

// Somebody who marks nobody stands between the opponent on the ball and the own goal.
bool TeamAIController::InsideZoneShouldPress() const {
  if (TeamHasPossession() || team.AiDifficulty().marking != Marking::Zonal) return false;
  const float opponentX = team.OpponentTeam().DesignatedTeamPossessionPlayer().Position().x;
  const auto& free = state.playersFreeToMark;
  return std::any_of(free.begin(), free.end(), [&](const Player* player) {
    // Multiplying by the side makes one comparison serve both ends: for side -1, a player at -30
    // and an opponent at -10 give 20, so he is nearer to the own goal.
    return (player->Position().x - opponentX) * float(team.GetSide()) > 0;
  });
}

}  // namespace football
