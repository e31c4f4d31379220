#include "platform/device/SystemLanguage.h"

namespace platform {
namespace {

struct LanguageCode {
  std::string_view code;
  SystemLanguage language;
};

using enum SystemLanguage;
constexpr LanguageCode Codes[] = {
    {"af", Afrikaans},     {"ar", Arabic},        {"eu", Basque},    {"be", Belarusian},    {"bg", Bulgarian},
    {"ca", Catalan},       {"zh", Chinese},       {"cs", Czech},     {"da", Danish},        {"nl", Dutch},
    {"en", English},       {"et", Estonian},      {"fo", Faroese},   {"fi", Finnish},       {"fr", French},
    {"de", German},        {"el", Greek},         {"he", Hebrew},    {"hu", Hungarian},     {"is", Icelandic},
    {"id", Indonesian},    {"it", Italian},       {"ja", Japanese},  {"ko", Korean},        {"lv", Latvian},
    {"lt", Lithuanian},    {"nb", Norwegian},     {"nn", Norwegian}, {"no", Norwegian},     {"pl", Polish},
    {"pt", Portuguese},    {"ro", Romanian},      {"ru", Russian},   {"sr", SerboCroatian}, {"hr", SerboCroatian},
    {"bs", SerboCroatian}, {"sh", SerboCroatian}, {"sk", Slovak},    {"sl", Slovenian},     {"es", Spanish},
    {"sv", Swedish},       {"th", Thai},          {"tr", Turkish},   {"uk", Ukrainian},     {"vi", Vietnamese},
};

}  // namespace

SystemLanguage LanguageOfLocale(std::string_view locale) {
  const std::string_view name = locale.substr(0, locale.find_first_of(".@"));
  if (name.empty() || name == "C" || name == "POSIX") return English;
  if (name == "zh_CN" || name == "zh_SG") return ChineseSimplified;
  if (name == "zh_TW" || name == "zh_HK" || name == "zh_MO") return ChineseTraditional;
  for (const auto& [code, language] : Codes)
    if (name.substr(0, name.find('_')) == code) return language;
  return Unknown;
}

}  // namespace platform
