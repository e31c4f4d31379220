/*
 * Runs a whole match inside a scene. OnStart gathers the scene's objects, chooses how the players
 * are set up, completes the configuration and starts the match; OnUpdate then tells the match
 * which time it should have reached and lets the views show it. That time is derived from the
 * platform's clock, less the start and the pauses, and isn't summed up frame by frame. A scenario
 * left in the static dynamicScenario takes the place of the component's own start settings for one
 * run.
 */
#include "football/views/RevaziroVivariHostraRunner.h"

#include "base/Exception.h"
#include "core/helpers/RandomUtil.h"
#include "football/ai/AIAssets.h"
#include "football/ai/MatchAI.h"
#include "football/decisions/ProxySettingsDecisionProvider.h"
#include "football/diagnostics/AnimationEngineStatTracker.h"
#include "football/diagnostics/BallVelocityKickAnimationMatchTracker.h"
#include "football/diagnostics/trackers/BallTrackers.h"
#include "football/diagnostics/trackers/MovementTrackers.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FEAP.h"
#include "football/views/DiagnosticSystemsHolder.h"
#include "football/views/SceneStadium.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

// All but the goalkeeper, who has a list of his own.
constexpr size_t FieldPlayers = PlayersInTeam - 1;

}  // namespace

// Static, so that it can be set before the scene with its runner exists.
std::optional<RevaziroVivariHostraRunner::Scenario> RevaziroVivariHostraRunner::dynamicScenario;

std::shared_ptr<PitchDeploymentProvider> CreateDeploymentProvider(HighlightStartType start) {
  using enum HighlightStartType;
  const auto corner = [](CornerID id) { return std::make_shared<CornerKickDeploymentProvider>(id); };
  // The second flag stands for the left side, which is red: FreeKickPassRed becomes (false, true).
  const auto freeKick = [](bool shoots, bool left) {
    return std::make_shared<FreeKickDeploymentProvider>(shoots, left);
  };
  switch (start) {
    case Kickoff: return std::make_shared<DIdidizudDefaultDeploymentProvider>();
    case CornerRedClose: return corner(CornerID::LeftClose);
    case CornerRedFar: return corner(CornerID::LeftFar);
    case CornerBlueClose: return corner(CornerID::RightClose);
    case CornerBlueFar: return corner(CornerID::RightFar);
    case FreeKickShootBlue: return freeKick(true, false);
    case FreeKickPassBlue: return freeKick(false, false);
    case FreeKickShootRed: return freeKick(true, true);
    case FreeKickPassRed: return freeKick(false, true);
  }
  // Reached only by a value that is none of the enumerators, such as a number cast to the enum.
  throw base::Exception("Deployment provider not set. Can not start match.");
}

void RevaziroVivariHostraRunner::OnCreated() { startTime = platform::Time().Now(); }

void RevaziroVivariHostraRunner::OnStart() {
  platform::Time().SetScale(playTimescale);
  platform::Time().SetTargetFrameRate(60);
  platform::Time().SetVerticalSync(true);

  StadiumSetupData stadium = CreateStadiumSetupData();
  // Has to come before ConfigureMatch, which reads the test flag and the difficulties that a
  // scenario sets here. The local pointer also keeps the provider alive while Initialize uses it.
  const auto deploymentProvider = ChooseDeploymentProvider();
  ConfigureMatch();
  footballMatch = std::make_unique<FootballMatch>(config);
  footballMatch->Initialize(std::move(stadium), *deploymentProvider, FEAP::CreateDebugService(PlayerViews()));
}

void RevaziroVivariHostraRunner::ConfigureMatch() {
  // Drawn before anything else, because the trackers and the name of the dump file take the seed
  // up. A test keeps its 0 and so starts from the same seed each time.
  if (config.randomSeed == 0 && !isRunningIntegrationTest) config.randomSeed = core::RandomUtil::GetRandomInt(0, 99999);
  if (!config.trackingConfig) config.trackingConfig.emplace();
  if (useAISystem) ConfigureAI();
  AddStatTrackers();
  if (const auto* holder = DiagnosticSystemsHolder::Instance()) {
    for (auto& system : holder->GetAllDiagnosticsSystems()) config.diagnosticSystems.push_back(std::move(system));
    // The holder can switch logging on, but never off where the configuration asks for it.
    config.enableStateLoggingAndReplaying |= holder->enableStateLoggingAndReplaying;
  }
  if (dumpFile.empty()) return;
  // A dumpFile of "run" with seed 4711 gives "run_4711.txt". The tracking config surely exists
  // here, since it was made above if it was missing.
  config.trackingConfig->dumpFilePath = dumpFile + "_" + std::to_string(config.randomSeed) + ".txt";
  config.trackingConfig->dumpDurationSeconds = dumpAfterSeconds;
}

// Fills in what the configuration leaves open and keeps what is already set, except for the input
// and the views' head look, which are set in any case.
void RevaziroVivariHostraRunner::ConfigureAI() {
  AIAssets& assets = AIAssets::I();
  if (!config.ai) config.ai = std::make_shared<MatchAI>();
  if (!config.proxyAiSettings) config.proxyAiSettings = &assets.DefaultProxyAiSettings();
  // The difficulties count as a pair: if one is missing, both come from the assets.
  if (!config.humanTeamAIDifficulty || !config.aITeamAIDifficulty)
    config.humanTeamAIDifficulty = config.aITeamAIDifficulty = &assets.GetAiVsAIDifficulty();
  // The provider is made from the settings, so they must have been filled in by now.
  if (!config.decisionProvider)
    config.decisionProvider = std::make_shared<ProxySettingsDecisionProvider>(*config.proxyAiSettings);
  config.input = &platform::Input();
  for (const auto& views : {goalkeeperAnimationControllers, footballerAnimationControllers})
    for (const PlayerView& view : views) view->enableHeadLook = config.proxyAiSettings->enableHeadLook;
}

void RevaziroVivariHostraRunner::AddStatTrackers() {
  auto& systems = config.diagnosticSystems;
  const int32_t seed = config.randomSeed;
  // Adds to what the configuration already collects; a switch that is off here takes nothing away.
  config.statCollectionMovement |= useMovementStatCollectionSystem;
  config.statCollectionSupportPlayers |= useSupportPlayersStatCollectionSystem;
  if (useMovementStatCollectionSystem) systems.push_back(MovementStatTrackerDiagnosticSystem::GetDefault(seed));
  if (useSupportPlayersStatCollectionSystem) systems.push_back(SupportPlayersTrackerDiagnosticSystem::GetDefault(seed));
  if (usePassingStatCollectionSystem) systems.push_back(PassTrackerDiagnosticSystem::GetDefault(seed));
  if (useTackleStatCollectionSystem) systems.push_back(TacklingTrackerDiagnosticSystem::GetDefault(seed));
  systems.push_back(std::make_shared<BallVelocityKickAnimationMatchTracker>());
  systems.push_back(std::make_shared<AnimationEngineStatTracker>());
}

// Puts the two lists into the order of player ids. Slots without a view stay empty, and views
// beyond a full team are left out.
PerPlayer<RevaziroVivariHostraRunner::PlayerView> RevaziroVivariHostraRunner::PlayerViews() const {
  PerPlayer<PlayerView> views;
  // The goalkeepers take the first id of each team: 0 and 11.
  for (size_t i = 0; i < std::min<size_t>(goalkeeperAnimationControllers.size(), 2); ++i)
    views[i * PlayersInTeam] = goalkeeperAnimationControllers[i];
  // Field players skip the goalkeepers' ids: views 0 to 9 get ids 1 to 10, and views 10 to 19 get
  // ids 12 to 21.
  for (size_t i = 0; i < std::min(footballerAnimationControllers.size(), 2 * FieldPlayers); ++i)
    views[i < FieldPlayers ? i + 1 : i + 2] = footballerAnimationControllers[i];
  return views;
}

StadiumSetupData RevaziroVivariHostraRunner::CreateStadiumSetupData() {
  StadiumSetupData stadium;
  const PerPlayer<PlayerView> views = PlayerViews();
  for (int32_t number = 0; number < PlayersInMatch; ++number) {
    const PlayerId id = {number};
    // A player without a view gets no controller either, so a scene may hold fewer than all
    // players.
    if (!views[id]) continue;
    if (id.IsGoalkeeper()) {
      auto& goalkeeper = stadium.goalkeepers[size_t(id.TeamId())];
      goalkeeper = std::make_shared<DravelGoalkeeperAnimationController>();
      views[id]->AssignDravelAnimationController(goalkeeper);
    } else {
      stadium.footballers[id] = std::make_shared<DravelFootballerAnimationController>();
      views[id]->AssignDravelAnimationController(stadium.footballers[id]);
    }
  }

  // The ball that was found is kept in the member, because UpdateViews shows it through that
  // later.
  if (!ballControllerView) ballControllerView = platform::Scenes().First<BallControllerView>();
  UseObjectsOfScene(stadium, ballControllerView.Get());
  return stadium;
}

// A scenario goes first, then a provider set on the component, then the number of views, and last
// the start type.
std::shared_ptr<PitchDeploymentProvider> RevaziroVivariHostraRunner::ChooseDeploymentProvider() {
  // Taken out as it is read, so the next runner plays by its own settings again.
  if (const auto scenario = std::exchange(dynamicScenario, std::nullopt)) {
    isRunningIntegrationTest = true;
    config.randomSeed = 0;
    config.humanTeamAIDifficulty = scenario->leftTeamDifficulty;
    config.aITeamAIDifficulty = scenario->rightTeamDifficulty;
    if (scenario->diagnosticSystem) config.diagnosticSystems.push_back(scenario->diagnosticSystem);
    return scenario->deploymentProvider;
  }
  if (deploymentProvider) return deploymentProvider;
  // Only a full set of views, goalkeepers and field players together, gets the start type. With
  // any other number one player plays alone.
  if (goalkeeperAnimationControllers.size() + footballerAnimationControllers.size() != size_t(PlayersInMatch)) {
    // The list is tested first, since an empty one has no front. He starts with the ball only if
    // he is the first field player.
    const bool hasBall = !footballerAnimationControllers.empty() && initialPlayerWithTheBall &&
                         initialPlayerWithTheBall == footballerAnimationControllers.front();
    return std::make_shared<SinglePlayerDeploymentProvider>(hasBall);
  }

  return CreateDeploymentProvider(startType);
}

// Started at 100, paused for 2 seconds and asked at 107.5 with a startFromTime of -0.5, it gives
// 5. During a pause the clock stands at pausedSince, as that pause isn't in pausedDuration yet.
// The difference is taken in double, before float could lose small steps of a large clock value.
float RevaziroVivariHostraRunner::AnimationTime() const {
  const double now = paused ? pausedSince : platform::Time().Now();
  return float(now - startTime - pausedDuration) + startFromTime;
}

// With the match at 5.00, the animation at 4.995 and ticks of 0.02 it gives 0.75; 1 is the latest
// tick. Needs a match, so it can't be called before OnStart.
float RevaziroVivariHostraRunner::GetInterpolationFactor() const {
  const FootballMatchContext& context = footballMatch->MatchContext();
  return 1 - (context.CurrentTime().time - AnimationTime()) / context.time.fixedTickDuration;
}

void RevaziroVivariHostraRunner::Pause(bool value) {
  // A second Pause(true) would otherwise move pausedSince on and lose the part of the pause that
  // has already passed.
  if (value == paused) return;
  const double now = platform::Time().Now();
  if (value)
    pausedSince = now;
  else
    pausedDuration += now - pausedSince;
  paused = value;
}

void RevaziroVivariHostraRunner::Reset() {
  // pausedSince moves along, so that a reset during a pause also leads back to startFromTime, and
  // only the rest of the pause is subtracted later.
  startTime = pausedSince = platform::Time().Now();
  pausedDuration = 0;
}

void RevaziroVivariHostraRunner::OnUpdate() {
  if (paused || !footballMatch || AnimationTime() < 0) return;
  // Comes before the views, whose interpolation factor depends on the tick that the match has
  // reached.
  footballMatch->Update(AnimationTime());
  UpdateViews(AnimationTime(), GetInterpolationFactor());
}

void RevaziroVivariHostraRunner::UpdateViews(float simulationTime, float t) {
  const football::AnimationTime time = {simulationTime, platform::Time().Delta(), 0};
  for (const auto* views : {&goalkeeperAnimationControllers, &footballerAnimationControllers})
    for (const PlayerView& view : *views)
      if (view) view->ApplyStateToSceneNodes(time, t);
  if (ballControllerView) ballControllerView->ApplyStateToSceneNodes(t);
}

void RevaziroVivariHostraRunner::OnDestroyed() {
  // There is no match if the component goes before OnStart has made one.
  if (footballMatch) footballMatch->Dispose();
}

}  // namespace football
