/*
 * Writes durations and clock times as text, mostly through localized strings. Most durations are
 * first split into Parts, and each method then picks the units to show and how to round them.
 * Parts of a unit are generally cut off, but a time below one minute is rounded up where it is
 * shown in seconds as a unit.
 */
#include "model/texts/TimeUtilsKx.h"

#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "model/texts/NumbersUtil.h"

namespace model {
namespace {

using base::TimeSpan;
using content::QvLocalization;

// Splits a duration into units that each leave out the larger ones, while the Total methods count
// everything. 93,784.5 seconds give 1 day, 2 hours, 3 minutes and 4 seconds, with TotalHours at
// 26.
struct Parts {
  explicit Parts(TimeSpan time)
      : totalSeconds(time.TotalSeconds()),
        days(int64_t(totalSeconds) / 86400),
        hours(int64_t(totalSeconds) / 3600 % 24),
        minutes(int64_t(totalSeconds) / 60 % 60),
        seconds(int64_t(totalSeconds) % 60) {}

  int64_t TotalHours() const { return int64_t(totalSeconds) / 3600; }
  int64_t TotalMinutes() const { return int64_t(totalSeconds) / 60; }
  // The last fraction of a second still shows as 1 and not 0; 59.5 shows as 60 seconds, not as a
  // minute.
  int64_t SecondsRoundedUp() const { return int64_t(std::ceil(totalSeconds)); }

  // Has to be declared before the other fields, since members are initialized in order of
  // declaration and those are computed from it.
  const double totalSeconds;
  const int64_t days, hours, minutes, seconds;
};

template <class Number>
std::string Days(const Number& value) {
  return QvLocalization::Get("remaining_time_significant_days", value);
}
template <class Number>
std::string Hours(const Number& value) {
  return QvLocalization::Get("remaining_time_significant_hours", value);
}
std::string Minutes(int64_t value) { return QvLocalization::Get("remaining_time_significant_minutes", value); }
std::string Seconds(int64_t value) { return QvLocalization::Get("remaining_time_significant_seconds", value); }

// The number becomes text before it goes into the localized string, so that its decimal mark can
// be replaced.
std::string Fraction(double value) { return NumbersUtil::InLanguage(core::FormatArgument(value).Text()); }

std::string TwoDigits(int64_t value) { return (value < 10 ? "0" : "") + std::to_string(value); }

std::string GetTwoUnits(const Parts& time, const char* separator) {
  // Zero hours are still shown after days, while zero minutes after hours are left out below.
  if (time.days >= 1) return Days(time.days) + separator + Hours(time.hours);
  if (time.TotalHours() >= 1) return Hours(time.hours) + separator + (time.minutes >= 1 ? Minutes(time.minutes) : "");
  return time.TotalMinutes() >= 1 ? Minutes(time.minutes) : Seconds(time.SecondsRoundedUp());
}

}  // namespace

std::string TimeUtilsKx::GetRemainingTimeWithSpaces(TimeSpan time) { return GetTwoUnits(Parts(time), " "); }

std::string TimeUtilsKx::GetRemainingTime(TimeSpan time) { return GetTwoUnits(Parts(time), ""); }

std::string TimeUtilsKx::GetRemainingTimeWithSpacesOneUnit(TimeSpan timeSpan) {
  const Parts time(timeSpan);
  if (time.days >= 1) return Days(time.days);
  if (time.TotalHours() >= 1) return Hours(time.hours);
  return time.TotalMinutes() >= 1 ? Minutes(time.minutes) : Seconds(time.SecondsRoundedUp());
}

// Once a larger unit is shown, the ones below it appear even at zero: exactly one day also lists 0
// hours, 0 minutes and 0 seconds.
std::string TimeUtilsKx::GetRemainingTimeFull(TimeSpan timeSpan) {
  const Parts time(timeSpan);
  if (time.TotalMinutes() < 1) return Seconds(time.SecondsRoundedUp());
  std::string text;
  if (time.days >= 1) text += Days(time.days) + " ";
  if (time.TotalHours() >= 1) text += Hours(time.hours) + " ";
  return text + Minutes(time.minutes) + " " + Seconds(time.seconds);
}

std::string TimeUtilsKx::GetSignificantRemainingTime(TimeSpan timeSpan) {
  const Parts time(timeSpan);
  // 129,600 seconds are 1.5 days. Days and hours keep their fraction here.
  if (time.days >= 1) return Days(Fraction(time.totalSeconds / 86400));
  if (time.TotalHours() >= 1) return Hours(Fraction(time.totalSeconds / 3600));
  // Minutes are rounded up instead, so 61 seconds read as 2 minutes and 3,599 seconds as 60.
  if (time.TotalMinutes() >= 1) return Minutes(int64_t(std::ceil(time.totalSeconds / 60)));
  return Seconds(time.SecondsRoundedUp());
}

std::string TimeUtilsKx::GetRemainingTimeColonSeparated(TimeSpan timeSpan, bool fullTime) {
  const Parts time(std::max(timeSpan, TimeSpan()));  // what is over is over
  const std::string minutes = TwoDigits(time.minutes), seconds = TwoDigits(time.seconds);
  // Hours aren't wrapped at a day, so 26 hours stay 26. Below one hour they appear only when
  // fullTime asks for them, as "00".
  if (fullTime || time.TotalHours() >= 1)
    return QvLocalization::Get("remaining_time_colon_separated_full", TwoDigits(time.TotalHours()), minutes, seconds);
  return QvLocalization::Get("remaining_time_colon_separated", minutes, seconds);
}

std::string TimeUtilsKx::GetTimeColonSeparated(base::DateTime time) {
  const base::DateTime local = time.ToLocal();
  // The same localized pattern serves for minutes and seconds elsewhere; here it gets hours and
  // minutes.
  return QvLocalization::Get("remaining_time_colon_separated", TwoDigits(local.Hour()), TwoDigits(local.Minute()));
}

// Whole hours are dropped: 3,723 seconds give "02:03". The colon is fixed and doesn't come from
// the localization.
std::string TimeUtilsKx::ToFormattedString(TimeSpan timeSpan) {
  const Parts time(timeSpan);
  return TwoDigits(time.minutes) + ":" + TwoDigits(time.seconds);
}

std::string TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(TimeSpan timeSpan) {
  const Parts time(timeSpan);
  if (time.days < 1) return GetRemainingTimeColonSeparated(timeSpan, false);
  // Only whole days count, so 36 hours use the singular text with 1.
  return time.days > 1 ? QvLocalization::Get("days_long", time.days) : QvLocalization::Get("day_long", time.days);
}

// The first limit that the time stays below decides, so the order of the checks matters. Counts
// are cut off: 7,199 seconds are still one hour ago, 7,200 are two hours. A negative time counts
// as just now.
std::string TimeUtilsKx::GetDescriptiveTime(TimeSpan ago) {
  const double seconds = ago.TotalSeconds();
  if (seconds < 30) return QvLocalization::Get("descriptive_time_just_now");
  if (seconds < 60) return QvLocalization::Get("descriptive_time_minut_ago");
  if (seconds < 3600) return QvLocalization::Get("descriptive_time_minuts_ago", int64_t(seconds / 60));
  if (seconds < 2 * 3600) return QvLocalization::Get("descriptive_time_hour_ago");
  if (seconds < 86400) return QvLocalization::Get("descriptive_time_hours_ago", int64_t(seconds / 3600));
  if (seconds < 2 * 86400) return QvLocalization::Get("descriptive_time_day_ago");
  return QvLocalization::Get("descriptive_time_days_ago", int64_t(seconds / 86400));
}

}  // namespace model
