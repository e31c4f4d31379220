#include "match/highlight/MatchRunner.h"

#include "base/Checked.h"
#include "football/ai/AIAssets.h"
#include "football/ai/MatchAI.h"
#include "football/animation/AnimationEngineResources.h"
#include "football/match/FootballMath.h"
#include "football/match/FormationData.h"
#include "football/match/PitchDescription.h"
#include "match/data/MatchData.h"
#include "match/data/RoleMapper.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/highlight/SetPieceLayout.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/PropManager.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"

namespace match {
namespace {

using football::DeploymentPosition;
using football::FormationPositionData;
using football::PlayerSetupDescriptor;
using football::PlayerStatsModel;

using Views = std::span<const football::PlayerView>;
// Who plays in a team: what he can do, and as whom the game knows him, if it does.
struct Players {
  const std::vector<PlayerStatsModel>& stats;
  const model::PlayerList data;

  std::any DataOf(int64_t number) const {
    return size_t(number) < data.size() ? std::any(data[size_t(number)]) : std::any();
  }
};
using ControllerFactory = base::Callback<football::PlayerController*()>;

DeploymentPosition Normalized(Vector3 position) { return {position, true}; }

FormationPositionData PlaceOf(football::e_PlayerRole role) {
  return {.position = football::FormationData::GetDefaultRolePosition(role), .role = role};
}

// The lists of a scenario may be shorter than its team, which is the author's fault: the first one that is missing
// throws.
football::TeamSetup SetUpFullTeam(const TeamHighlightData& team, const Players& players, Views views,
                                  const ControllerFactory& newController) {
  const football::FormationData formation = FormationDataMapper::MapPositions(team.formation);
  const auto player = [&](int64_t i) -> PlayerSetupDescriptor {
    return {views[size_t(i)],
            {.initialPosition = Normalized(base::At(team.positions, i)),
             .initialOrientation = base::At(team.orientations, i),
             .formationPositionData = base::At(formation.positions, i),
             .statsModel = base::At(players.stats, i),
             .playerController = newController(),
             .externalPlayerData = players.DataOf(i)}};
  };
  football::TeamSetup setup;
  setup.goalkeeperDescriptor = player(0);
  for (int64_t i = 1; i < football::PlayersInTeam; ++i) setup.fieldPlayersDescriptors.push_back(player(i));
  return setup;
}

// Those whom the scenario names play, and the others stand by.
football::TeamSetup SetUpPartialTeam(const TeamHighlightData& team, const Players& players, Views views,
                                     const ControllerFactory& newController) {
  football::TeamSetup setup;
  setup.goalkeeperDescriptor = {views[0],
                                {.initialPosition = Normalized({}),
                                 .isDisabled = true,
                                 .formationPositionData = PlaceOf(football::e_PlayerRole::GK),
                                 .statsModel = base::At(players.stats, 0),
                                 .playerController = newController(),
                                 .externalPlayerData = players.DataOf(0)}};
  for (int64_t number = 1; number < football::PlayersInTeam; ++number)
    setup.fieldPlayersDescriptors.push_back({views[size_t(number)],
                                             {.isDisabled = true,
                                              .formationPositionData = {.role = football::e_PlayerRole::CB},
                                              .statsModel = base::At(players.stats, number),
                                              .playerController = newController(),
                                              .externalPlayerData = players.DataOf(number)}});
  const std::vector<int32_t> numbers = team.Numbers();
  for (size_t i = 0; i < numbers.size(); ++i) {
    const bool isGoalkeeper = numbers[i] == 0;
    auto& player = isGoalkeeper ? setup.goalkeeperDescriptor->playerData
                                : setup.fieldPlayersDescriptors[size_t(numbers[i] - 1)].playerData;
    if (!isGoalkeeper) player.formationPositionData = PlaceOf(RoleMapper::MapKxRoleToFERole(team.positionsOnPitch[i]));
    player.isDisabled = false;
    player.initialPosition = Normalized(base::At(team.positions, int64_t(i)));
    player.initialOrientation = base::At(team.orientations, int64_t(i));
  }
  return setup;
}

// Scenarios have the ball under the player who begins with it. It lies at his feet.
Vector3 PlaceOfBall(const HighlightScenario& scenario) {
  constexpr float Ahead = 0.55f;
  constexpr football::PitchDescription Pitch;
  const TeamHighlightData& team = scenario.attackingTeamData;
  const auto player = size_t(scenario.playerWithBallIndex);
  if (scenario.isSetPiece || player >= team.positions.size() || scenario.ballPosition != team.positions[player])
    return scenario.ballPosition;
  const Vector3 way = football::GFUtil::ConvertOrientationToDirection(base::At(team.orientations, int64_t(player)));
  return scenario.ballPosition + Vector3{way.x / Pitch.HalfSizeX(), 0, way.z / Pitch.HalfSizeZ()} * Ahead;
}

}  // namespace

void MatchRunnerBase::Equip(football::RevaziroVivariConfig& config, int32_t seed,
                            std::shared_ptr<football::IGameSystem> gameSystem) const {
  config.actionType = football::FootballActionType::FreePlay;
  config.goalColliderViews = GetPhysicalColliderViews();

  football::AIAssets& assets = football::AIAssets::I();
  football::FootballMatchConfig& match = config.footballMatchConfig;
  match.randomSeed = seed;
  match.ai = std::make_shared<football::MatchAI>();
  match.proxyAiSettings = &assets.HighlightProxyAiSettings();
  match.humanTeamAIDifficulty = match.aITeamAIDifficulty = &assets.GetAiVsAIDifficulty();
  match.gameSystems = {std::move(gameSystem)};
  football::AnimationEngineResources::I().Equip(match);
}

MatchRunner::MatchRunner(HighlightContextBase& context, std::shared_ptr<const Highlight> highlight,
                         std::shared_ptr<const MatchData> matchData)
    : MatchRunnerBase(context), highlight(std::move(highlight)), matchData(std::move(matchData)) {}

football::RevaziroVivariConfig MatchRunner::CreateRevaziroVivariConfig(
    std::shared_ptr<football::IGameSystem> gameSystem) {
  const bool isUserAttacking = matchData->isUserHome == highlight->isHomeAttacking;
  HighlightScenario scenario = highlight->highlightScenario.value();
  // The user always plays towards the right goal, whichever way the scenario was asked for.
  if (scenario.isAttackingOnRightGoal != isUserAttacking) scenario.Flip();
  if (scenario.isSetPiece) LayOutPenalty(scenario);
  if (auto& props = MatchSceneReferences::Instance()->propManager) props->InstantiateProps(scenario);

  const Views allViews = AnimationControllers();
  const Views userViews = allViews.first(football::PlayersInTeam);
  const Views opponentViews = allViews.subspan(football::PlayersInTeam);
  const auto setUp = [&](const TeamHighlightData& team, bool isHome, Views views) {
    const auto& user = isHome ? matchData->homeUser : matchData->awayUser;
    const Players players = {isHome ? matchData->homePlayerStats : matchData->awayPlayerStats,
                             user && user->squad ? user->squad->PlayersOnPitch() : model::PlayerList()};
    const ControllerFactory newController(this, &MatchRunner::PlayerControllerFactory);
    return (team.HasAllPlayers() ? SetUpFullTeam : SetUpPartialTeam)(team, players, views, newController);
  };
  auto attackers =
      setUp(scenario.attackingTeamData, highlight->isHomeAttacking, isUserAttacking ? userViews : opponentViews);
  auto defenders =
      setUp(scenario.defendingTeamData, !highlight->isHomeAttacking, isUserAttacking ? opponentViews : userViews);

  football::RevaziroVivariConfig config;
  if (scenario.playerWithBallIndex != -1) {
    const std::vector<int32_t> numbers = scenario.attackingTeamData.Numbers();
    const auto index = size_t(scenario.playerWithBallIndex);
    if (index >= numbers.size()) throw base::ArgumentOutOfRangeException("playerWithBallIndex");
    config.playerInitiallyWithBall = (isUserAttacking ? userViews : opponentViews)[size_t(numbers[index])];
  }
  config.humanControlledTeamSetup = std::move(isUserAttacking ? attackers : defenders);
  config.aIControlledTeamSetup = std::move(isUserAttacking ? defenders : attackers);
  config.ballSetup = {MatchSceneReferences::Instance()->ball, Normalized(PlaceOfBall(scenario))};
  Equip(config, highlight->randomSeed, std::move(gameSystem));
  return config;
}

}  // namespace match
