/*
 * Checks that analytics events reach the server once and in order, whatever happens to the game,
 * the network or the disk. Runs of the game share one temporary folder, which carries unsent
 * events from one to the next, and a local server tells what has arrived. StartAnalytics(nullptr)
 * ends a run's tracker before its GameRun goes. The last test takes the journal alone.
 */
#include <fstream>
#include <thread>

#include "platform/tests/FullDisk.h"
#include "services/analytics/HttpAnalyticsTracker.h"
#include "services/tests/ServicesWorld.h"

namespace services {
namespace {

struct AnalyticsTest : testing::Test {
  std::shared_ptr<HttpAnalyticsTracker> StartTracker(const std::string& address) {
    const auto tracker = std::make_shared<HttpAnalyticsTracker>(
        HttpAnalyticsTracker::Settings{address, "tellmar", "production", folder.path, "device"});
    QvAnalytics::StartAnalytics(tracker);
    return tracker;
  }
  std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }

  platform::TemporaryFolder folder;
  std::optional<backend::WebServer> server{std::in_place, folder / "content"};
  // The server's address has 17 characters before its port, and stoi stops behind the digits. The
  // port is kept apart, so a test can end the server and start another in the same place.
  const uint16_t port = uint16_t(std::stoi(server->Address().substr(17)));
};

TEST_F(AnalyticsTest, BringsEveryEventOnceAndInOrderOverCrashesAndLostNetworks) {
  server.reset();
  {
    GameRun game(folder.path);
    const auto tracker = StartTracker(Address());
    QvAnalytics::Track(AnalyticsEvent(1).Add("place", "shop").Add("price", 3));
    tracker->Flush();
    for (int i = 0; i < 20; ++i) game.world.Frame();
    QvAnalytics::Track(AnalyticsEvent(2));
    QvAnalytics::StartAnalytics(nullptr);  // and here it dies
  }
  server.emplace(folder / "content", port);

  GameRun game(folder.path);
  const auto tracker = StartTracker(Address());
  tracker->OnTracking += [](AnalyticsEvent& event) { event.Add("common", true); };
  QvAnalytics::HandleUserLogin(7);
  QvAnalytics::Track(AnalyticsEvent(3));
  game.WaitFor([this] { return server->TrackedEvents().size() >= 3; });
  QvAnalytics::Track(AnalyticsEvent(4));
  game.WaitFor([this] { return server->TrackedEvents().size() >= 4; });

  const auto events = server->TrackedEvents();
  ASSERT_EQ(events.size(), 4u);
  for (int i = 0; i < 4; ++i) {
    EXPECT_EQ(events[i]->eventId, i + 1);
    // The order goes on over both runs: event 3, the first of the second run, has 2.
    EXPECT_EQ(events[i]->order, i);
    EXPECT_EQ(events[i]->trackingDeviceId, events[0]->trackingDeviceId);
  }
  EXPECT_EQ(events[0]->intParameters.at(0)->value, 3);
  // Event 2 was tracked before the login, so it keeps 0 although it arrives afterwards.
  EXPECT_EQ(events[1]->loginId, 0);
  EXPECT_EQ(events[2]->loginId, 7);
  EXPECT_EQ(events[2]->boolParameters.at(0)->key, "common");
  QvAnalytics::StartAnalytics(nullptr);
}

// The server has taken the first event, but the game died before it heard so, and while it wrote down another one.
TEST_F(AnalyticsTest, SendsNothingTwiceAfterALostAnswer) {
  {
    GameRun game(folder.path);
    const auto tracker = StartTracker(Address());
    QvAnalytics::Track(AnalyticsEvent(1));
    // The loop below sleeps and runs no frames, unlike WaitFor, so no frame can take in the
    // server's answer.
    tracker->Flush();
    while (server->TrackedEvents().empty()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    QvAnalytics::StartAnalytics(nullptr);
  }
  // Six bytes behind the records stand for an entry cut short. The stream is a temporary, so the
  // file is closed before the next run opens it.
  std::ofstream(folder / "tracking_events_device", std::ios::binary | std::ios::app) << "\x20" << std::string(5, '\0');

  // The event's number is also the total expected by then. The second run has to read what the
  // first wrote behind the broken entry.
  for (const int32_t event : {2, 3}) {
    GameRun game(folder.path);
    StartTracker(Address());
    QvAnalytics::Track(AnalyticsEvent(event));
    game.WaitFor([&] { return server->TrackedEvents().size() >= size_t(event); });
    QvAnalytics::StartAnalytics(nullptr);
  }
  const auto events = server->TrackedEvents();
  ASSERT_EQ(events.size(), 3u);
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(events[i]->eventId, i + 1);
    EXPECT_EQ(events[i]->order, i);
  }
}

TEST_F(AnalyticsTest, SendsWhatAFullDiskCantKeep) {
  GameRun game(folder.path);
  // Full before the tracker starts, so the events have to reach the server without being stored.
  const platform::FullDisk full;
  StartTracker(Address());
  for (const int32_t event : {1, 2}) {
    QvAnalytics::Track(AnalyticsEvent(event));
    game.WaitFor([&] { return server->TrackedEvents().size() == size_t(event); });
  }
  QvAnalytics::StartAnalytics(nullptr);
}

TEST(EventJournal, LosesNothingToADiskThatWasFull) {
  const platform::TemporaryFolder folder;
  const platform::Path file = folder / "events";
  const auto add = [](EventJournal& journal, int32_t id) {
    journal.Add(Communication::New<Communication::EventV2>({.eventId = id, .eventUniqueId = "something unique"}));
  };
  {
    EventJournal journal(file);
    add(journal, 1);
    {
      // Leaves room for ten more bytes, while the event's unique id alone has 16, so the entry
      // can't be written whole.
      const platform::FullDisk full(std::filesystem::file_size(file) + 10);
      add(journal, 2);
    }
    add(journal, 3);
  }
  // Reads the file anew: event 2 is there only if it was written once there was room again.
  const EventJournal afterwards(file);
  std::vector<int32_t> ids;
  for (const auto& event : afterwards.Events()) ids.push_back(event->eventId);
  EXPECT_THAT(ids, testing::ElementsAre(1, 2, 3));
}

}  // namespace
}  // namespace services
