/*
 * Drives the SocialNetworkModel singleton through linking and loading friends, with a fake manager
 * in place of the real network. The fixture registers the manager, initializes the model and
 * subscribes to its two events, whose handlers turn each event into a short text in a shared
 * story. A test calls the model, and Take then runs some frames and hands over the texts in the
 * order they came. The singleton outlives a test, so the destructor clears it.
 */
#include "model/social/SocialNetworkModel.h"

#include <gmock/gmock.h>

#include "communication/login/LinkingManager.h"
#include "communication/login/LoginModel.h"
#include "content/tests/ContentWorld.h"
#include "wire/messages/Login.h"
#include "wire/messages/Users.h"

namespace model {
namespace {

using communication::AccountManager;
using Communication::New;
using Communication::SocialNetworkType;
using testing::ElementsAre;

constexpr auto Network = SocialNetworkType::GOOGLE_PLUS;

// A network that knows one user with one friend.
struct Manager : communication::AbstractSocialNetworkManager {
  static communication::SocialNetworkUserPtr MakeUser(const char* id, const char* name) {
    const auto user = std::make_shared<communication::SocialNetworkUser>();
    user->id = id;
    user->name = name;
    return user;
  }
  void Login(const Texts&, Done loginCallback, Done onError, bool) override {
    // The answer goes through CallLater, while user info and friends are given inside the call. A
    // test therefore has to run frames before it can see how a login ended.
    CallLater(knowsHim ? loginCallback : onError);
  }
  void LoadUserInfo(GotUser callback, Done) override { callback(loggedInUser = MakeUser("me", "Ana")); }
  void GetPlayingFriendsForUser(GotUsers callback, Done) override { callback({MakeUser("f1", "Marko")}); }

  bool knowsHim = true;
};

struct SocialNetworkModelTest : testing::Test {
  SocialNetworkModelTest() {
    AccountManager::Instance().AddSocialNetworkManager(Network, manager);
    model.Initialize();
    model.Subscribe(SocialNetworkModel::OnLinkingDone, {this, &SocialNetworkModelTest::OnLinked});
    model.Subscribe(SocialNetworkModel::OnFetchFriendsDone, {this, &SocialNetworkModelTest::OnFriends});
  }
  ~SocialNetworkModelTest() override { model.Clear(); }

  void OnLinked(core::EventArgs& args) {
    const auto& done = *base::Cast<const SocialNetworkModel::SocialNetworkEventArgs>(&args);
    // The error type is written as its number, so "link error 0" means a linking that failed with
    // the error type of value 0.
    story.push_back(std::string(done.linkingChosen ? "link " : "unlink ") +
                    (done.success ? "ok" : "error " + std::to_string(int(done.errorType))));
  }
  void OnFriends(core::EventArgs& args) {
    const auto& done = *base::Cast<const SocialNetworkModel::SocialNetworkFriendsEventArgs>(&args);
    // Naming the first friend is enough here, but at(0) throws if a success ever comes with an
    // empty list.
    story.push_back(done.success ? "friends " + done.friendsIds.at(0) : "no friends");
  }
  std::vector<std::string> Take() {
    for (int i = 0; i < 5; ++i) world.game.Frame();
    // The exchange empties the story, so the next Take shows just what has happened since this
    // one.
    return std::exchange(story, {});
  }
  void BeLoggedIn() {
    using Response = Communication::CleanLoginResponse;
    communication::LoginModel::Instance().ProcessLoginResponse(New<Response>(
        {.status = Response::LoginStatus::LoginSuccess, .userInfo = New<Communication::UserInfo>({.userId = 7})}));
    // Drops what the login itself may have caused, so that it isn't mistaken for an answer to the
    // next call.
    Take();
  }

  content::ContentWorld world;
  std::shared_ptr<Manager> manager = std::make_shared<Manager>();
  SocialNetworkModel& model = SocialNetworkModel::Instance();
  std::vector<std::string> story;
};

TEST_F(SocialNetworkModelTest, LoadsFriendsOfLoggedInUsers) {
  model.LinkAndLoginWithSocialNetwork(Network, false);
  EXPECT_THAT(Take(), ElementsAre("link error 0", "no friends")) << "he isn't logged in to the game";
  BeLoggedIn();
  model.LinkAndLoginWithSocialNetwork(Network, false);
  EXPECT_THAT(Take(), ElementsAre("link error 0", "friends f1"));
  // The pair ties game user 8 to network id "f1", the friend loaded just above, and so his name
  // can be found. User 9 has no pair.
  model.PopulateSNPairs({New<Communication::SNInfoUserIdPair>(
      {.userId = 8, .sn = New<Communication::SocialNetworkInfo>({.snType = Network, .snId = "f1"})})});
  EXPECT_EQ(model.GetUserName(8), "Marko");
  EXPECT_EQ(model.GetUserName(9), "");
}

TEST_F(SocialNetworkModelTest, EndsEveryLinkingWithOneEvent) {
  manager->knowsHim = false;
  model.LinkAndLoginWithSocialNetwork(Network, true);
  // There is no friends event this time, because the network refused the login before friends
  // could be asked for.
  EXPECT_THAT(Take(), ElementsAre("link error 0"));

  manager->knowsHim = true;
  const auto info = New<Communication::SocialNetworkLoginInfo>({.snType = Network});
  // The list names the network as linked already, so linking can end well although no server
  // answers here. The friends come before the end of linking.
  model.SetSocialNetworkLoginInfoList({info});
  model.LinkAndLoginWithSocialNetwork(Network, true);
  EXPECT_THAT(Take(), ElementsAre("friends f1", "link ok")) << "the server has it already";
  EXPECT_TRUE(model.IsUserLinkedWithSocilaNetwork(Network));
  model.LinkAndLoginWithSocialNetwork(SocialNetworkType::FACEBOOK, true);
  EXPECT_THAT(Take(), ElementsAre("link error 0")) << "this device has no such network";
}

}  // namespace
}  // namespace model
