#pragma once

#include "base/DateTime.h"

namespace core {

// Points in time travel as epoch timestamps: milliseconds since 1970-01-01 00:00 UTC. Everything here rounds towards
// that moment, so timestamps before it give negative hours and are floored upwards.
struct TimeUtils {
  static constexpr int MilisecondsInSecond = 1000;
  static constexpr int SecondsInMinute = 60;
  static constexpr int MinutesInHour = 60;
  static constexpr int HoursInDay = 24;
  static constexpr int SecondsInHour = SecondsInMinute * MinutesInHour;
  static constexpr int SecondsInDay = SecondsInHour * HoursInDay;
  static constexpr int MilisecondsInMinute = MilisecondsInSecond * SecondsInMinute;
  static constexpr int MilisecondsInHour = MilisecondsInSecond * SecondsInHour;
  static constexpr int MilisecondsInDay = MilisecondsInSecond * SecondsInDay;

  static base::DateTime EpochToUtc(int64_t epochTimestamp);  // throws outside the years 1 to 9999
  static int64_t ToEpochTimestamp(base::DateTime dateTime);  // one of unspecified kind counts as local
  static base::TimeSpan TimeSpanBetweenEpochs(int64_t endTimestamp, int64_t startTimestamp);

  // By the calendar of the device's time zone. A time of unspecified kind counts as UTC here.
  static bool IsToday(base::DateTime date);
  static bool IsSameDay(base::DateTime thisDate, base::DateTime otherDate);

  static constexpr int64_t HoursInTimestamp(int64_t timestamp) { return timestamp / MilisecondsInHour % HoursInDay; }
  static constexpr int64_t MinutesInTimestamp(int64_t timestamp) {
    return timestamp / MilisecondsInMinute % MinutesInHour;
  }
  static constexpr int64_t FloorToHour(int64_t timestamp) { return timestamp - timestamp % MilisecondsInHour; }
  static constexpr int64_t FloorToDay(int64_t timestamp) { return timestamp - timestamp % MilisecondsInDay; }
  static int64_t FloorToHour(base::DateTime dateTime) { return FloorToHour(ToEpochTimestamp(dateTime)); }
  static int64_t FloorToDay(base::DateTime dateTime) { return FloorToDay(ToEpochTimestamp(dateTime)); }

  static int64_t ToMiliseconds(float seconds);  // halves to even
};

}  // namespace core
