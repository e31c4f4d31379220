/*
 * Covers the play test's opponents, the user's team and language, and the events sent to
 * analytics. Choices are written to the stored preferences and read back through the settings, so
 * the tests exercise that whole path. For analytics, a recorder takes the place of the tracker and
 * turns each event into a line of text that can be compared.
 */
#include <gtest/gtest.h>

#include "match/tests/MatchWorld.h"
#include "match/usertests/UserTestTracking.h"
#include "match/usertests/UserTestUtil.h"
#include "services/analytics/QvAnalytics.h"

namespace match {
namespace {

using content::LanguageInfo;
using platform::SystemLanguage;

// Writes down what is tracked, as "id name=value ...": texts, then numbers and switches.
struct Recorder : services::IAnalyticsTracker {
  explicit Recorder(std::vector<std::string>& events) : events(events) {}

  // Walks the parameters by type, so a line shows texts before numbers and numbers before
  // switches, whatever order they were added in.
  void Track(services::AnalyticsEvent& event) override {
    std::string text = std::to_string(event.Record()->eventId);
    for (const auto& parameter : event.Record()->stringParameters)
      text += " " + parameter->key + "=" + parameter->value;
    for (const auto& parameter : event.Record()->intParameters)
      text += " " + parameter->key + "=" + std::to_string(parameter->value);
    for (const auto& parameter : event.Record()->boolParameters)
      text += " " + parameter->key + (parameter->value ? "=true" : "=false");
    events.push_back(std::move(text));
  }
  void SetUserId(int64_t) override {}
  std::string TrackingSessionId() const override { return ""; }
  void EnteredBackground() override {}
  void EnteredForeground() override {}

  // Belongs to the test; it has to outlive the tracking done through this recorder.
  std::vector<std::string>& events;
};

TEST(UserTests, OffersFourOpponentsThatGetBetterToThreeTeams) {
  const MatchWorld world;
  std::vector<TeamName> names;
  int32_t lastOvr = 0;
  for (const TeamSetting* team : UserTestSettings::I().Opponents()) {
    names.push_back(team->teamName);
    EXPECT_EQ(team->players.size(), 11u);
    // The exchange hands back the previous team's rating while storing this one, so each team must
    // be strictly better than the one before. The first is compared with 0.
    EXPECT_GT(team->TeamOvr(), std::exchange(lastOvr, team->TeamOvr()));
  }
  EXPECT_EQ(names, (std::vector{TeamName::Scotland, TeamName::Netherlands, TeamName::Germany, TeamName::France}));
  // Codes match exactly: lower-case "tr" and an empty code both end at Italy, the fallback.
  for (const auto& [country, team] : {std::pair("RS", TeamName::Serbia), std::pair("TUR", TeamName::Turkey),
                                      std::pair("tr", TeamName::Italy), std::pair("", TeamName::Italy)}) {
    UserTestPlayerPrefsKeys::MyTeam().SetValue(int32_t(UserTestUtil::GetTeamNameBasedOnCountryCode(country)));
    EXPECT_EQ(UserTestSettings::I().UserTeam().teamName, team) << country;
  }
}

TEST(UserTests, SpeaksTheDevicesLanguageOrElseThatOfTheTeam) {
  const MatchWorld world;
  UserTestPlayerPrefsKeys::MyTeam().SetValue(int32_t(TeamName::Italy));
  // German is not among the supported languages, so the third case falls through to Italian, the
  // language of the team set above.
  for (const auto& [device, language] : {std::pair(SystemLanguage::Turkish, &LanguageInfo::Turkish),
                                         std::pair(SystemLanguage::SerboCroatian, &LanguageInfo::Serbian),
                                         std::pair(SystemLanguage::German, &LanguageInfo::Italian)}) {
    platform::Device().language = device;
    // Languages are compared by address, since the lookups return references to the shared
    // constants.
    EXPECT_EQ(&VeskLanguageUtil::GetLanguageOfUser(), language);
  }
}

TEST(UserTests, TellTheReportsWhatTheyKnow) {
  const MatchWorld world;
  std::vector<std::string> events;
  services::QvAnalytics::StartAnalytics(std::make_shared<Recorder>(events));
  // One match played makes the survey events below report the finished match as index 0.
  UserTestPlayerPrefsKeys::MatchesPlayed().SetValue(1);
  UserTestSettings::I().opponentIndex = 3;
  UserTestTracking::TrackFunnelEvent(FunnelEventType::AppStarted);
  UserTestTracking::TrackFunnelEvent(FunnelEventType::TutorialFinished);
  UserTestTracking::TrackMatchStarted(1);
  UserTestTracking::TrackAfterMatchSurveyAnswer(2, 0);
  UserTestTracking::TrackAfterMatchSurveyAnswer(3, 5);
  // The recorder writes into a local vector, so another tracker has to be set before that vector
  // goes out of scope.
  services::QvAnalytics::StartAnalytics(nullptr);
  // The difficulty precedes the index although it was added after it, because texts are written
  // first. The question type is sent as text too, so it keeps its place before the answer. Only
  // the tutorial step carries the switch, true because no tutorial has been marked as played.
  EXPECT_EQ(events, (std::vector<std::string>{
                        "100275 step_name=AppStarted",
                        "100275 step_name=TutorialFinished is_first_tutorial=true",
                        "100276 match_difficulty=PROFESSIONAL match_index=1",
                        "100273 question_type=2 answer=Not Selected finished_match_index=0",
                        "100273 question_type=3 answer=5 finished_match_index=0",
                    }));
}

}  // namespace
}  // namespace match
