#include "match/flow/KeptMatch.h"

#include <gmock/gmock.h>

#include "communication/login/CheckForLastIdNode.h"
#include "core/storage/PlayerPrefVariables.h"
#include "core/storage/Storage.h"
#include "match/tests/MatchWorld.h"
#include "model/state/TrainingSettings.h"
#include "model/user/UserDataWrapper.h"
#include "services/analytics/QvAnalytics.h"
#include "world/sample/Sections.h"
#include "world/sample/World.h"

namespace match {
namespace {

struct Tracker : services::IAnalyticsTracker {
  std::string TrackingSessionId() const override { return "run.2"; }
  void Track(services::AnalyticsEvent&) override {}
  void SetUserId(int64_t) override {}
  void EnteredBackground() override {}
  void EnteredForeground() override {}
};

struct KeptMatchTest : testing::Test {
  static std::shared_ptr<model::UserDataWrapper> User(int64_t id) {
    const auto user = std::make_shared<model::UserDataWrapper>();
    user->userId = id;
    return user;
  }

  std::shared_ptr<MatchData> Read(int64_t userId) const { return KeptMatch::Read(User(userId), training); }
  static auto& Stored() { return core::PlayerPrefVariables::GetString("FinishedMatch 1"); }
  static void LogIn(const std::string& id) {
    core::Storage::Instance().StoreStringForKey(communication::LoginConstants::LastIdKey, id);
  }

  MatchWorld world;
  model::TrainingSettings training;
};

TEST_F(KeptMatchTest, BelongsToItsUserUntilTheServerHasIt) {
  LogIn("1");
  services::QvAnalytics::StartAnalytics(std::make_shared<Tracker>());
  MatchData match = {.id = "cup-1", .trackingId = "unique", .homeUser = User(1), .type = MatchType::Cup};
  match.isUserHome = true;
  match.matchScore = {2, 1, 5, 4};
  match.playersWhoPlayed = {"he", "she"};
  match.formation = Communication::SquadFormation::F352;
  match.goalsForQuests = {{.tags = {Communication::ActionTag::FromTheBox}, .minute = 12}};
  match.matchInfo = {std::make_shared<model::MatchWrapper>(Communication::Match(
                         {.result = Communication::New<Communication::MatchResult>({.goalsAway = 1})})),
                     true, true};
  KeptMatch::Keep(match, *Communication::SampleUser(Communication::sample::UserId(), 0));

  EXPECT_EQ(KeptMatch::GameRun(), "run");
  LogIn("2");
  EXPECT_EQ(KeptMatch::GameRun(), "");
  EXPECT_EQ(Read(2), nullptr);
  KeptMatch::Keep(
      {.id = "league-2", .trackingId = "another", .homeUser = User(2), .type = MatchType::League, .isUserHome = true},
      *Communication::SampleUser(Communication::sample::UserId(), 0));
  EXPECT_TRUE(Read(2));
  LogIn("1");
  const auto kept = Read(1);
  ASSERT_TRUE(kept);
  EXPECT_EQ(kept->id, "cup-1");
  EXPECT_EQ(kept->matchScore, match.matchScore);
  EXPECT_EQ(kept->playersWhoPlayed, match.playersWhoPlayed);
  EXPECT_EQ(kept->formation, match.formation);
  ASSERT_EQ(kept->goalsForQuests.size(), 1u);
  EXPECT_EQ(kept->goalsForQuests[0].minute, 12);
  EXPECT_EQ(kept->matchInfo.MatchLeg(), Communication::MatchLeg::SecondLeg);
  EXPECT_TRUE(kept->matchInfo.isFinalRound);
  EXPECT_EQ(kept->awayUser->userId, Communication::sample::UserId());

  KeptMatch::Forget({.trackingId = "later"});
  EXPECT_TRUE(Read(1));
  KeptMatch::Forget(match);
  EXPECT_FALSE(Read(1));
  services::QvAnalytics::StartAnalytics(nullptr);
}

TEST_F(KeptMatchTest, IgnoresWhatIsNoMatch) {
  LogIn("1");
  MatchData match = {.id = "league-1", .trackingId = "unique", .homeUser = User(1), .type = MatchType::League};
  match.isUserHome = true;
  KeptMatch::Keep(match, *Communication::SampleUser(Communication::sample::UserId(), 0));
  const std::string sound = Stored().Value();
  const auto with = [&](const std::string& from, const std::string& to) {
    return std::string(sound).replace(sound.find(from), from.size(), to);
  };
  for (const std::string& damaged :
       {sound.substr(0, sound.size() / 2), std::string("{}"), std::string("[1]"), with("\"score\":[0,", "\"score\":["),
        with("\"opponent\":\"", "\"opponent\":\"x")}) {
    Stored().SetValue(damaged);
    EXPECT_EQ(Read(1), nullptr) << damaged;
    EXPECT_THAT(world.log.Take(), testing::ElementsAre(testing::HasSubstr("can't be read"))) << damaged;
    EXPECT_EQ(Read(1), nullptr);
    EXPECT_THAT(world.log.Take(), testing::IsEmpty()) << "it is told once";
  }
}

}  // namespace
}  // namespace match
