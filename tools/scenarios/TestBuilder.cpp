/*
 * Writes a situation into one IntegrationTest that the builder shares with its copies and with
 * whoever called Build, so later calls still change a test that was handed out. Both teams'
 * players lie in one row, the right team behind the left. Adding a player overwrites his whole
 * entry, so whatever says who controls him has to come after it.
 */
#include "tools/scenarios/TestBuilder.h"

#include "football/match/FormationData.h"

namespace football {
namespace {

constexpr bool IsIndexInTeam(int32_t playerId) { return playerId >= 0 && playerId < PlayersInTeam; }

// The side is -1 for the left goal and 1 for the right, which turns the left goalkeeper to 90 and
// the right one to -90.
IntegrationTestPlayer GoalkeeperOnGoalLine(float side, bool hasBall) {
  return {.playerLogic = e_PlayerLogic::AI,
          .position = DeploymentPosition::Norm(side, 0),
          .orientation = -90 * side,
          .hasBall = hasBall,
          .role = e_PlayerRole::GK};
}

}  // namespace

IntegrationTestPlayer& TestBuilder::GetPlayer(int32_t teamId, int32_t playerId) const {
  if (!IsIndexInTeam(playerId)) throw base::ArgumentOutOfRangeException("playerId");
  // With 11 players in a team, index 9 is entry 9 on the left and entry 20 on the right. Any team
  // but 0 counts as the right one.
  return test->players[PlayerId{playerId + (teamId == 0 ? 0 : PlayersInTeam)}];
}

TestBuilder& TestBuilder::AddPlayer(int32_t teamId, int32_t playerId, IntegrationTestPlayer player) {
  // Asked first because GetPlayer would throw, while an unknown index is to be passed over here.
  if (IsIndexInTeam(playerId)) GetPlayer(teamId, playerId) = std::move(player);
  return *this;
}

TestBuilder& TestBuilder::AddPlayerToLeftTeam(int32_t id, DeploymentPosition position, e_PlayerRole role, bool hasBall,
                                              float orientation, std::optional<Vector3> formationPosition) {
  return AddPlayer(0, id, {e_PlayerLogic::AI, position, orientation, hasBall, role, formationPosition});
}

TestBuilder& TestBuilder::AddPlayerToRightTeam(int32_t id, DeploymentPosition position, e_PlayerRole role, bool hasBall,
                                               float orientation, std::optional<Vector3> formationPosition) {
  return AddPlayer(1, id, {e_PlayerLogic::AI, position, orientation, hasBall, role, formationPosition});
}

TestBuilder& TestBuilder::AddGkToLeftTeam(bool hasBall) { return AddPlayer(0, 0, GoalkeeperOnGoalLine(-1, hasBall)); }
TestBuilder& TestBuilder::AddGkToRightTeam(bool hasBall) { return AddPlayer(1, 0, GoalkeeperOnGoalLine(1, hasBall)); }

TestBuilder& TestBuilder::SetBallPosition(DeploymentPosition coords) {
  test->ballPosition = coords;
  return *this;
}

TestBuilder& TestBuilder::SetDuration(float durationSeconds) {
  test->timeoutDuration = durationSeconds;
  // Both setters write the same two fields, so the last call decides the duration and its kind.
  test->isDynamicTimeout = false;
  return *this;
}

TestBuilder& TestBuilder::SetDynamicDuration(float durationSeconds) {
  test->timeoutDuration = durationSeconds;
  test->isDynamicTimeout = true;
  return *this;
}

TestBuilder& TestBuilder::ControlledByHuman(int32_t teamId, int32_t playerId, HumanInput humanInput) {
  // A wrong index throws here, before anything is changed.
  IntegrationTestPlayer& player = GetPlayer(teamId, playerId);
  player.humanInput = std::move(humanInput);
  player.playerLogic = e_PlayerLogic::Human;
  return *this;
}

TestBuilder& TestBuilder::ControlledByPlanningAi(int32_t teamId, int32_t playerId) {
  GetPlayer(teamId, playerId).playerLogic = e_PlayerLogic::AIWithPlanning;
  return *this;
}

TestBuilder& TestBuilder::ControlledByProxyAI(int32_t teamId, int32_t playerId) {
  GetPlayer(teamId, playerId).playerLogic = e_PlayerLogic::AI;
  return *this;
}

TestBuilder& TestBuilder::AddScenarioAsserts(const Predicates& predicates) {
  auto& conditions = test->scenarioPostConditions;
  // Appends, so several calls add up and keep their order.
  conditions.insert(conditions.end(), predicates.begin(), predicates.end());
  return *this;
}

}  // namespace football
