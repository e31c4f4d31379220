/*
 * Sets up matches from the views of a scene through FEAP and checks what the API answers, shows
 * and reports. FEAP holds the current match, which is shared state, so the fixture resets it after
 * each test. A test first adjusts the config, then calls the setup, and only then asks for the
 * API, because a new setup brings a new API object. The last test goes through the runner instead,
 * which plays the match as the host's time passes.
 */
#include "football/match/RevaziroVivariAPI.h"

#include <gtest/gtest.h>

#include "base/Exception.h"
#include "core/tests/LogRecorder.h"
#include "football/match/FEAP.h"
#include "football/match/FootballPlayer.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

// A view that draws nothing and just keeps what it was last given. The -1 values tell a figure
// that was never shown from one shown at time 0.
struct Figure : IDravelAnimationControllerView {
  void AssignDravelAnimationController(std::shared_ptr<DravelAnimationController> value) override {
    controller = std::move(value);
  }
  void ApplyStateToSceneNodes(const AnimationTime& time, float t) override { shown = {time.time, t}; }

  std::shared_ptr<DravelAnimationController> controller;
  std::pair<float, float> shown = {-1, -1};
};

// Puts the component on a new node of the current scene, so a host has to exist before this is
// called.
template <class Component>
Component& Make(const char* name) {
  return platform::Scenes().Create(name).AddComponent<Component>();
}

// A stadium with 3 against 2: team 0 has no goalkeeper.
struct SceneMatch : testing::Test {
  // The members, and with them the host, exist before this body runs, so views can already be made
  // here. Id 0 stays free for the missing goalkeeper: the home players become 1 to 3, the other
  // goalkeeper 11 and his field player 12.
  SceneMatch() {
    config.actionType = FootballActionType::FreePlay;
    config.ballSetup = {&Make<BallControllerView>("Ball"), DeploymentPosition::Abs(2, 0)};
    config.goalColliderViews = {&Make<PhysicalBoxColliderView>("Net")};
    config.footballMatchConfig.proxyAiSettings = reinterpret_cast<const ProxyAiSettings*>(this);  // nobody reads it
    auto& home = config.humanControlledTeamSetup.fieldPlayersDescriptors;
    home = {Player({0, 0, 0}), Player({10, 0, 1}), Player({20, 0, -3})};
    home[1].playerData.externalPlayerData = std::string("Ana");
    config.aIControlledTeamSetup.goalkeeperDescriptor = Player({50, 0, 0}, e_PlayerRole::GK);
    config.aIControlledTeamSetup.fieldPlayersDescriptors = {Player({5, 0, 0})};
    config.playerInitiallyWithBall = home[0].view;
  }
  // The body of a destructor runs before the members are destroyed, so the match goes while the
  // host and its scene are still there.
  ~SceneMatch() override { FEAP::ResetState(); }

  PlayerSetupDescriptor Player(Vector3 position, e_PlayerRole role = e_PlayerRole::CM) {
    return {&Make<Figure>("Player"),
            {.initialPosition = DeploymentPosition::Abs(position), .formationPositionData = {.role = role}}};
  }

  platform::HeadlessHost host;
  RevaziroVivariConfig config;
};

TEST_F(SceneMatch, IsSetUpFromItsSceneAndShownBetweenTicks) {
  FEAP::SetupRevaziroVivari(config);
  RevaziroVivariAPI& api = *FEAP::API();
  EXPECT_EQ(api.Player().GetPlayerWithBall(), PlayerId{1});
  EXPECT_EQ(*api.Player().GetExternalPlayerData<std::string>({2}), "Ana");
  // The data was stored as a string, so asking for another type gives null rather than a converted
  // value.
  EXPECT_EQ(api.Player().GetExternalPlayerData<int>({2}), nullptr);
  EXPECT_EQ(api.Team().GetAllPlayersForTeam(1), (std::vector<PlayerId>{{11}, {12}}));
  EXPECT_EQ(api.Team().GetGoalkeeperId(0), InvalidPlayerId);
  EXPECT_EQ(api.Team().GetGoalkeeperId(1), PlayerId{11});
  EXPECT_EQ(api.Team().GetSide(0), -1);
  EXPECT_EQ(api.Team().GetSide(PlayerId{12}), 1);

  api.Ball().TouchTheBall(KickDescriptor({10, 0, 0}));
  // This is 1.5 ticks long. Two ticks have to run to cover it, and the views are shown halfway
  // between them.
  api.TickRevaziroVivari(0.025f);
  EXPECT_EQ(api.Util().GetCurrentAnimationTime().ticks, 2);
  const auto& figure = static_cast<Figure&>(*config.aIControlledTeamSetup.goalkeeperDescriptor->view);
  EXPECT_EQ(figure.shown.first, 0.025f);
  EXPECT_NEAR(figure.shown.second, 0.5f, 0.01f);
  const Vector3 seen = config.ballSetup.ballView->Node().Position();
  // The ball starts at x = 2 with 10 m/s and is seen after 1.5 ticks of 1/60 s, so it should be
  // near 2.25. Showing the latest tick instead would put it near 2.33.
  EXPECT_NEAR(seen.x, 2 + 1.5f * 10 * TickDuration, 0.01f);

  // The views outlive the match, so what they hold must go on answering: the controller has no
  // name and no ball, and the ball view can still be shown.
  FEAP::ResetState();  // the scene goes on without the match
  EXPECT_EQ(figure.controller->Name(), "");
  EXPECT_FALSE(figure.controller->HasBall());
  config.ballSetup.ballView->ApplyStateToSceneNodes(1);
}

TEST_F(SceneMatch, IsRefusedWithTheReason) {
  struct Case {
    const char* reason;
    void (*spoil)(RevaziroVivariConfig&);
  };
  // Each case spoils a copy of the config, but the copies point to the same views. The last case
  // destroys the node of the ball itself, so a case put after it would lack its ball too.
  const Case cases[] = {
      {"Setup for human or AI team is not valid.",
       [](auto& config) { config.humanControlledTeamSetup.fieldPlayersDescriptors.resize(11); }},
      {"Setup for human or AI team is not valid.",
       [](auto& config) {
         auto& player = config.humanControlledTeamSetup.fieldPlayersDescriptors[1];
         player.playerData.formationPositionData.role = e_PlayerRole::GK;
       }},
      {"Player initially with the ball is disabled. It must not be disabled.",
       [](auto& config) { config.humanControlledTeamSetup.fieldPlayersDescriptors[0].playerData.isDisabled = true; }},
      {"Player initially with the ball is not present in any of the teams.",
       [](auto& config) { config.playerInitiallyWithBall = &Make<Figure>("Stranger"); }},
      {"Ball setup is not specified.", [](auto& config) { config.ballSetup.ballView->Node().DestroyNow(); }},
  };
  core::LogRecorder log;
  FEAP::SetupRevaziroVivari(config);
  // Kept to show at the end that a refused setup leaves the running match in place.
  const RevaziroVivariAPI* before = FEAP::API();
  for (const Case& c : cases) {
    RevaziroVivariConfig spoilt = config;
    c.spoil(spoilt);
    EXPECT_EQ(spoilt.Validate(), c.reason);
    EXPECT_THROW(FEAP::SetupRevaziroVivari(spoilt), base::Exception);
  }
  config.actionType = FootballActionType::CornerKick;
  EXPECT_THROW(FEAP::SetupRevaziroVivari(config), base::Exception);
  EXPECT_EQ(FEAP::API(), before);
  log.Take();
}

TEST_F(SceneMatch, FindsTeamMatesThatWayAndWhereTheBallWillFly) {
  FEAP::SetupRevaziroVivari(config);
  RevaziroVivariAPI& api = *FEAP::API();
  const PlayerId passer = {1};
  EXPECT_EQ(api.Util().GetClosestPlayerOnLine({1, 0, 0}, passer, 2, 30, 0), PlayerId{2});
  // Player 2 is 10 m away and drops out with a least distance of 15 m. Player 3 stands 3 m off the
  // line, too far for a width of 2 but within the 4 of the next call.
  EXPECT_EQ(api.Util().GetClosestPlayerOnLine({1, 0, 0}, passer, 2, 30, 15), InvalidPlayerId);  // 3 m aside
  EXPECT_EQ(api.Util().GetClosestPlayerOnLine({1, 0, 0}, passer, 4, 30, 15), PlayerId{3});
  EXPECT_EQ(api.Util().GetClosestPlayerInCone({-1, 0, 0}, passer, 2), InvalidPlayerId);
  // The direction points straight at player 3. Player 2 is nearer but about 14 degrees off it, so
  // he is passed over.
  EXPECT_EQ(api.Util().GetClosestPlayerInCone({20, 0, -3}, passer, 4), PlayerId{3});
  EXPECT_THROW(api.Util().GetClosestPlayerInCone({1, 0, 0}, {9}, 2), base::Exception);

  const KickDescriptor kick({20, 5, 0});
  // The ball rests, so its path ends where it began, at x = 2.
  EXPECT_EQ(api.BallPhysics().GetTrajectory(5, 100).back().position.x, 2);
  const auto flight = api.BallPhysics().GetTrajectoryWithKickParams(600, kick, -1, 10);
  EXPECT_GE(flight.back().position.x, 10);
  // The path ends with the first point that reaches x = 10, so the one before it must still fall
  // short.
  EXPECT_LT(flight[flight.size() - 2].position.x, 10);
  // Working out the flight of a kick must not move the real ball.
  EXPECT_EQ(api.Ball().GetMovement(), Vector3());
}

// An event reported from within a handler still joins the log of the same tick, behind the event
// that caused it. The log starts empty in the next tick, hence the counts of 2 and 0.
TEST_F(SceneMatch, TellsWhatHappenedInEachTick) {
  struct Whistle final : FootballEvent {};
  FEAP::SetupRevaziroVivari(config);
  RevaziroVivariAPI& api = *FEAP::API();
  std::vector<size_t> counts;
  api.Events().OnTick += [&](const PerFrameEventsLog& log) { counts.push_back(log.size()); };
  api.Events().OnBallEvent += [&](const BallEvent&) { api.Events().ReportCustomEvent(std::make_shared<Whistle>()); };
  // At 3000 m/s the ball covers about 50 m in one tick, so it goes out in the very first one.
  api.Ball().TouchTheBall(KickDescriptor(Vector3{0, 0, 3000}));  // far over the touchline
  api.TickFootballMatch();
  ASSERT_EQ(api.Events().Log().size(), 2u);
  EXPECT_TRUE(dynamic_cast<const BallEvent*>(api.Events().Log()[0].get()));
  EXPECT_TRUE(dynamic_cast<const Whistle*>(api.Events().Log()[1].get()));
  api.TickFootballMatch();
  EXPECT_EQ(counts, (std::vector<size_t>{2, 0}));
}

// A game system ends the match and starts another from inside a tick. The old API object must
// survive that call, as it is still running and is asked for its time afterwards.
TEST_F(SceneMatch, MayBeReplacedInItsOwnTick) {
  struct Referee final : IGameSystem {
    void OnAfterTickUpdate() override {
      api->Util().DisposeMatch();
      FEAP::SetupRevaziroVivari(next);
      EXPECT_EQ(api->Util().GetCurrentAnimationTime().ticks, 0);
    }
    RevaziroVivariAPI* api = nullptr;
    RevaziroVivariConfig next;
  };
  auto& post = Make<PhysicalCapsuleColliderView>("Post");
  post.Node().SetPosition({2, 1, 5});
  post.Node().SetLocalScale({1, 2, 1});
  config.goalColliderViews.push_back(&post);
  const auto referee = std::make_shared<Referee>();
  // Copied after the post was added but before the referee is, so the next match has the post and
  // nobody to replace it again.
  referee->next = config;
  config.footballMatchConfig.gameSystems = {referee};
  FEAP::SetupRevaziroVivari(config);
  // Must be set before the first tick, since the referee uses it in his callback.
  referee->api = FEAP::API();
  FEAP::API()->TickRevaziroVivari(1);

  RevaziroVivariAPI& api = *FEAP::API();
  EXPECT_NE(&api, referee->api);
  // The rest of the second asked of the old match must not be played by the new one.
  EXPECT_EQ(api.Util().GetCurrentAnimationTime().ticks, 0);

  int postsHit = 0;  // they report to the new match, though the old one went after it had begun
  api.Events().OnBallEvent +=
      [&](const BallEvent& event) { postsHit += event.eventType == BallEventType::BallHitThePost; };
  // The post is 5 m away in the direction of the kick. At 20 m/s the ball needs about a quarter of
  // a second, so half a second is enough for one hit.
  api.Ball().TouchTheBall(KickDescriptor(Vector3{0, 0, 20}));
  api.TickRevaziroVivari(0.5f);
  EXPECT_EQ(postsHit, 1);
}

// Id 0 belongs to the missing goalkeeper and 40 lies beyond both teams. Simple questions get a
// neutral answer for them, while a stat or the goal of a third team throws, as no neutral value is
// given there.
TEST_F(SceneMatch, AnswersForNobody) {
  FEAP::SetupRevaziroVivari(config);
  PlayerAPI& players = FEAP::API()->Player();
  for (const PlayerId nobody : {InvalidPlayerId, PlayerId{0}, PlayerId{40}}) {
    EXPECT_EQ(players.GetTeamId(nobody), -1);
    EXPECT_EQ(players.GetPosition(nobody), Vector3());
    EXPECT_FALSE(players.IsActive(nobody));
    EXPECT_FALSE(players.HasBall(nobody));
    EXPECT_THROW(players.GetPlayerStat(nobody, PlayerStatsModel::StatName::StatRunSpeed), base::Exception);
  }
  EXPECT_THROW(FEAP::API()->Team().GetGoalPosition(2), base::Exception);
}

TEST(RevaziroVivariHostraRunner, PlaysWhatItsSceneHoldsAndStandsStillWhilePaused) {
  platform::HeadlessHost host;
  // Lets the host's clock run ahead, so that the match is seen to count from its own start.
  host.RunFor(3);
  Make<BallControllerView>("Ball");
  auto& runner = Make<RevaziroVivariHostraRunner>("Runner");
  for (int i = 0; i < PlayersInMatch; ++i) {
    // The first two views go to the goalkeepers and the other 20 to the field players.
    auto& views = i < 2 ? runner.goalkeeperAnimationControllers : runner.footballerAnimationControllers;
    views.emplace_back(&Make<Figure>("Player"));
  }
  runner.startType = HighlightStartType::CornerRedFar;
  host.RunFor(0.4f);
  FootballMatchContext& context = runner.Match()->MatchContext();
  EXPECT_EQ(context.CurrentTime().ticks, 0);
  EXPECT_EQ(context.GetSetPieceTaker(), PlayerId{20});
  host.RunFor(1);
  const int32_t ticks = context.CurrentTime().ticks;
  // After 1.4 s of the host about 0.9 s have been played, so play begins roughly half a second
  // after the start.
  EXPECT_NEAR(ticks, 54, 2);

  runner.Pause(true);
  host.RunFor(5);
  EXPECT_EQ(context.CurrentTime().ticks, ticks);
  runner.Pause(false);
  host.RunFor(0.5f);
  // Half a second gives about 30 ticks: the five seconds of the pause are not caught up.
  EXPECT_NEAR(context.CurrentTime().ticks, ticks + 30, 2);
}

}  // namespace
}  // namespace football
