/*
 * Runs the game's login against a LocalServer on the loopback address and checks what the player
 * is asked and which account he ends up with. A Game sets up the global settings, services and
 * sessions, its Controller records how the login goes, and its Alerts keep a popup's handler until
 * the test answers it. Nothing moves by itself: a test begins a login and then draws frames
 * through WaitFor until a condition holds. Accounts and device data lie in the fixture's temporary
 * folder, so a later Game or server finds what an earlier one left. UseServer has to follow a
 * server's start and come before the login, as it copies the server's ports into the settings.
 */
#include <gmock/gmock.h>

#include <functional>

#include "backend/LocalServer.h"
#include "communication/login/AccountManager.h"
#include "communication/login/LinkingManager.h"
#include "communication/login/LoginManager.h"
#include "communication/login/LoginModel.h"
#include "communication/login/MagicSocialNetworkManager.h"
#include "communication/session/Handlers.h"
#include "communication/settings/AppSettings.h"
#include "communication/settings/DynamicSettingsManager.h"
#include "communication/settings/LocationSettings.h"
#include "communication/settings/SettingsSchemaClean.h"
#include "communication/settings/VersionSettings.h"
#include "core/Alerts.h"
#include "core/storage/Storage.h"
#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/device/DeviceFacts.h"
#include "platform/storage/TemporaryFolder.h"

namespace backend {
namespace {

using communication::LoginProgress;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Stands in for the popups. It keeps the titles of the whole test but just the latest handler, so
// a filled handler means that a question is still open.
struct Alerts : core::IPopupManager {
  void OpenOkAlert(const std::string& title, const std::string&, Handler answer) override { Open(title, answer); }
  void OpenYesNoAlert(const std::string& title, const std::string&, Handler answer) override { Open(title, answer); }
  void Open(const std::string& title, Handler answer) {
    titles.push_back(title);
    handler = std::move(answer);
  }
  // The handler is emptied before it is called. If the answer opens another popup at once, that
  // one's handler is stored during the call and mustn't be wiped afterwards.
  void Answer(bool value) { std::exchange(handler, {})(value); }

  std::vector<std::string> titles;
  Handler handler;
};

// The game's part of the login.
struct GameLogic : communication::GWCustomBusinessLogic {
  std::optional<Communication::Bytes> CreateRequestPayload() override {
    return strategy.Serialize(*communication::LoginModel::Instance().GenerateLoginRequest());
  }
  void HandleResponsePayload(const Communication::GWLoginResponse& response) override {
    // Counts down with each response: with failures at 1 the first one throws and leaves 0, the
    // second finds 0 > 0 false and is processed.
    if (failures-- > 0) throw base::Exception("Broken content");
    communication::LoginModel::Instance().ProcessLoginResponse(
        Communication::Serializer().Deserialize<Communication::CleanLoginResponse>(*response.customPayload));
  }

  communication::SerializationStrategy strategy;
  int32_t failures = 0;
};

struct Controller : communication::AbstractLoginController {
  Controller() {
    Subscribe(communication::LoginEvents::LoginProgressChanged, [this](core::EventArgs& args) {
      progress.push_back(dynamic_cast<communication::LoginProgressChangedArgs&>(args).loginProgress);
    });
  }
  std::shared_ptr<const communication::ISerializationStrategy> GetSerializationStrategy() override {
    return std::make_shared<communication::SerializationStrategy>();
  }
  // Notes who was logged in and reports the custom requests as finished at once, because the login
  // has no others to wait for here.
  void DoCustomServerRequests(const std::shared_ptr<const communication::GWLoginModel>& model) override {
    user = model->loginId;
    isNew = model->isRegistration;
    CustomServerRequestsFinished();
  }
  // Nothing in this class sets isDone back to false. A test that logs in twice with one controller
  // has to do so itself.
  void OnLoginDone() override {
    isDone = true;
    Destroy();
  }
  // Hands the same logic object to whichever manager is built, so a failures count set before the
  // login still holds when a new manager is built for a retry.
  std::shared_ptr<communication::LoginManager> BuildLoginManager() override {
    return std::make_shared<communication::LoginManager>(*this, false, logic);
  }

  std::shared_ptr<GameLogic> logic = std::make_shared<GameLogic>();

  std::vector<LoginProgress> progress;
  int64_t user = 0;
  bool isNew = false;
  bool isDone = false;
};

// A game on this device; the next one finds what it left on the disk.
struct Game {
  explicit Game(const platform::Path& data) : services(platform::FolderPaths::Under(platform::ShippedFolder(), data)) {
    core::SettingsKeeper::Init<communication::SettingsSchemaClean>();
    core::InjectionMapper::RegisterInstance<core::IPopupManager>(alerts);
    core::InjectionMapper::Register<communication::AppSettings>(
        [] { return std::make_shared<communication::AppSettingsClean>(); });
    platform::Device().reachability = platform::NetworkReachability::ReachableViaLocalAreaNetwork;
    // Generous timeouts, so that a slow machine doesn't fail a login that should succeed. Tests
    // that wait for a timeout lower them after the Game is constructed.
    communication::ServerCommunicationSettings::I().sessionSettings[communication::ServerType::World] = {
        .useSessionLayerLogic = true, .connectTimeout = 20'000, .requestTimeout = 20'000, .reconnectInterval = 50};
    world.Frame(2);  // right after its start the game would begin anew by itself whatever happens
  }
  // The controller goes first, while sessions and settings still exist, and the settings last.
  // These are global, so without this the next Game in the same process would begin with this
  // one's sessions.
  ~Game() {
    controller.Destroy();
    communication::Session::ClearSessionFactory();
    core::SettingsKeeper::Reset();
  }

  // Needed again after each restart, even on the same world port: StartServer takes no port for
  // the web part, so the settings address is read afresh.
  void UseServer(const LocalServer& server) {
    auto& locations = communication::LocationSettings::I();
    locations.worldAddress = "127.0.0.1";
    locations.worldPort = server.world.Port();
    locations.settingsUrl = server.web.Address("settings/");
  }
  // The condition is checked before the first frame, so one that already holds draws none. After
  // 60 seconds the assertion fails and prints the log, but it leaves just this function: the
  // calling test goes on unless it checks HasFatalFailure.
  void WaitFor(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!condition()) {
      world.Frame(0.002f);
      ASSERT_LT(std::chrono::steady_clock::now(), end) << testing::PrintToString(world.log.Take());
    }
  }
  void LogIn() {
    controller.BeginLogin();
    WaitFor([this] { return controller.isDone; });
  }

  // Members are destroyed in reverse order, so the controller is gone before the alerts, services
  // and world that were built ahead of it.
  core::TestWorld world;
  platform::Services services;
  std::shared_ptr<Alerts> alerts = std::make_shared<Alerts>();
  Controller controller;
};

struct LoginTest : testing::Test {
  LoginTest() { communication::Handlers::Register(); }  // before any server reads them
  // Called while a server is running, emplace destroys that one before it constructs the next, so
  // two never share the folders or the port. Pass the old port where a game has to find the new
  // server at the address it already knows.
  void StartServer(uint16_t worldPort = 0) {
    server.emplace(LocalServer::Options{folder / "accounts", folder / "content", worldPort});
  }

  // Declared before the server so that it is destroyed after it: the server's files lie in here.
  platform::TemporaryFolder folder;
  std::optional<LocalServer> server;
};

// The inner block ends the first game completely, and the server is replaced, too. What the second
// login knows of the user can come just from the two folders on the disk.
TEST_F(LoginTest, RegistersAGuestAndKnowsHimAgain) {
  int64_t user = 0;
  {
    Game game(folder / "device");
    StartServer();
    game.UseServer(*server);
    game.LogIn();
    using enum LoginProgress;
    // ProgressStopped belongs to the registration: it is expected here and must be missing when
    // the known user returns below.
    EXPECT_THAT(game.controller.progress, ElementsAre(LoadDynamicSettings, LoginToSocialNetwork, LoginToGameworld,
                                                      ProgressStopped, DoCustomServerRequest, FinishLogin));
    EXPECT_TRUE(game.controller.isNew);
    EXPECT_THAT(game.alerts->titles, IsEmpty());
    EXPECT_THAT(game.world.log.Take(), IsEmpty());
    user = game.controller.user;
    EXPECT_NE(user, 0);
    EXPECT_EQ(communication::LoginModel::Instance().UserId(), user);
  }
  server.reset();
  StartServer();

  Game game(folder / "device");
  game.UseServer(*server);
  game.LogIn();
  EXPECT_EQ(game.controller.user, user);
  EXPECT_FALSE(game.controller.isNew);
  EXPECT_THAT(game.controller.progress, testing::Not(testing::Contains(LoginProgress::ProgressStopped)));
}

TEST_F(LoginTest, KnowsTheUserAgainWhenTheServerWasStartedAnewUnderTheGame) {
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  game.LogIn();
  const int64_t user = game.controller.user;

  // Taken before the restart, to watch the very session that the old server had opened.
  const auto world = communication::Session::Instance()[communication::ServerType::World];
  const uint16_t port = server->world.Port();
  server.reset();
  // The same port, so that the game's attempts to reconnect reach the new server, which has the
  // accounts from the disk.
  StartServer(port);
  game.UseServer(*server);
  game.WaitFor([&world] { return !world->IsConnected(); });  // it has learned that its session is over
  // Still true from the first login. Left so, LogIn would return before the second one had done
  // anything.
  game.controller.isDone = false;
  game.LogIn();
  EXPECT_EQ(game.controller.user, user);
  EXPECT_FALSE(game.controller.isNew);
}

TEST_F(LoginTest, AsksBeforeItEndsTheSessionThatTheUserHasElsewhere) {
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  game.LogIn();
  // Set to 0 so that the comparison at the end proves that a later login filled it in again.
  const int64_t user = std::exchange(game.controller.user, 0);
  // Holds on to the former sessions. Clearing the factory makes the game open a new one, while
  // these live on as the sessions elsewhere.
  std::vector<std::shared_ptr<communication::Session>> elsewhere;
  const auto LogInAnew = [&] {
    elsewhere.push_back(communication::Session::Instance()[communication::ServerType::World]);
    communication::Session::ClearSessionFactory();
    game.controller.isDone = false;
    game.controller.BeginLogin();
  };

  LogInAnew();  // the session that this device had before needs no question
  game.WaitFor([&game] { return game.controller.isDone; });
  EXPECT_THAT(game.alerts->titles, IsEmpty());

  // With another device id the session that is still open counts as somebody else's, and now the
  // question has to come.
  platform::Device().uniqueId = "another";
  LogInAnew();
  // Answer empties the handler, so the second round waits for a new question and can't take the
  // first one for it.
  for (const bool isTakenOver : {false, true}) {  // who says no begins as a guest, and that is the same account
    game.WaitFor([&game] { return bool(game.alerts->handler); });
    EXPECT_THAT(game.alerts->titles.back(), HasSubstr("LoaderPopup_already_logged_in_title"));
    game.alerts->Answer(isTakenOver);
  }
  game.WaitFor([&game] { return game.controller.isDone; });
  EXPECT_EQ(game.controller.user, user);
}

// One server serves all rounds, while each round has a new Game on the same device folder. Spoilt
// login data must lead back to the same guest without a popup.
TEST_F(LoginTest, GoesOnAsTheGuestWhereTheLastLoginIsOfNoUse) {
  StartServer();
  int64_t user = 0;
  for (const auto& [key, value] : {std::pair("", ""), std::pair("LAST_ID", "no number"), std::pair("LAST_ID", "99999"),
                                   std::pair("LAST_VALIDATION_DATA", "forged")}) {
    Game game(folder / "device");
    game.UseServer(*server);
    if (*key) core::Storage::Instance().StoreStringForKey(key, value);
    game.LogIn();
    EXPECT_THAT(game.alerts->titles, IsEmpty()) << key << value;
    // In the first round user is still 0 and the value is compared with itself. From the second
    // round on it has to equal the account found before.
    EXPECT_EQ(game.controller.user, user ? user : game.controller.user) << key << value;
    user = game.controller.user;

    // The server outlives this round's game, so the session is closed and its end awaited here,
    // rather than left open for the next round.
    const auto session = communication::Session::Instance()[communication::ServerType::World];
    session->Disconnect();
    game.WaitFor([&session] { return !session->IsConnected(); });
  }
}

TEST_F(LoginTest, LinksTheAccountToANetworksUser) {
  using communication::SocialNetworkType;
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  game.LogIn();
  std::vector<Communication::LinkStatus> answers;
  // Links and waits for the callback. A null response adds nothing to answers but still ends the
  // wait, so a refusal shows as an unchanged list.
  const auto link = [&] {
    bool isOver = false;
    communication::LinkingManager::Link(
        SocialNetworkType::USER_PASS, {},
        [&](const std::shared_ptr<Communication::LinkSNResponse>& response, int32_t, SocialNetworkType) {
          if (response) answers.push_back(response->status);
          isOver = true;
        });
    game.WaitFor([&isOver] { return isOver; });
  };
  link();  // nobody has logged in there
  EXPECT_THAT(answers, IsEmpty());

  const auto manager = std::make_shared<communication::MagicSocialNetworkManager>();
  communication::AccountManager::Instance().AddSocialNetworkManager(SocialNetworkType::USER_PASS, manager);
  manager->SetUserNameAndPass("ana", "secret");
  link();
  EXPECT_THAT(answers, ElementsAre(Communication::LinkStatus::OK));
  // The password was handed to the manager above and mustn't turn up in a line of the log.
  for (const std::string& line : game.world.log.Take()) EXPECT_THAT(line, testing::Not(HasSubstr("secret")));
}

TEST_F(LoginTest, TellsOfASilentServerAndGoesOnWhenItIsBack) {
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  // Read while the server still exists. The settings keep pointing to this port, where nobody
  // listens after the reset.
  const uint16_t port = server->world.Port();
  server.reset();

  game.controller.BeginLogin();
  game.WaitFor([&game] { return !game.alerts->titles.empty(); });
  EXPECT_THAT(game.alerts->titles, ElementsAre(HasSubstr("LoaderPopup_no_connection_title")));

  StartServer(port);
  game.UseServer(*server);
  game.alerts->Answer(true);
  game.WaitFor([&game] { return game.controller.isDone; });
  // Still the one alert from before: after the confirmation the login went through without
  // another.
  EXPECT_EQ(game.alerts->titles.size(), 1u);
}

TEST_F(LoginTest, TellsOfAServerThatTakesCallsAndSaysNothing) {
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  // Its port can be connected to, but nobody replies. Just the world port is replaced, so the
  // settings still come from the real server and the login gets as far as the world.
  const platform::Listener mute;
  communication::LocationSettings::I().worldPort = mute.Port();
  communication::ServerCommunicationSettings::I().sessionSettings[communication::ServerType::World].requestTimeout = 50;

  game.controller.BeginLogin();
  game.WaitFor([&game] { return !game.alerts->titles.empty(); });
}

TEST_F(LoginTest, TellsOfAServerThatIsThereAndForgetsTheLogin) {
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  auto& settings = communication::ServerCommunicationSettings::I().sessionSettings[communication::ServerType::World];
  settings.requestTimeout = 100;
  settings.pingInterval = 20;
  // Nine answers in a row are dropped. The ping interval is a fifth of the request timeout, so
  // pings fall due while the login is still waiting for its answer.
  server->world.faults.Set({.nextAnswers = std::deque(9, Faults::Answer::Dropped)});
  game.controller.BeginLogin();
  game.WaitFor([&game] { return !game.alerts->titles.empty(); });
}

// Twice, and the user does no more than to confirm what he is told.
TEST_F(LoginTest, GetsThereWhereverTheLinkBreaks) {
  // Gives the eight rounds the folders device0 to device7, so each one starts as a device without
  // a login and has to register.
  int32_t device = 0;
  for (const bool isAnswer : {false, true})
    for (const int64_t bytes : {0, 20, 60, 500}) {  // in the handshake, the login and the registration
      SCOPED_TRACE(testing::Message() << "after " << bytes << " bytes " << (isAnswer ? "sent" : "received"));
      StartServer();  // a new one: earlier games may still say goodbye to theirs
      Game game(folder / ("device" + std::to_string(device++)).c_str());
      game.UseServer(*server);
      backend::Faults faults;
      (isAnswer ? faults.cutAfterSending : faults.cutAfterReceiving) = bytes;
      server->world.faults.Set(faults);

      game.controller.BeginLogin();
      // This condition also acts. While a question is open it confirms it and reports false; with
      // none open it reports whether the login is done.
      game.WaitFor([&] {
        if (!game.alerts->handler) return game.controller.isDone;
        // Before the first alert is confirmed, the second break is armed, so that it meets the
        // retry. Later alerts are merely confirmed.
        if (game.alerts->titles.size() == 1) server->world.faults.Set({.cutAfterSending = 0, .isCutPolite = true});
        game.alerts->Answer(true);
        return false;
      });
      EXPECT_THAT(game.alerts->titles, testing::Not(IsEmpty()));  // the second break may hit the lost connection
      // A timeout in WaitFor ends just that call. Without this check the remaining rounds would
      // each wait their 60 seconds, too.
      if (HasFatalFailure()) return;
    }
}

TEST_F(LoginTest, TellsOfAnAnswerThatTheGameCannotRead) {
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  // One failure: the first response throws and brings the alert, and the one after the
  // confirmation is read.
  game.controller.logic->failures = 1;
  game.controller.BeginLogin();
  game.WaitFor([&game] { return !game.alerts->titles.empty(); });
  game.alerts->Answer(true);
  game.WaitFor([&game] { return game.controller.isDone; });
}

TEST_F(LoginTest, TellsOfOldVersions) {
  Game game(folder / "device");
  StartServer();
  game.UseServer(*server);
  auto& versions = communication::VersionSettings::I();
  versions.SetApplicationVersion(5);
  versions.latest = 6;
  game.controller.BeginLogin();
  game.WaitFor([&game] { return !game.alerts->titles.empty(); });
  game.alerts->Answer(false);  // the update can wait
  game.WaitFor([&game] { return game.controller.isDone; });

  game.controller.isDone = false;
  // Version 5 was below the latest but allowed, so a no let the login go on. Now it is below the
  // minimum, and a no must keep the player out.
  versions.minimal = 6;
  game.controller.BeginLogin();
  // Titles are never cleared, so the second popup makes two.
  game.WaitFor([&game] { return game.alerts->titles.size() == 2; });
  game.alerts->Answer(false);
  // That something doesn't happen can't be waited for, so a fixed number of frames gives the login
  // the chance to finish wrongly.
  for (int i = 0; i < 30; ++i) game.world.Frame();
  EXPECT_FALSE(game.controller.isDone);
}

}  // namespace
}  // namespace backend
