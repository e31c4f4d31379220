#pragma once

#include <cstdint>
#include <string_view>

namespace content {

// A language that the game knows. There is one object for each, and languages are compared by it.
//
// Patterns of dates and times have d and M for day and month, doubled with a leading zero, yyyy, HH or hh with tt, mm.
struct LanguageInfo {
  int32_t id;
  std::string_view code;                            // of its files and for the server
  std::string_view googleWebInterfaceLanguageCode;  // for web pages
  std::string_view name;                            // in the language itself
  std::string_view dateFormat;
  std::string_view dateWithYearFormat;
  std::string_view timeFormat;
  bool isEnabled = true;  // the server's settings may take languages out

  LanguageInfo(const LanguageInfo&) = delete;
  LanguageInfo& operator=(const LanguageInfo&) = delete;

  // Default stands in for any language that isn't there; its id is that of no choice. ShowKeysLang shows the keys of
  // the texts instead of texts.
  static LanguageInfo Default, English, AmericanEnglish, German, Italian, Spanish, Portuguese, French, Serbian, Greek,
      Polish, Romanian, Russian, Ukrainian, Turkish, Slovenian, Slovak, Japanese, SimplifiedChinese, TraditionalChinese,
      TaiwanChinese, Dutch, Czech, Estonian, Thai, Swedish, Hebrew, Croatian, Malay, Bulgarian, Bosnian, Arabic, Korean,
      Finnish, Albanian, Hungarian, Vietnamese, Velmora, Brasilian, Indonesian, Georgian, Norvegian, Danish, Catalan,
      Azerbaijant, Macedonian, ShowKeysLang;

 private:
  constexpr LanguageInfo(int32_t id, std::string_view code, std::string_view webCode, std::string_view name,
                         std::string_view dateFormat, std::string_view dateWithYearFormat, std::string_view timeFormat)
      : id(id),
        code(code),
        googleWebInterfaceLanguageCode(webCode),
        name(name),
        dateFormat(dateFormat),
        dateWithYearFormat(dateWithYearFormat),
        timeFormat(timeFormat) {}
};

}  // namespace content
