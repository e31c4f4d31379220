#pragma once

#include <string>
#include <vector>

#include "content/text/LanguageInfo.h"
#include "core/settings/SettingsKeeper.h"

namespace content {

// Which languages the game offers and where its built-in texts lie.
class LocalizationSettings : public core::QvSettings<LocalizationSettings> {
 public:
  LocalizationSettings();
  virtual ~LocalizationSettings() = default;

  std::vector<LanguageInfo*> supportedLanguages;  // in the order in which they are offered
  std::string languageIdPlayerPrefsKey = "CachedLanguageId";
  std::string embeddedLocalizationResourcePath = "Localizations/DefaultLocalization";
  std::string hardCodedLocalizationResourcePath = "Localizations/Login_hard_coded";

  // For the settings from the server; both take codes of languages. American English always stays.
  void SetLanguagesToRemove(const std::vector<std::string>& codes);
  void SetAvailableLanguages(const std::vector<std::string>& codes);

  static void Describe(base::Description<LocalizationSettings>& type);
};

}  // namespace content
