#pragma once

#include "content/text/LanguageInfo.h"

namespace content {

// The languages that the game is made in: the only list of them. A new one also needs its file in assets/Texts/, and
// the build names what is missing there.
struct ShippedLanguage {
  LanguageInfo* info;
  std::string_view textFile;  // in assets/Texts/
};
inline constexpr ShippedLanguage ShippedLanguages[] = {{&LanguageInfo::English, "English.txt"},
                                                       {&LanguageInfo::Turkish, "Turkish.txt"},
                                                       {&LanguageInfo::Italian, "Italian.txt"},
                                                       {&LanguageInfo::Serbian, "Serbian.txt"}};

}  // namespace content
