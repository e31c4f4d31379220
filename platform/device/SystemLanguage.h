#pragma once

#include <string_view>

#include "base/EnumNames.h"

namespace platform {

enum class SystemLanguage : int32_t {
  Afrikaans,
  Arabic,
  Basque,
  Belarusian,
  Bulgarian,
  Catalan,
  Chinese,
  Czech,
  Danish,
  Dutch,
  English,
  Estonian,
  Faroese,
  Finnish,
  French,
  German,
  Greek,
  Hebrew,
  Hungarian,
  Icelandic,
  Indonesian,
  Italian,
  Japanese,
  Korean,
  Latvian,
  Lithuanian,
  Norwegian,
  Polish,
  Portuguese,
  Romanian,
  Russian,
  SerboCroatian,
  Slovak,
  Slovenian,
  Spanish,
  Swedish,
  Thai,
  Turkish,
  Ukrainian,
  Vietnamese,
  ChineseSimplified,
  ChineseTraditional,
  Unknown,
};

constexpr auto EnumNames(SystemLanguage) {
  using enum SystemLanguage;
  return std::to_array<base::EnumName<SystemLanguage>>({
      {Afrikaans, "Afrikaans"},
      {Arabic, "Arabic"},
      {Basque, "Basque"},
      {Belarusian, "Belarusian"},
      {Bulgarian, "Bulgarian"},
      {Catalan, "Catalan"},
      {Chinese, "Chinese"},
      {Czech, "Czech"},
      {Danish, "Danish"},
      {Dutch, "Dutch"},
      {English, "English"},
      {Estonian, "Estonian"},
      {Faroese, "Faroese"},
      {Finnish, "Finnish"},
      {French, "French"},
      {German, "German"},
      {Greek, "Greek"},
      {Hebrew, "Hebrew"},
      {Hungarian, "Hungarian"},
      {Icelandic, "Icelandic"},
      {Indonesian, "Indonesian"},
      {Italian, "Italian"},
      {Japanese, "Japanese"},
      {Korean, "Korean"},
      {Latvian, "Latvian"},
      {Lithuanian, "Lithuanian"},
      {Norwegian, "Norwegian"},
      {Polish, "Polish"},
      {Portuguese, "Portuguese"},
      {Romanian, "Romanian"},
      {Russian, "Russian"},
      {SerboCroatian, "SerboCroatian"},
      {Slovak, "Slovak"},
      {Slovenian, "Slovenian"},
      {Spanish, "Spanish"},
      {Swedish, "Swedish"},
      {Thai, "Thai"},
      {Turkish, "Turkish"},
      {Ukrainian, "Ukrainian"},
      {Vietnamese, "Vietnamese"},
      {ChineseSimplified, "ChineseSimplified"},
      {ChineseTraditional, "ChineseTraditional"},
      {Unknown, "Unknown"},
  });
}

// Of a locale's name, as the environment has it: "tr_TR.UTF-8".
SystemLanguage LanguageOfLocale(std::string_view locale);

}  // namespace platform
