#pragma once

#include "content/text/LocalizationSettings.h"
#include "content/text/ShippedLanguages.h"

namespace content {

// The languages that the game offers.
struct LocalizationSettingsClean : LocalizationSettings {
  LocalizationSettingsClean() {
    supportedLanguages.clear();
    for (const ShippedLanguage& language : ShippedLanguages) supportedLanguages.push_back(language.info);
    hardCodedLocalizationResourcePath.clear();
  }

  static void Describe(base::Description<LocalizationSettingsClean>& type) {
    type.Name("LocalizationSettingsClean").Base<LocalizationSettings>();
  }
};

}  // namespace content
