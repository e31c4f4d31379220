#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace base {

// Time is counted in ticks of 100 ns.
constexpr int64_t TicksPerMillisecond = 10'000;
constexpr int64_t TicksPerSecond = 1'000 * TicksPerMillisecond;
constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
constexpr int64_t TicksPerDay = 24 * TicksPerHour;

struct TimeSpan {
  int64_t ticks = 0;

  static TimeSpan FromMilliseconds(double milliseconds);  // to the nearest millisecond, halves away from zero
  static TimeSpan FromSeconds(double seconds);            // likewise
  static TimeSpan FromMinutes(double minutes);            // likewise
  static constexpr TimeSpan FromDays(int64_t days) { return {days * TicksPerDay}; }

  constexpr int Days() const { return int(ticks / TicksPerDay); }
  constexpr int Hours() const { return int(ticks / TicksPerHour % 24); }
  constexpr int Minutes() const { return int(ticks / TicksPerMinute % 60); }
  constexpr int Seconds() const { return int(ticks / TicksPerSecond % 60); }
  constexpr int Milliseconds() const { return int(ticks / TicksPerMillisecond % 1000); }

  constexpr double TotalDays() const { return double(ticks) / TicksPerDay; }
  constexpr double TotalHours() const { return double(ticks) / TicksPerHour; }
  constexpr double TotalMinutes() const { return double(ticks) / TicksPerMinute; }
  constexpr double TotalSeconds() const { return double(ticks) / TicksPerSecond; }
  constexpr double TotalMilliseconds() const { return double(ticks) / TicksPerMillisecond; }

  constexpr TimeSpan operator-() const { return {-ticks}; }
  friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
  friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
  friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
};

enum class DateTimeKind : int32_t { Unspecified, Utc, Local };

// A moment of the calendar since the year 1. The kind says whose clock it shows and plays no part in comparisons.
struct DateTime {
  int64_t ticks = 0;
  DateTimeKind kind = DateTimeKind::Unspecified;

  static DateTime From(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0,
                       DateTimeKind kind = DateTimeKind::Unspecified);
  static DateTime FromUnixMilliseconds(int64_t milliseconds);  // UTC

  int64_t ToUnixMilliseconds() const;  // the fraction of a millisecond is cut off

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return int(ticks / TicksPerHour % 24); }
  int Minute() const { return int(ticks / TicksPerMinute % 60); }
  int Second() const { return int(ticks / TicksPerSecond % 60); }
  int Millisecond() const { return int(ticks / TicksPerMillisecond % 1000); }
  int DayOfWeek() const { return int((ticks / TicksPerDay + 1) % 7); }  // Sunday is 0
  DateTime Date() const { return {ticks - ticks % TicksPerDay, kind}; }

  // "03/28/2026 17:05:09", the same in every locale. Seconds are the finest unit, and the kind is lost.
  std::string ToText() const;
  static std::optional<DateTime> Parse(std::string_view text);

  // "2026-03-28T17:05:09.1234567Z": nothing is lost. Local times end with their distance from UTC.
  std::string ToRoundTripText() const;
  static std::optional<DateTime> ParseRoundTrip(std::string_view text);

  // By the rules of the device's time zone at that moment.
  DateTime ToLocal() const;
  DateTime ToUtc() const;

  friend DateTime operator+(DateTime a, TimeSpan b) { return {a.ticks + b.ticks, a.kind}; }
  friend DateTime operator-(DateTime a, TimeSpan b) { return {a.ticks - b.ticks, a.kind}; }
  friend TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
  friend bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
  friend auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
};

}  // namespace base
