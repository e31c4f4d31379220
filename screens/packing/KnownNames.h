#pragma once

#include <set>

#include "content/text/LocalizationFileParser.h"
#include "platform/storage/Assets.h"

namespace screens {

// What texts in skins may name: pictures, fonts, texts and their styles. What a text names is told by the end of its
// member's name, because screens have such members of their own.
class KnownNames {
 public:
  explicit KnownNames(const platform::Path& resources);

  // What is wrong with a value, or nothing.
  std::string Check(std::string_view member, const std::string& value) const;

 private:
  bool HasFile(const std::string& path) const;

  platform::AssetReaders readers;
  platform::ResourceFolder shipped;
  content::TextTable texts;
  std::set<std::string> styles;
  std::set<std::string> packedPictures;  // in atlases and in what the game downloads
};

}  // namespace screens
