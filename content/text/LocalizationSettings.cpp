/*
 * Keeps the list of languages on offer and lets loaded settings narrow it. Describe ties the JSON
 * names to setters that act on the list at once. One setter disables languages but leaves them in
 * the list, the other erases them from it; neither adds a language or enables one again.
 */
#include "content/text/LocalizationSettings.h"

#include <algorithm>

namespace content {
namespace {

// The server's texts can set these lists, but nobody reads them back.
std::vector<std::string> NoCodes(const LocalizationSettings&) { return {}; }

bool Contains(const std::vector<std::string>& codes, const LanguageInfo& language) {
  return std::find(codes.begin(), codes.end(), language.code) != codes.end();
}

}  // namespace

LocalizationSettings::LocalizationSettings() : supportedLanguages{&LanguageInfo::AmericanEnglish} {}

void LocalizationSettings::SetLanguagesToRemove(const std::vector<std::string>& codes) {
  // Only languages in the list at this moment are reached. The flag sits on the shared
  // LanguageInfo object, so it holds wherever that language is used.
  for (LanguageInfo* language : supportedLanguages)
    if (language != &LanguageInfo::AmericanEnglish && Contains(codes, *language)) language->isEnabled = false;
}

void LocalizationSettings::SetAvailableLanguages(const std::vector<std::string>& codes) {
  // An empty list of codes leaves at most AmericanEnglish and ShowKeysLang, and those only if they
  // were there before.
  std::erase_if(supportedLanguages, [&codes](const LanguageInfo* language) {
    const bool alwaysStays = language == &LanguageInfo::AmericanEnglish || language == &LanguageInfo::ShowKeysLang;
    return !alwaysStays && !Contains(codes, *language);
  });
}

void LocalizationSettings::Describe(base::Description<LocalizationSettings>& type) {
  type.Name("LocalizationSettings");
  type.Property<&NoCodes, &LocalizationSettings::SetLanguagesToRemove>("LanguagesToRemove");
  type.Property<&NoCodes, &LocalizationSettings::SetAvailableLanguages>("AvailableLanguages");
  type.Field<&LocalizationSettings::languageIdPlayerPrefsKey>("LanguageIdPlayerPrefsKey");
  type.Field<&LocalizationSettings::embeddedLocalizationResourcePath>("EmbeddedLocalizationResourcePath");
  type.Field<&LocalizationSettings::hardCodedLocalizationResourcePath>("HardCodedLocalizationResourcePath");
}

}  // namespace content
