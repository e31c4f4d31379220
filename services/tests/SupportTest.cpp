/*
 * Tests support chat, notifications, deep links and drawing quality. The chat talks to a local web
 * server, notifications go through a Device that records what it is told, and the display is set
 * by hand. Answers are taken in during frames, so the chat test waits with WaitFor. Tests that use
 * the shared DeepLinkManager or QualityController end with its Reset.
 */
#include <thread>

#include "core/AppEvents.h"
#include "core/registry/IoCContainer.h"
#include "platform/frame/OutsideWork.h"
#include "platform/storage/SecretStore.h"
#include "services/links/DeepLinkManager.h"
#include "services/notifications/LocalNotificationManager.h"
#include "services/quality/QualityController.h"
#include "services/support/FreshDesk.h"
#include "services/tests/ServicesWorld.h"

namespace services {
namespace {

struct SupportTest : testing::Test {
  platform::TemporaryFolder folder;
  backend::WebServer server{folder / "content"};
  GameRun game{folder.path};
};

TEST_F(SupportTest, TalksWithTheDeskInOneConversation) {
  FreshDesk desk;
  EXPECT_THROW(desk.GetOrFetchLatestTicketMessages(false), base::Exception);
  desk.Initialize({server.Address(), "key", "1001", "User", "Help"});
  int sent = 0;
  desk.MessageSent += [&sent] { ++sent; };
  // The first call starts the fetch; later ones find it running and get null until it ends.
  const auto wait = [&] { game.WaitFor([&] { return desk.GetOrFetchLatestTicketMessages(false) != nullptr; }); };

  wait();
  EXPECT_TRUE(desk.GetOrFetchLatestTicketMessages(false)->empty());
  // The first message opens a ticket, the second goes into it as a note. A sent message drops the
  // latest conversation, so wait has to fetch it again before the next one, or that would open
  // another ticket.
  for (int count = 1; count <= 2; ++count) {
    desk.PostMessage("Where is my gold?", {"Android"});
    game.WaitFor([&] { return sent == count; });
    wait();
  }
  const auto& messages = *desk.GetOrFetchLatestTicketMessages(false);
  ASSERT_EQ(messages.size(), 3u);  // with the desk's reply to the first
  EXPECT_FALSE(messages[0].incoming);
  EXPECT_TRUE(messages[1].incoming);

  // Starts a fetch whose answer arrives while no frame runs. Sending the rating then must not lose
  // the finished transfer, or MessagesFetched would stay out. The old conversation is kept during
  // a refresh, so its id can still be read.
  desk.GetOrFetchLatestTicketMessages(true);
  while (platform::OutsideWork::Exists()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  desk.PostRating(desk.LatestConversation()->id, FreshDesk::Rating::Happy);  // the answer has come, but isn't read yet
  bool isFetched = false;
  desk.MessagesFetched += [&isFetched] { isFetched = true; };
  game.WaitFor([&isFetched] { return isFetched; });

  int failures = 0;
  desk.ActionFailed += [&failures] { ++failures; };
  desk.PostRating(999, FreshDesk::Rating::Happy);
  game.WaitFor([&] { return failures == 1; });

  // For 1001 the cached number leads back to the three messages. For 1002 Initialize drops that
  // number and the desk finds no ticket; with the old one it would show 3.
  for (const auto& [user, known] : {std::pair("1001", 3u), {"1002", 0u}}) {
    FreshDesk next;  // as after a new start
    next.Initialize({server.Address(), "key", user, "User", "Help"});
    game.WaitFor([&] { return next.GetOrFetchLatestTicketMessages(false) != nullptr; });
    EXPECT_EQ(next.GetOrFetchLatestTicketMessages(false)->size(), known) << user;
  }
}

struct Device : INotifications {
  void Register(base::Callback<void(const std::string&)> onToken,
                base::Callback<void(const std::string&)> onArrived) override {
    // Told within Register, so the token is known as soon as the manager is initialized.
    onToken("token");
    arrive = std::move(onArrived);
  }
  void Schedule(const LocalNotificationData& notification) override { scheduled.push_back(notification.title); }
  void CancelAll() override { scheduled.clear(); }
  std::vector<std::string> scheduled;
  base::Callback<void(const std::string&)> arrive;
};

TEST_F(SupportTest, PassesNotificationsBothWays) {
  const auto device = std::make_shared<Device>();
  core::InjectionMapper::RegisterInstance<INotifications>(device);
  NativeNotificationManager::Initialize();
  LocalNotificationManager::Initialize();
  EXPECT_EQ(NativeNotificationManager::Instance().DeviceToken(), "token");
  // Setting the list schedules nothing yet; that happens when the game goes to the background.
  LocalNotificationManager::Instance().allNotifications = {{.title = "Your players have rested"}};
  EXPECT_THAT(device->scheduled, testing::IsEmpty());
  core::AppEvents::EnteredBackground.Dispatch();
  EXPECT_THAT(device->scheduled, testing::ElementsAre("Your players have rested"));

  std::string arrived;
  DeepLinkManager::I().RemoteNotification += [&arrived](const std::string& text) { arrived = text; };
  device->arrive("An answer from support");
  EXPECT_EQ(arrived, "An answer from support");
  DeepLinkManager::I().Reset();
}

TEST(DeepLinkManager, KnowsTheCampaignUntilItIsTold) {
  DeepLinkManager links;
  EXPECT_EQ(links.UtmValuesAsJson(), "");
  // Of these values the campaign takes utm_source alone. %20 becomes a space, while %z is no valid
  // escape and stays as it is.
  links.OpenLink("game://shop?utm_source=summer%20mail&offer=7&broken=%z");
  EXPECT_EQ(links.Screen(), "shop");
  EXPECT_EQ(links.UtmValuesAsJson(), R"({"utm_source":"summer mail"})");
  links.CleanUtmValues();
  EXPECT_EQ(links.UtmValuesAsJson(), "");
  EXPECT_EQ(links.Value("offer"), "7");
  EXPECT_EQ(links.Value("broken"), "%z");
}

TEST_F(SupportTest, DrawsAsMuchAsTheDeviceCan) {
  platform::Screen().SetDisplay({.width = 1440, .height = 2880, .dotsPerInch = 560});
  QualityController& quality = QualityController::I();
  quality.Init("");
  // Both sides shrink to three quarters: 1440 to 1080 and 2880 to 2160.
  EXPECT_EQ(platform::Screen().Width(), 1080);
  EXPECT_EQ(platform::Screen().Height(), 2160);
  platform::Screen().SetDisplay({.width = 1440, .height = 2560, .dotsPerInch = 560});  // as a window that is resized
  // Changing the frame rate is also expected to fit the drawn size to the new display: 2560
  // becomes 1920.
  quality.ChangeSetting("TargetFps", "30");
  EXPECT_EQ(platform::Time().TargetFrameRate(), 30);
  EXPECT_EQ(platform::Screen().Width(), 1080);
  EXPECT_EQ(platform::Screen().Height(), 1920);
  quality.ChangeSetting("Unknown", "30");
  quality.Reset();
}

}  // namespace
}  // namespace services
