#pragma once

#include <string>

#include "base/DateTime.h"

namespace model {

// Times as the user reads them, in his language.
struct TimeUtilsKx {
  // "2 days 5 hours"; whole hours end with the blank.
  static std::string GetRemainingTimeWithSpaces(base::TimeSpan time);
  static std::string GetRemainingTimeWithSpacesOneUnit(base::TimeSpan time);  // "2 days"
  static std::string GetRemainingTime(base::TimeSpan time);                   // "2 days5 hours", where room is short
  static std::string GetRemainingTimeFull(base::TimeSpan time);               // down to the seconds
  static std::string GetSignificantRemainingTime(base::TimeSpan time);        // "1.5 days"

  static std::string GetRemainingTimeColonSeparated(base::TimeSpan time, bool fullTime);  // "04:05", "26:04:05"
  static std::string GetTimeColonSeparated(base::DateTime time);  // "17:05" by the device's time zone
  static std::string ToFormattedString(base::TimeSpan time);      // "02:03" for the minutes and seconds in it
  static std::string GetRemainingTimeInDaysOrColonSeparated(base::TimeSpan time);

  static std::string GetDescriptiveTime(base::TimeSpan ago);  // "5 minutes ago"
};

}  // namespace model
