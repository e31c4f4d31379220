#pragma once

#include <string>

#include "content/text/LocalizationFileParser.h"

namespace backend {

// Those of assets/Texts/ in the user's language, or in English.
content::TextTable TextsFor(const std::string& languageCode);

}  // namespace backend
