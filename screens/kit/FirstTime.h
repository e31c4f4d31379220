#pragma once

#include <string>

namespace screens {

// Whether this user comes there for the first time on this device; asked again, it isn't any more.
//
//   if (IsFirstTime("CupRules")) App()->Popups().Open<CompetitionInfoPopup>(CompetitionType::Cup, true);
bool IsFirstTime(const std::string& place);

}  // namespace screens
