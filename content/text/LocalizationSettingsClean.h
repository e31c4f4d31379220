#pragma once

#include "content/text/LocalizationSettings.h"

namespace content {

// The languages that the game offers.
struct LocalizationSettingsClean : LocalizationSettings {
  LocalizationSettingsClean() {
    supportedLanguages = {&LanguageInfo::English, &LanguageInfo::Turkish, &LanguageInfo::Italian,
                          &LanguageInfo::Serbian};
    hardCodedLocalizationResourcePath.clear();
  }

  static void Describe(base::Description<LocalizationSettingsClean>& type) {
    type.Name("LocalizationSettingsClean").Base<LocalizationSettings>();
  }
};

}  // namespace content
