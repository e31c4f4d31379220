#include "match/matchtests/TestHighlightContext.h"

#include "base/Checked.h"
#include "football/ai/AIAssets.h"
#include "football/match/FormationData.h"
#include "match/highlight/MatchRunner.h"
#include "match/scene/MatchSceneReferences.h"

namespace match {
namespace {

// Whom the test names stands where it says; all others take no part.
class MatchTestRunner final : public MatchRunnerBase {
 public:
  MatchTestRunner(HighlightContextBase& context, std::shared_ptr<const MatchTest> test)
      : MatchRunnerBase(context), test(std::move(test)) {}

 private:
  using Views = std::span<const football::PlayerView>;

  football::TeamSetup CreateTeamSetup(Views views) {
    const football::FormationData formation = football::FormationData::Default();
    const auto player = [&](size_t i) -> football::PlayerSetupDescriptor {
      return {views[i],
              {.initialPosition = football::DeploymentPosition::Norm(0, 0),
               .isDisabled = true,
               .formationPositionData = formation.positions[i],
               .playerController = PlayerControllerFactory()}};
    };
    football::TeamSetup setup;
    setup.goalkeeperDescriptor = player(0);
    for (size_t i = 1; i < size_t(football::PlayersInTeam); ++i) setup.fieldPlayersDescriptors.push_back(player(i));
    return setup;
  }

  football::RevaziroVivariConfig CreateRevaziroVivariConfig(
      std::shared_ptr<football::IGameSystem> gameSystem) override {
    const Views views = AnimationControllers();
    football::RevaziroVivariConfig config;
    config.humanControlledTeamSetup = CreateTeamSetup(views.first(football::PlayersInTeam));
    config.aIControlledTeamSetup = CreateTeamSetup(views.subspan(football::PlayersInTeam));
    for (const MatchTest::Player& player : test->GetAttackingPlayers()) {
      football::TeamSetup& team = config.humanControlledTeamSetup;
      football::PlayerSetupDescriptor& descriptor =
          player.playerId.id == 0 ? *team.goalkeeperDescriptor
                                  : base::At(team.fieldPlayersDescriptors, player.playerId.id - 1);
      const auto place = football::DeploymentPosition::Abs(player.deployment.position);
      descriptor.playerData.initialPosition = place;
      descriptor.playerData.initialOrientation = player.deployment.orientation;
      descriptor.playerData.isDisabled = false;
      if (!player.hasBall) continue;
      config.playerInitiallyWithBall = descriptor.view;
      config.ballSetup = {MatchSceneReferences::Instance()->ball, place};
    }
    Equip(config, test->seed, std::move(gameSystem));
    football::FootballMatchConfig& match = config.footballMatchConfig;
    match.humanTeamAIDifficulty = match.aITeamAIDifficulty = &football::AIAssets::I().GetAiVsAIDifficulty();
    return config;
  }

  const std::shared_ptr<const MatchTest> test;
};

}  // namespace

std::unique_ptr<MatchRunnerBase> TestHighlightContext::CreateMatchRunner() {
  return std::make_unique<MatchTestRunner>(*this, test);
}

void TestHighlightContext::Tick(float deltaSeconds) {
  if (!IsTimeFrozen()) Runner().Tick(deltaSeconds);
}

}  // namespace match
