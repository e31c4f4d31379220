#pragma once

#include <algorithm>
#include <string>

#include "core/QvTime.h"
#include "model/texts/TimeUtilsKx.h"

namespace screens {

// What is left until then: "3 days", "04:05:06", and "00:00" once it is over.
inline std::string TimeLeft(base::DateTime end) {
  return model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(
      std::max(end - core::QvTime::UtcNow(), base::TimeSpan()));
}

}  // namespace screens
