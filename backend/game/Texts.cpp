/*
 * Loads the server's table of texts for a language from the shipped folder, reading the file anew
 * on each call.
 */
#include "backend/game/Texts.h"

#include <algorithm>

#include "content/text/ShippedLanguages.h"
#include "platform/storage/File.h"
#include "platform/storage/Folders.h"

namespace backend {

content::TextTable TextsFor(const std::string& languageCode) {
  const auto* const known = std::ranges::find_if(content::ShippedLanguages, [&](const auto& language) {
    // Regions are ignored: "pt-BR" finds the first language that begins with "pt". Without a match
    // the first one in the list is used.
    return language.info->code.substr(0, 2) == languageCode.substr(0, 2);
  });
  const auto& language = known == std::end(content::ShippedLanguages) ? content::ShippedLanguages[0] : *known;
  return content::ParseLocalizationFile(
      platform::ReadFile(platform::ShippedFolder() / "Server/tellmar/texts" / language.textFile));
}

}  // namespace backend
