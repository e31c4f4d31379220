#pragma once

#include <string>

#include "base/DateTime.h"

namespace content {

// As the current language writes them; a date has no year.
std::string ToLocalizedTimeString(base::DateTime dateTime);
std::string ToLocalizedDateString(base::DateTime dateTime);

}  // namespace content
