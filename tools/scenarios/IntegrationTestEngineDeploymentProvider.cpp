#include "tools/scenarios/IntegrationTestEngineDeploymentProvider.h"

#include "football/match/FootballMatchConfig.h"
#include "football/match/FootballMatchContext.h"
#include "platform/input/Input.h"

namespace football {
namespace {

// None where the engine's AI plays.
std::shared_ptr<PlayerController> MakeController(const IntegrationTestPlayer& player,
                                                 const platform::InputState& input) {
  if (player.playerLogic == e_PlayerLogic::Scripted)
    return std::make_shared<ScriptedController>(player.aiOptionScript.value());
  if (player.playerLogic == e_PlayerLogic::Human) return std::make_shared<HumanController>(player.humanInput(input));
  return nullptr;
}

PlayerSetupData CreatePlayerSetupData(const IntegrationTestPlayer& player) {
  return {.initialPosition = player.position,
          .initialOrientation = player.orientation,
          .isDisabled = player.playerLogic == e_PlayerLogic::Disabled,
          .formationPositionData = {player.FormationPosition(), player.FormationPosition(), player.role},
          .playerController = player.controller.get()};
}

}  // namespace

PitchDeploymentData IntegrationTestEngineDeploymentProvider::BuildDeploymentData(FootballMatchContext& context) {
  static const platform::InputState untouched;  // nobody is at a match without a screen
  const platform::InputState& input = context.config->input ? *context.config->input : untouched;
  PitchDeploymentData data = {.ball = integrationTest->ballPosition, .actionType = FootballActionType::Scenario};
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    IntegrationTestPlayer& player = integrationTest->players[PlayerId{id}];
    player.controller = MakeController(player, input);
    data.players[PlayerId{id}] = CreatePlayerSetupData(player);
    if (!player.hasBall) continue;
    data.playerWithTheBallInTeamIndex = PlayerId{id}.PlayerIdInTeam();
    data.aiTeamHasTheBall = PlayerId{id}.TeamId() == 1;
  }
  return data;
}

}  // namespace football
