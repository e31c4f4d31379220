/*
 * Checks the conversions between epoch milliseconds and dates, the calendar and rounding helpers,
 * and two classes that read the device's clock. The fixture sets the zone of the whole process
 * through TZ, so local dates come out alike on each machine. The clock tests create a FakeClock
 * before what they test and advance it by hand, which makes the elapsed times exact.
 */
#include "core/TimeUtils.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

#include "base/Exception.h"
#include "core/AutoLogStopwatch.h"
#include "core/DefaultGameClock.h"
#include "platform/frame/Clock.h"

namespace core {
namespace {

struct TimeUtilsTest : testing::Test {
  static void SetZone(const char* zone) {
    setenv("TZ", zone, 1);
    tzset();
  }
  // Without this the last zone would stay set for whatever test runs next in the process.
  ~TimeUtilsTest() override {
    unsetenv("TZ");
    tzset();
  }
};

TEST_F(TimeUtilsTest, TurnsTimestampsIntoDatesAndBack) {
  SetZone("CET-1CEST,M3.5.0,M10.5.0/3");
  // The last of these is the final millisecond of the year 9999; one more no longer fits a date
  // and throws below.
  for (int64_t timestamp : {0LL, 1'709'210'096'789LL, -1LL, 253'402'300'799'999LL})
    EXPECT_EQ(TimeUtils::ToEpochTimestamp(TimeUtils::EpochToUtc(timestamp)), timestamp);
  EXPECT_THROW(TimeUtils::EpochToUtc(253'402'300'800'000), base::ArgumentOutOfRangeException);
  EXPECT_THROW(TimeUtils::EpochToUtc(INT64_MIN), base::ArgumentOutOfRangeException);

  EXPECT_EQ(TimeUtils::ToEpochTimestamp({TimeUtils::EpochToUtc(0).ticks + 9000, base::DateTimeKind::Utc}), 0);
  // Gives the UTC hour of a noon. The zone is one hour ahead in January, so local noon is 11, and
  // two ahead in July, so 10; an unspecified kind counts as local.
  const auto noon = [](int month, base::DateTimeKind kind) {
    return TimeUtils::HoursInTimestamp(
        TimeUtils::ToEpochTimestamp(base::DateTime::From(2024, month, 5, 12, 0, 0, 0, kind)));
  };
  EXPECT_EQ(noon(1, base::DateTimeKind::Utc), 12);
  EXPECT_EQ(noon(1, base::DateTimeKind::Local), 11);
  EXPECT_EQ(noon(7, base::DateTimeKind::Unspecified), 10);
}

TEST_F(TimeUtilsTest, ComparesDaysByTheDevicesCalendar) {
  const auto evening = base::DateTime::From(2024, 5, 1, 23, 30, 0, 0, base::DateTimeKind::Utc);
  const auto night = evening + base::TimeSpan{base::TicksPerHour};
  // The two times are 23:30 and 00:30 in UTC. EAST-1 is an hour ahead, which puts both on 2 May;
  // WEST1 is an hour behind, which puts both on 1 May.
  const std::pair<const char*, bool> zones[] = {{"UTC0", false}, {"EAST-1", true}, {"WEST1", true}};
  for (const auto& [zone, isSame] : zones) {
    SetZone(zone);
    EXPECT_EQ(TimeUtils::IsSameDay(evening, night), isSame) << zone;
  }
}

TEST_F(TimeUtilsTest, CutsTimestampsTowardsTheEpoch) {
  EXPECT_EQ(TimeUtils::HoursInTimestamp(25 * TimeUtils::MilisecondsInHour), 1);
  EXPECT_EQ(TimeUtils::FloorToDay(int64_t(86'400'005)), 86'400'000);
  // Rounding down would give -3,600,000 here; cutting goes to 0.
  EXPECT_EQ(TimeUtils::FloorToHour(int64_t(-1)), 0);
  // 0.5 ms gives 0 and 1.5 ms gives 2, as when halves go to the even number.
  EXPECT_EQ(TimeUtils::ToMiliseconds(0.0005f), 0);
  EXPECT_EQ(TimeUtils::ToMiliseconds(0.0015f), 2);
}

TEST(AutoLogStopwatch, TellsHowLongItsBlockTook) {
  platform::FakeClock device;
  base::TimeSpan told;
  {
    // The watch reports when it is destroyed, so the block has to end before the expectation.
    const AutoLogStopwatch watch([&told](base::TimeSpan elapsed) { told = elapsed; });
    device.Advance(base::TimeSpan::FromSeconds(3));
  }
  EXPECT_EQ(told, base::TimeSpan::FromSeconds(3));
}

TEST(DefaultGameClock, TakesTheDevicesTimeForTheServers) {
  platform::FakeClock device(TimeUtils::EpochToUtc(1'000'000));
  const ServerClock& clock = DefaultGameClock::Instance();
  const ServerTime inAnHour = clock.CurrentTime() + TimeUtils::MilisecondsInHour;
  device.Advance(base::TimeSpan::FromSeconds(5));
  // Five seconds of the hour are gone, so 3,595,000 ms remain.
  EXPECT_EQ(clock.GetTimeTo(inAnHour), TimeUtils::MilisecondsInHour - 5000);
  EXPECT_EQ(clock.GetTimeSince(inAnHour), 5000 - TimeUtils::MilisecondsInHour);
  EXPECT_EQ(clock.GetLocalTime(inAnHour), 4'600'000);
}

}  // namespace
}  // namespace core
