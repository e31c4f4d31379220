#include "base/DateTime.h"

#include <chrono>
#include <cmath>
#include <ctime>

#include "base/Exception.h"

namespace base {
namespace {

constexpr int64_t UnixEpochTicks = 719'162 * TicksPerDay;  // 1970-01-01

std::chrono::year_month_day CalendarDay(int64_t ticks) {
  return std::chrono::sys_days(std::chrono::days(ticks / TicksPerDay - UnixEpochTicks / TicksPerDay));
}

}  // namespace

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
  return {int64_t(std::round(milliseconds)) * TicksPerMillisecond};
}

TimeSpan TimeSpan::FromSeconds(double seconds) { return FromMilliseconds(seconds * 1000); }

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

DateTime DateTime::UtcNow() {
  using Ticks = std::chrono::duration<int64_t, std::ratio<1, TicksPerSecond>>;
  const auto sinceEpoch = std::chrono::floor<Ticks>(std::chrono::system_clock::now().time_since_epoch());
  return {UnixEpochTicks + sinceEpoch.count(), DateTimeKind::Utc};
}

int64_t DateTime::ToUnixMilliseconds() const { return (ticks - UnixEpochTicks) / TicksPerMillisecond; }

int DateTime::Year() const { return int(CalendarDay(ticks).year()); }
int DateTime::Month() const { return int(unsigned(CalendarDay(ticks).month())); }
int DateTime::Day() const { return int(unsigned(CalendarDay(ticks).day())); }

DateTime DateTime::ToLocal() const {
  if (kind == DateTimeKind::Local) return *this;
  const std::time_t seconds = (ticks - UnixEpochTicks) / TicksPerSecond;
  std::tm local{};
  localtime_r(&seconds, &local);
  return {ticks + local.tm_gmtoff * TicksPerSecond, DateTimeKind::Local};
}

DateTime DateTime::ToUtc() const {
  if (kind == DateTimeKind::Utc) return *this;
  std::tm local{};
  local.tm_year = Year() - 1900;
  local.tm_mon = Month() - 1;
  local.tm_mday = Day();
  local.tm_hour = Hour();
  local.tm_min = Minute();
  local.tm_sec = Second();
  local.tm_isdst = -1;
  const std::time_t seconds = std::mktime(&local);
  return {UnixEpochTicks + seconds * TicksPerSecond + ticks % TicksPerSecond, DateTimeKind::Utc};
}

}  // namespace base
