#include "football/match/RevaziroVivariConfig.h"

#include "base/Checked.h"

namespace football {

bool TeamSetup::IsValid() const {
  const auto isValid = [](const PlayerSetupDescriptor& player, bool keepsGoal) {
    return player.IsValid() && (player.playerData.formationPositionData.role == e_PlayerRole::GK) == keepsGoal;
  };
  if (int32_t(fieldPlayersDescriptors.size()) >= PlayersInTeam) return false;
  for (const PlayerSetupDescriptor& player : fieldPlayersDescriptors)
    if (!isValid(player, false)) return false;
  return !goalkeeperDescriptor || isValid(*goalkeeperDescriptor, true);
}

const PlayerSetupDescriptor* TeamSetup::GetPlayerSetupDescriptor(int32_t index) const {
  if (index < 0 || index > int32_t(fieldPlayersDescriptors.size())) return nullptr;
  if (index == 0) return goalkeeperDescriptor ? &*goalkeeperDescriptor : nullptr;
  return &fieldPlayersDescriptors[size_t(index - 1)];
}

std::vector<PlayerSetupData> TeamSetup::ExtractTeamSetupData() const {
  std::vector<PlayerSetupData> players;
  if (goalkeeperDescriptor) players.push_back(goalkeeperDescriptor->playerData);
  for (const PlayerSetupDescriptor& player : fieldPlayersDescriptors) players.push_back(player.playerData);
  return players;
}

const PlayerSetupDescriptor* RevaziroVivariConfig::GetPlayerSetupDescriptor(PlayerId player) const {
  const TeamSetup& team = player.TeamId() == 0 ? humanControlledTeamSetup : aIControlledTeamSetup;
  return player.IsValid() ? team.GetPlayerSetupDescriptor(player.PlayerIdInTeam()) : nullptr;
}

PlayerId RevaziroVivariConfig::GetPlayerWithTheBall() const {
  if (!playerInitiallyWithBall) return InvalidPlayerId;
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    const PlayerSetupDescriptor* player = GetPlayerSetupDescriptor({id});
    if (player && player->view == playerInitiallyWithBall) return {id};
  }
  return InvalidPlayerId;
}

std::optional<std::string> RevaziroVivariConfig::Validate() const {
  const int32_t players = humanControlledTeamSetup.TotalPlayers() + aIControlledTeamSetup.TotalPlayers();
  if (!humanControlledTeamSetup.IsValid() || !aIControlledTeamSetup.IsValid())
    return "Setup for human or AI team is not valid.";
  if (actionType == FootballActionType::Penalty && !playerInitiallyWithBall)
    return "Using set piece setup but player initially with the ball not specified.";
  if (actionType == FootballActionType::Penalty && players != PlayersInMatch)
    return "Using set piece setup but some players are disabled.";
  if (playerInitiallyWithBall) {
    const PlayerSetupDescriptor* withBall = GetPlayerSetupDescriptor(GetPlayerWithTheBall());
    if (!withBall) return "Player initially with the ball is not present in any of the teams.";
    if (withBall->playerData.isDisabled) return "Player initially with the ball is disabled. It must not be disabled.";
  }
  if (!ballSetup.ballView) return "Ball setup is not specified.";
  if (goalColliderViews.empty()) return "Goal collider objects were not specified.";
  if (!footballMatchConfig.proxyAiSettings) return "ProxyAI settings were not specified.";
  if (footballMatchConfig.ai && (!footballMatchConfig.humanTeamAIDifficulty || !footballMatchConfig.aITeamAIDifficulty))
    return "AI difficulty for teams was not specified";
  return std::nullopt;
}

}  // namespace football
