/*
 * Runs the settings client against a local HTTP server that answers from a list, and against one
 * that stays silent. A fetch is started, the world is stepped until its callback has come, and the
 * tracked event numbers and the loaded settings are compared. The other tests look at what is
 * sent: promotions, platform and time zone. What a fetch has stored lasts into the next one of the
 * same test, so the order of the cases matters.
 */
#include "communication/settings/DynamicSettingsManager.h"

#include <gmock/gmock.h>

#include "communication/login/DeviceReport.h"
#include "communication/login/LoginModel.h"
#include "communication/login/LoginServices.h"
#include "communication/settings/SettingsSchemaClean.h"
#include "communication/tests/SocketPeer.h"
#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"
#include "platform/tests/TestServer.h"
#include "wire/messages/Login.h"

namespace communication {
namespace {

using platform::TestServer;
using testing::ElementsAre;

struct RecordedEvents : LoginServices {
  void Track(LoginEvent event, const std::vector<Parameter>&) override { events.push_back(int32_t(event)); }
  Communication::PlatformType PlatformId() override { return Communication::PlatformType::PLATFORM_ANDROID_TABLET; }
  std::vector<int32_t> events;
};

struct DynamicSettingsTest : testing::Test {
  DynamicSettingsTest() {
    core::SettingsKeeper::Init<SettingsSchemaClean>();
    core::InjectionMapper::RegisterInstance<LoginServices>(recorded);
    LocationSettings::I().settingsUrl = server.Address("/settings");
  }
  ~DynamicSettingsTest() { core::SettingsKeeper::Reset(); }

  // "200 OK" with a text, or just an error.
  void Answer(std::vector<std::string> texts) {
    const std::lock_guard guard(lock);
    answers = std::move(texts);
  }

  platform::TemporaryFolder folder;
  core::TestWorld world;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), folder.path)};
  std::mutex lock;  // guards the answers
  std::vector<std::string> answers;
  // The handler uses lock and answers, which is why they are declared before the server: they
  // exist before it starts and outlive it. One answer is used up per request, and an empty list
  // means 500. A text that begins with 500 goes out as the status line itself, with no body.
  TestServer server{[this](const std::string&, platform::Socket& connection) {
    const std::lock_guard guard(lock);
    const std::string text = answers.empty() ? "500 Broken" : answers.front();
    if (!answers.empty()) answers.erase(answers.begin());
    const bool isError = text.starts_with("500");
    TestServer::Say(connection, "HTTP/1.1 " + std::string(isError ? text : "200 OK") +
                                    "\r\nConnection: close\r\nContent-Length: " +
                                    std::to_string(isError ? 0 : text.size()) + "\r\n\r\n" + (isError ? "" : text));
  }};
  std::shared_ptr<RecordedEvents> recorded = std::make_shared<RecordedEvents>();
};

TEST_F(DynamicSettingsTest, MakesDoWithTheLastAnswerWhereTheServerFails) {
  const std::string good = R"({"Locations": {"WorldPort": 4000}})";
  // The cases build on each other. The first needs an empty store, the second stores the good text
  // after one failed try, and the last gets port 4000 from the store although the server fails. So
  // the broken and the empty text in between must not replace what is stored, and they don't fall
  // back on it either.
  const struct {
    const char* what;
    std::vector<std::string> answers;
    std::vector<int32_t> events;
    bool isLoaded;
  } cases[] = {{"nothing is known yet", {}, {376}, false},
               {"the second try", {"500 Busy", good}, {375}, true},
               {"a broken text", {R"({"Locations": {"WorldPort": "x"}})"}, {375, 376}, false},
               {"an empty text", {""}, {375, 376}, false},
               {"the last good one", {}, {431}, true}};
  for (const auto& each : cases) {
    Answer(each.answers);
    std::optional<bool> isLoaded;
    // Port 1 differs from the 4000 in the answer, so a value left by an earlier case can't pass
    // for a loaded one.
    LocationSettings::I().worldPort = 1;
    DynamicSettingsManager::Instance().FetchGeneralSettings([&isLoaded](bool value) { isLoaded = value; });
    RunUntil(world, [&isLoaded] { return isLoaded.has_value(); });
    EXPECT_EQ(isLoaded, each.isLoaded) << each.what;
    EXPECT_EQ(std::exchange(recorded->events, {}), each.events) << each.what;
    EXPECT_EQ(LocationSettings::I().worldPort, each.isLoaded ? 4000 : 1) << each.what;
  }

  // An event of 0 stands for none: the good text gives 432 alone, the broken one 432 and then 434.
  // The callback comes in both cases.
  for (const auto& [text, event] : {std::pair(good, 0), std::pair(std::string("broken"), 434)}) {
    Answer({text});
    bool isOver = false;
    DynamicSettingsManager::Instance().FetchPaymentSettings(7, 1, {{.id = 1, .testGroup = 2}, {.id = 3}},
                                                            [&isOver] { isOver = true; });
    RunUntil(world, [&isOver] { return isOver; });
    EXPECT_EQ(std::exchange(recorded->events, {}), event ? std::vector({432, event}) : std::vector({432}));
  }
}

TEST_F(DynamicSettingsTest, WaitsTwiceTenSecondsForASilentServer) {
  // It listens, but the test never answers on it, so a request ends by its time limit.
  const platform::Listener mute;
  LocationSettings::I().settingsUrl = "http://127.0.0.1:" + std::to_string(mute.Port()) + "/";
  std::vector<bool> answered;
  const auto note = [&answered](bool value) { answered.push_back(value); };
  DynamicSettingsManager& settings = DynamicSettingsManager::Instance();
  settings.FetchGeneralSettings(note);
  const auto pass = [this](int64_t seconds) {
    world.host.Clock().Advance({seconds * base::TicksPerSecond});
    world.Frame(0);
  };
  // After 11 seconds the first try is over and the second begins. 8 more are within its ten, and
  // the 3 after that make 11 and end it with false.
  for (const int64_t seconds : {11, 8}) pass(seconds);
  EXPECT_THAT(answered, ElementsAre());
  pass(3);
  EXPECT_THAT(answered, ElementsAre(false));

  settings.FetchGeneralSettings(note);
  // 22 more seconds would be enough for both tries to fail, so the unchanged list shows that Clear
  // has dropped the callback.
  settings.Clear();
  for (const int64_t seconds : {11, 11}) pass(seconds);
  EXPECT_THAT(answered, ElementsAre(false)) << "whoever gave up is not called";
}

TEST_F(DynamicSettingsTest, ListsTheUsersPromotions) {
  const DynamicSettingsManager& settings = DynamicSettingsManager::Instance();
  using Field = std::pair<std::string, std::string>;
  // The promotions come last among the parameters, which back() relies on. A test group left out
  // is written as 0.
  EXPECT_EQ(settings.CreatePaymentSettingsRequestParameters(7, 1, {}).back(), Field("promotions", "[]"));
  EXPECT_EQ(settings.CreatePaymentSettingsRequestParameters(7, 1, {{.id = 1, .testGroup = 2}, {.id = 3}}).back(),
            Field("promotions", R"([{"id":1,"testGroup":2},{"id":3,"testGroup":0}])"));
}

TEST_F(DynamicSettingsTest, TellsTabletsFromPhones) {
  EXPECT_THAT(DynamicSettingsManager::Instance().CreatePaymentSettingsRequestParameters(7, 1, {}),
              testing::Contains(testing::Pair("platformId", "6")));
  EXPECT_EQ(LoginMessagesBuilder::BuildPlatformInfo()->type, Communication::PlatformType::PLATFORM_ANDROID_TABLET);
}

// The game's clock, at one moment.
struct StoppedClock : core::ITimeProvider {
  explicit StoppedClock(int month) : now(base::DateTime::From(2026, month, 15, 12, 0, 0, 0, base::DateTimeKind::Utc)) {}
  base::TimeSpan TimeSinceStartup() const override { return {}; }
  base::DateTime UtcNow() const override { return now; }
  const base::DateTime now;
};

TEST_F(DynamicSettingsTest, TellsTheServerWhatTimeItIsForTheUser) {
  const char* const zone = std::getenv("TZ");
  // Copied into a string, because setenv may change what getenv pointed to.
  const std::optional<std::string> before = zone ? std::optional<std::string>(zone) : std::nullopt;
  const auto setZone = [](const char* value) {
    value ? setenv("TZ", value, 1) : unsetenv("TZ");
    tzset();
  };
  // In this POSIX form the sign is reversed, so -1 is one hour ahead of UTC. Summer time runs from
  // the last Sunday of March to the last Sunday of October.
  setZone("CET-1CEST,M3.5.0,M10.5.0/3");
  for (const auto& [month, currentHours] : {std::pair(7, 2), std::pair(1, 1)}) {
    core::QvTime::Init(std::make_shared<StoppedClock>(month));
    const auto info = LoginModel::Instance().GenerateLoginRequest()->timeZoneInfo;
    // July gives 2 x 3,600,000 = 7,200,000 ms and January 3,600,000, while the raw and the
    // daylight saving offsets are the same in both months.
    EXPECT_EQ(info->currentOffsetMillis, currentHours * 3'600'000) << month;
    EXPECT_EQ(info->rawOffsetMillis, 3'600'000) << month;
    EXPECT_EQ(info->daylightSavingsOffsetMillis, 3'600'000) << month;
  }
  // A failed EXPECT doesn't leave the test, so this is still reached, and later tests in the
  // process see the zone they started with.
  setZone(before ? before->c_str() : nullptr);
}

}  // namespace
}  // namespace communication
