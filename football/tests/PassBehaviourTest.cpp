#include "football/behaviours/PassBehaviour.h"

#include <gtest/gtest.h>

#include "football/behaviours/PlayerController.h"
#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"
#include "football/match/KickData.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

TEST(PassIdeaQueue, BeginsWithTheBestIdeaAndRemembersTheBestPass) {
  PassIdeaQueue queue;
  for (const auto& [id, rating, bias] : {std::tuple{1, 5.0f, 0.0f}, {2, 6.0f, 1.0f}, {3, 7.0f, 0.0f}})
    queue.Add({.id = id, .tacticalRating = rating, .tacticalRatingAdditionalBias = bias});
  std::vector<int32_t> order;
  for (const AIPassingIdea& idea : queue.SortByRating()) order.push_back(idea.id);
  EXPECT_EQ(order, (std::vector<int32_t>{2, 3, 1}));

  queue.LogPassSkipped({7}, SkipPassReason::Offside);
  EXPECT_TRUE(queue.GetBestPassFor({7})->IsSkip());
  for (const float rating : {0.4f, 0.7f, 0.5f})
    queue.StartPassEvaluation({7}, {}, {}, BehaviourType::Unknown).passRating = rating;
  queue.LogPassSkipped({7}, SkipPassReason::Offside);
  EXPECT_EQ(queue.GetBestPassFor({7})->passRating, 0.7f);
  EXPECT_EQ(queue.GetBestPassFor({8}), nullptr);
}

// Player 9 has the ball and attacks towards positive x.
TEST(PassBehaviour, DropsPassesThatMakeNoSenseBeforeItSolvesThem) {
  using enum SkipPassReason;
  constexpr bool High = true, Ground = false;
  struct Case {
    Vector3 from, to;
    bool isHigh;
    SkipPassReason reason;
  };
  ThinkingMatch thinking;
  Player& passer = thinking.AIPlayer(9);
  ASSERT_TRUE(passer.HasBall());
  for (const Case& c : {
           Case{{}, {10, 0, 0}, Ground, None},
           Case{{}, {2, 0, 0}, Ground, TooShort},
           Case{{}, {31, 0, 0}, Ground, TooLong},
           Case{{}, {0, 0, 33.5f}, Ground, OutOfBounds},
           Case{{52, 0, 0}, {40, 0, 10}, Ground, KickPositionInOut},
           Case{{}, {-12, 0, 0}, Ground, BackPass},
           Case{{}, {-5, 0, 0}, Ground, AngleTooBig},  // he doesn't see him
           Case{{}, {15, 0, 15}, High, None},
           Case{{}, {10, 0, 0}, High, CloseForHighPass},
           Case{{}, {-6, 0, 20}, High, BackPass},
           Case{{45, 0, 25}, {45, 0, 8}, High, None},  // a cross may be short
           Case{{20, 0, 25}, {20, 0, 8}, High, CloseForHighPass},
       }) {
    thinking.Place(9, c.from);
    EXPECT_EQ(passer.PassBehaviour().ShouldSkipTheEvaluation(c.from, c.to, c.to, c.isHigh, {10}, {1, 0, 0}, true),
              c.reason)
        << c.from.x << " to " << c.to.x << " " << c.to.z << (c.isHigh ? " high" : "");
  }
}

// One player has the ball, a mate stands before him and an opponent somewhere else.
struct ThreePlayers : DIdidizudDefaultDeploymentProvider {
  explicit ThreePlayers(DeploymentPosition opponent) : opponent(opponent) {}

  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override {
    PitchDeploymentData data = DIdidizudDefaultDeploymentProvider::BuildDeploymentData(context);
    data.actionType = FootballActionType::FreePlay;
    data.startsWithKickOff = false;
    data.ball = DeploymentPosition::Abs(-29.5f, 20);
    data.players[PlayerId{9}].initialPosition = DeploymentPosition::Abs(-30, 20);
    data.players[PlayerId{9}].initialOrientation = 90;
    data.players[PlayerId{10}].initialPosition = DeploymentPosition::Abs(-15, 20);
    data.players[PlayerId{20}].initialPosition = opponent;
    return data;
  }

  DeploymentPosition opponent;
};

TEST(PassBehaviour, PassesUnlessAnOpponentStandsInTheWay) {
  for (const auto& [opponent, passes] :
       {std::pair{DeploymentPosition::Abs(7, -20), true}, {DeploymentPosition::Abs(-20, 20), false}}) {
    ThreePlayers beginning(opponent);
    std::array<DummyGameHumanController, 3> idle;  // only the test has ideas
    ThinkingMatch thinking({}, &beginning);
    for (size_t i = 0; i < idle.size(); ++i)
      thinking.AIPlayer(std::array{9, 10, 20}[i]).SetExternalController(&idle[i]);
    std::shared_ptr<PassOption> pass;
    while (!pass && thinking.context.CurrentTime().time < 0.7f) {
      thinking.match.Tick();
      pass = thinking.AIPlayer(9).PassBehaviour().ResolveDirectPassTo(thinking.AIPlayer(10), false, true, false, false,
                                                                      PassType::ShortPass);
    }
    EXPECT_EQ(pass != nullptr, passes);
    if (pass) {
      EXPECT_LT(Distance(pass->BallRecievePosition(), thinking.AIPlayer(10).Position()), 8);  // he may run to it
      EXPECT_GT(pass->RecieveTime(), pass->KickTime());
    }
  }
}

TEST(TacticalPlayerSituationAnalyzer, LikesPlacesNearTheGoalWhereNobodyIs) {
  ThinkingMatch thinking;
  const Player& mate = thinking.AIPlayer(10);
  auto& analyzer = thinking.AIPlayer(9).PassBehaviour().TacticalSituationAnalyzer();
  for (const auto& [x, rating] : {std::pair{0.0f, 0.5f}, {52.5f, 0.98f}, {-52.5f, 0.018f}})
    EXPECT_NEAR(analyzer.EvaluateForwardRating({x, 0, 0}), rating, 0.005f) << x;

  for (int32_t id = 12; id < PlayersInMatch; ++id) thinking.Place(id, {20, 0, float(id) - 30});
  const float alone = analyzer.CalculateCommonSenseValue(mate, {20, 0, 25});
  EXPECT_GT(alone, analyzer.CalculateCommonSenseValue(mate, {20, 0, -12}) + 0.1f) << "among opponents";
  EXPECT_GT(alone, analyzer.CalculateCommonSenseValue(mate, {-10, 0, 25})) << "further back";
}

}  // namespace
}  // namespace football
