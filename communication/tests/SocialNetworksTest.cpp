#include <gmock/gmock.h>

#include "communication/login/AccountManager.h"
#include "communication/login/FacebookManager.h"
#include "communication/login/GameCenterManager.h"
#include "communication/login/MagicSocialNetworkManager.h"
#include "communication/settings/SocialNetworkSettings.h"
#include "core/helpers/StringFormat.h"
#include "core/tests/TestWorld.h"

namespace communication {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Answers from a list, and remembers what it was asked.
struct ScriptedSdk : FacebookSdk {
  bool IsInitialized() const override { return isInitialized; }
  bool IsLoggedIn() const override { return isLoggedIn; }
  std::string AppId() const override { return "app"; }
  std::string AccessToken() const override { return isLoggedIn ? "token" : ""; }
  std::string UserId() const override { return "7"; }
  void Init(Done onDone) override {
    isInitialized = true;
    onDone();
  }
  void ActivateApp() override { calls.push_back("activate"); }
  void LogInWithReadPermissions(const Texts& permissions, GotResult onResult) override {
    LogIn("read " + permissions.at(0), onResult);
  }
  void LogInWithPublishPermissions(const Texts& permissions, GotResult onResult) override {
    calls.push_back("publish " + permissions.at(0));
    publishing = onResult;  // the user thinks about it
  }
  void LogIn(const std::string& how, const GotResult& onResult) {
    calls.push_back(how);
    isLoggedIn = true;
    onResult({});
  }
  void LogOut() override {
    calls.push_back("log out");
    isLoggedIn = false;
  }
  void Api(const std::string& query, Method, const Form&, GotResult onResult) override {
    calls.push_back(query.substr(0, query.find('?')));
    const Result result = answers.empty() ? Result{"nothing left", ""} : answers.front();
    if (!answers.empty()) answers.erase(answers.begin());
    onResult(result);
  }
  void AppRequest(const std::string&, const Texts&, const std::string& data, const std::string&, const std::string&,
                  GotResult onResult) override {
    calls.push_back(data);
    onResult({});
  }

  bool isInitialized = false, isLoggedIn = false;
  GotResult publishing;
  std::vector<Result> answers;
  std::vector<std::string> calls;
};

struct SocialNetworksTest : testing::Test {
  ~SocialNetworksTest() { core::SettingsKeeper::Reset(); }
  base::Callback<void()> Note(const std::string& text) {
    return [this, text] { notes.push_back(text); };
  }
  std::vector<std::string> Take() {
    world.Frame();
    world.Frame();
    return std::exchange(notes, {});
  }

  core::TestWorld world;
  std::shared_ptr<ScriptedSdk> sdk = std::make_shared<ScriptedSdk>();
  std::shared_ptr<FacebookManager> facebook = std::make_shared<FacebookManager>(sdk);
  std::vector<std::string> notes;
  const FacebookSdk::Result permissions = {
      "",
      R"({"data":[{"permission":"publish_actions","status":"granted"},{"permission":"email","status":"declined"}]})"};
};

TEST_F(SocialNetworksTest, LogsInOnceAndTriesEachQuestionTwice) {
  sdk->answers = {{"busy", ""}, permissions};
  facebook->AbstractSocialNetworkManager::Login(Note("in"), Note("failed"), false);
  EXPECT_THAT(Take(), ElementsAre("in"));
  EXPECT_THAT(sdk->calls, ElementsAre("read user_friends", "me/permissions", "me/permissions"));
  EXPECT_TRUE(facebook->HasPublishPermission());
  EXPECT_FALSE(facebook->HasFriendsPermission());

  facebook->Login(FacebookManager::Friends | FacebookManager::Publish, Note("in"), Note("mixed"), false);
  EXPECT_THAT(Take(), ElementsAre("mixed"));
  facebook->LoadUserInfo({}, Note("no answers"));
  EXPECT_THAT(Take(), ElementsAre("no answers"));
  EXPECT_FALSE(facebook->IsLoggedIn());
}

TEST_F(SocialNetworksTest, ReadsUsersWithTheRequestsThatStillCount) {
  sdk->isLoggedIn = true;
  const std::string now = core::FormatDate(core::QvTime::UtcNow(), "yyyy-MM-ddTHH:mm:ss");
  sdk->answers = {
      {"", R"({"id":"7","name":"Ana","gender":"FEMALE","birthday":"07/14/1990","picture":{"data":{"url":"u"}},
    "apprequests":{"data":[{"created_time":"2001-01-01T00:00:00+0000","data":"NloginId=1"},
                           {"created_time":")" +
               now + R"(+0000","data":"NloginId=2;customParams=null"}]}})"}};
  SocialNetworkUserPtr user;
  const auto keep = [&user](const SocialNetworkUserPtr& found) { user = found; };
  facebook->LoadUserInfo(keep, {});
  Take();
  ASSERT_TRUE(user);
  EXPECT_EQ(user->gender, Gender::Female);
  EXPECT_EQ(user->birthdayYear, 1990);
  EXPECT_EQ(user->pictureUri, "u");
  EXPECT_THAT(user->userIdsThatSentRequests, ElementsAre("2"));
  EXPECT_THAT(user->customAppRequestParams, IsEmpty());

  user = nullptr;
  facebook->GetUser("7", keep, {}, SocialNetworkUser::Basic, 50, {});
  EXPECT_TRUE(user);  // at once, from what it knows
}

TEST_F(SocialNetworksTest, AsksOnceForTheRightToPublish) {
  SocialNetworkSettings::I().usePostToWallPopups = true;
  sdk->isLoggedIn = true;
  const AbstractSocialNetworkManager::WallPost post = {"i", "c", "d", "m", "u", "9", "", {}};
  sdk->answers = {permissions, {}, {"refused", ""}};
  facebook->PostToWall(post, Note("first"), {});
  facebook->PostToWall(post, Note("second"), [this](const std::string& reason) { notes.push_back(reason); });
  sdk->publishing({});
  EXPECT_THAT(Take(), ElementsAre("first", "password"));
  EXPECT_THAT(sdk->calls, ElementsAre("publish publish_actions", "me/permissions", "/9/feed", "/9/feed"));
  EXPECT_THROW(facebook->PostToWall({}, {}, {}), base::ArgumentNullException);
}

TEST_F(SocialNetworksTest, TellsByEventsHowItWent) {
  AccountManager& accounts = AccountManager::Instance();
  accounts.Subscribe(
      AccountManager::LoginToSnDone, base::Callback<void(core::EventArgs&)>([this](core::EventArgs& args) {
        notes.push_back(dynamic_cast<AccountManager::SNProviderEventArgs&>(args).success ? "in" : "not in");
      }));
  EXPECT_THROW(accounts.LoginToSocialNetwork(SocialNetworkType::USER_PASS), base::Exception);
  const auto magic = std::make_shared<MagicSocialNetworkManager>();
  accounts.AddSocialNetworkManager(SocialNetworkType::USER_PASS, magic);
  accounts.LoginToSocialNetwork(SocialNetworkType::USER_PASS);
  magic->SetUserId("12x");
  magic->SetUserId("12345");
  EXPECT_THAT(Take(), ElementsAre("not in", "not in", "in"));
  EXPECT_EQ(magic->LoggedInUser()->username, "user-12345");
}

TEST_F(SocialNetworksTest, InvitesFriendsWithWhatTheGameAdds) {
  facebook->SendFriendInvites(12, {"8"}, "Come", Note("sent"), Note("failed"), {{"gift", "a;b"}});
  EXPECT_THAT(Take(), ElementsAre("sent"));
  EXPECT_THAT(sdk->calls, ElementsAre(R"(NloginId=12;customParams={"gift":"a\u003bb"})"));
}

TEST(SocialNetworkUser, ReadsBirthdaysAsFarAsTheyGo) {
  const core::LogRecorder log;
  for (const auto& [text, month, day, year] :
       {std::tuple("07/14/1990", 7, 14, 1990), {"07/14", 7, 14, 0}, {"07/14/90", 7, 14, 0}, {"7", 0, 0, 0}}) {
    SocialNetworkUser user;
    user.SetBirthday(text);
    EXPECT_EQ(std::tuple(user.birthdayMonth, user.birthdayDay, user.birthdayYear), std::tuple(month, day, year))
        << text;
  }
}

TEST(OpenGraphObject, TravelsInAnAddress) {
  const OpenGraphObject cup = {.type = "cup",
                               .titleLocalizationMethod = [] { return std::string("Cup won & more"); },
                               .descriptionLocalizationMethod = [] { return std::string("é"); },
                               .image = "http://image"};
  // og:type=cup&og:title=Cup%20won%20&%20more&og:image=http://image&og:description=%C3%A9
  EXPECT_EQ(cup.ToString(),
            "b2c6dHlwZT1jdXAmb2c6dGl0bGU9Q3VwJTIwd29uJTIwJiUyMG1vcmUmb2c6aW1hZ2U9aHR0cDovL2ltYWdlJm9nOmRlc2NyaXB0aW9u"
            "PSVDMyVBOQ==");
}

struct ScriptedServices : GameServices {
  bool IsAuthenticated() const override { return !player.empty(); }
  std::string PlayerId() const override { return player; }
  std::string PlayerName() const override { return "Ana"; }
  void Authenticate(base::Callback<void(bool)> onDone) override { answer = onDone; }
  void ReportProgress(const std::string& id, double) override { reported.push_back(id); }
  void ShowAchievements() override {}

  std::string player;
  base::Callback<void(bool)> answer;
  std::vector<std::string> reported;
};

TEST_F(SocialNetworksTest, KeepsAchievementsForTheProperPlayer) {
  const auto services = std::make_shared<ScriptedServices>();
  const auto games = std::make_shared<GameCenterManager>(services);
  SocialNetworkSettings::I().achievementIds = {{"goal", "platform-goal"}};
  games->AbstractSocialNetworkManager::Login({}, Note("too slow"), false);
  world.Frame(11);
  EXPECT_THAT(Take(), ElementsAre("too slow"));
  games->ReportAchievementProgress(false, {"goal", "unknown"});
  EXPECT_THAT(services->reported, IsEmpty());

  services->player = "p1";
  services->answer(true);
  games->ReportAchievementProgress(false, {});
  EXPECT_THAT(services->reported, ElementsAre("platform-goal"));
  EXPECT_EQ(games->LoggedInUser()->validationData, "GCp1");
}

}  // namespace
}  // namespace communication
