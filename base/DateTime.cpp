/*
 * Converts ticks to and from calendar fields, Unix time, two forms of text and the clock of the
 * device's time zone. The ticks are all that is stored of a moment besides its kind; fields are
 * worked out anew on each request, with std::chrono for the calendar and the C library for the
 * time zone. Both parsers first match the text against a pattern with Numbers and then let
 * ValidDateTime check the fields, so that bad text gives nothing, while From and FromMilliseconds
 * throw.
 */
#include "base/DateTime.h"

#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <limits>
#include <vector>

#include "base/Exception.h"

namespace base {
namespace {

constexpr int64_t UnixEpochTicks = 719'162 * TicksPerDay;  // 1970-01-01

// The division cuts off the time of day. Ticks of 0 give day -719,162 counted from 1970, which is
// January 1 of the year 1.
std::chrono::year_month_day CalendarDay(int64_t ticks) {
  return std::chrono::sys_days(std::chrono::days(ticks / TicksPerDay - UnixEpochTicks / TicksPerDay));
}

// The numbers of a text in which each 0 of the pattern stands for a digit. Nothing when another character differs.
std::optional<std::vector<int>> Numbers(std::string_view text, std::string_view pattern) {
  if (text.size() != pattern.size()) return std::nullopt;
  std::vector<int> numbers;
  for (size_t i = 0; i < text.size(); ++i) {
    const bool isDigit = text[i] >= '0' && text[i] <= '9';
    if (pattern[i] != '0' ? text[i] != pattern[i] : !isDigit) return std::nullopt;
    if (!isDigit) continue;
    // A digit starts a new number unless the pattern has a 0 just before it, too: "03/28" read
    // with "00/00" gives 3 and 28.
    if (i == 0 || pattern[i - 1] != '0') numbers.push_back(0);
    numbers.back() = numbers.back() * 10 + (text[i] - '0');
  }
  return numbers;
}

// Checks beforehand what From would throw for, and the time of day, which From doesn't check.
// Numbers yields nothing negative, so upper bounds are enough.
std::optional<DateTime> ValidDateTime(int year, int month, int day, int hour, int minute, int second) {
  const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
  if (!date.ok() || year < 1 || hour > 23 || minute > 59 || second > 59) return std::nullopt;
  return DateTime::From(year, month, day, hour, minute, second);
}

template <class... Values>
std::string Format(const char* format, Values... values) {
  // snprintf returns the length that the whole text needs, so a format used here must stay below
  // 64 characters. The longest has 27 with a year of four digits.
  char text[64];
  return {text, size_t(std::snprintf(text, sizeof(text), format, values...))};
}

}  // namespace

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
  constexpr double Limit = double(std::numeric_limits<int64_t>::max() / TicksPerMillisecond);
  // Must come before the limit: a comparison with NaN is false and would let it through. Beyond
  // the limit, the multiplication by 10,000 would overflow.
  if (std::isnan(milliseconds)) throw ArgumentException("TimeSpan does not accept floating point Not-a-Number values.");
  if (std::abs(milliseconds) > Limit) throw ArgumentOutOfRangeException("milliseconds");
  return {int64_t(std::round(milliseconds)) * TicksPerMillisecond};
}

// Rounded as milliseconds, so 0.0004 seconds become 0 ticks.
TimeSpan TimeSpan::FromSeconds(double seconds) { return FromMilliseconds(seconds * 1000); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return FromMilliseconds(minutes * 60'000); }

DateTime DateTime::From(int year, int month, int day, int hour, int minute, int second, int millisecond,
                        DateTimeKind kind) {
  const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
  if (!date.ok() || year < 1 || year > 9999) throw ArgumentOutOfRangeException("day");
  const int64_t days = std::chrono::sys_days(date).time_since_epoch().count();
  return {UnixEpochTicks + days * TicksPerDay + hour * TicksPerHour + minute * TicksPerMinute +
              second * TicksPerSecond + millisecond * TicksPerMillisecond,
          kind};
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
  return {UnixEpochTicks + milliseconds * TicksPerMillisecond, DateTimeKind::Utc};
}

int64_t DateTime::ToUnixMilliseconds() const { return (ticks - UnixEpochTicks) / TicksPerMillisecond; }

int DateTime::Year() const { return int(CalendarDay(ticks).year()); }
int DateTime::Month() const { return int(unsigned(CalendarDay(ticks).month())); }
int DateTime::Day() const { return int(unsigned(CalendarDay(ticks).day())); }

std::string DateTime::ToText() const {
  return Format("%02d/%02d/%04d %02d:%02d:%02d", Month(), Day(), Year(), Hour(), Minute(), Second());
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  const auto n = Numbers(text, "00/00/0000 00:00:00");
  if (!n) return std::nullopt;
  // The month comes first in the text: "03/28/2026" gives 3, 28, 2026, so the year is at index 2.
  return ValidDateTime((*n)[2], (*n)[0], (*n)[1], (*n)[3], (*n)[4], (*n)[5]);
}

std::string DateTime::ToRoundTripText() const {
  const std::string text = Format("%04d-%02d-%02dT%02d:%02d:%02d.%07d", Year(), Month(), Day(), Hour(), Minute(),
                                  Second(), int(ticks % TicksPerSecond));
  if (kind == DateTimeKind::Unspecified) return text;
  if (kind == DateTimeKind::Utc) return text + "Z";
  // The difference of the two clocks, whatever their kinds. The sign is written apart from the
  // numbers, so that -210 minutes become "-03:30".
  const int64_t offset = (*this - ToUtc()).ticks / TicksPerMinute;
  return text + Format("%c%02d:%02d", offset < 0 ? '-' : '+', int(std::abs(offset) / 60), int(std::abs(offset) % 60));
}

std::optional<DateTime> DateTime::ParseRoundTrip(std::string_view text) {
  constexpr std::string_view Pattern = "0000-00-00T00:00:00.0000000";
  // A shorter text is no error for substr; Numbers refuses it by its length, so the zone below can
  // be cut off without a range check.
  const auto n = Numbers(text.substr(0, Pattern.size()), Pattern);
  if (!n) return std::nullopt;
  auto date = ValidDateTime((*n)[0], (*n)[1], (*n)[2], (*n)[3], (*n)[4], (*n)[5]);
  if (!date) return std::nullopt;
  // Seven digits of a second are ticks as they stand: ".1234567" adds 1,234,567.
  date->ticks += (*n)[6];

  const std::string_view zone = text.substr(Pattern.size());
  if (zone.empty()) return date;
  date->kind = DateTimeKind::Utc;
  if (zone == "Z") return date;

  const auto offset = Numbers(zone, zone[0] == '-' ? "-00:00" : "+00:00");
  if (!offset) return std::nullopt;
  const int64_t minutes = (*offset)[0] * 60 + (*offset)[1];
  // The clock in the text is ahead of UTC by the offset, so that is subtracted: 17:05 at +02:00 is
  // 15:05 UTC. ToLocal then shows the moment on this device's clock, whose offset may be another
  // one.
  return (*date - TimeSpan{(zone[0] == '-' ? -minutes : minutes) * TicksPerMinute}).ToLocal();
}

// Whatever isn't Local is taken for UTC, Unspecified included. The offset is added to the ticks
// themselves, which keeps the fraction of a second.
DateTime DateTime::ToLocal() const {
  if (kind == DateTimeKind::Local) return *this;
  const std::time_t seconds = (ticks - UnixEpochTicks) / TicksPerSecond;
  std::tm local{};
  localtime_r(&seconds, &local);
  return {ticks + local.tm_gmtoff * TicksPerSecond, DateTimeKind::Local};
}

// Here Unspecified is taken for local time, the other way round than in ToLocal.
DateTime DateTime::ToUtc() const {
  if (kind == DateTimeKind::Utc) return *this;
  std::tm local{};
  local.tm_year = Year() - 1900;
  local.tm_mon = Month() - 1;
  local.tm_mday = Day();
  local.tm_hour = Hour();
  local.tm_min = Minute();
  local.tm_sec = Second();
  // Lets mktime find out whether daylight saving time applies at that moment.
  local.tm_isdst = -1;
  const std::time_t seconds = std::mktime(&local);
  // mktime knows whole seconds only, so the fraction is added again.
  return {UnixEpochTicks + seconds * TicksPerSecond + ticks % TicksPerSecond, DateTimeKind::Utc};
}

}  // namespace base
