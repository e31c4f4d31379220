#include "match/scenarios/ScenarioDeployment.h"

#include "match/data/RoleMapper.h"

namespace match {

std::shared_ptr<football::PitchDeploymentProvider> DeploymentOf(const HighlightScenario& scenario) {
  auto deployment = football::PitchDeploymentData::GetAllDisabledDeploymentData();
  deployment.actionType = football::FootballActionType::Scenario;
  deployment.ball = football::DeploymentPosition::Norm(scenario.ballPosition.x, scenario.ballPosition.z);
  size_t player = 0;
  for (const auto* team : {&scenario.attackingTeamData, &scenario.defendingTeamData}) {
    const auto slots = FormationDataMapper::MapPositions(team->formation).positions;
    for (size_t i = 0; i < slots.size(); ++i) {
      const Vector3 place = team->positions.at(i);
      deployment.players[player++] = {.initialPosition = football::DeploymentPosition::Norm(place.x, place.z),
                                      .initialOrientation = team->orientations.at(i),
                                      .formationPositionData = slots[i]};
    }
  }
  return std::make_shared<football::ScenarioDeploymentProvider>(std::move(deployment), scenario.playerWithBallIndex);
}

}  // namespace match
