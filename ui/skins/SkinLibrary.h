#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/packing/Zip.h"
#include "ui/skins/SkinProgram.h"

namespace ui {

// The skins of the game's classes, out of the one file into which the build packs them. Each file in it is named after
// its class. Whoever makes it registers all classes before, and keeps it as long as there are controls:
//
//   const SkinLibrary skins(platform::Resources().LoadBytes(SkinLibrary::FileName));
//
// A skin is compiled when the first control of its class is made, or by whoever has time before.
class SkinLibrary {
 public:
  static constexpr std::string_view FileName = "Skins.zip";

  explicit SkinLibrary(std::vector<std::byte> packed);  // throws for a file whose class is unknown
  ~SkinLibrary();
  SkinLibrary(const SkinLibrary&) = delete;
  SkinLibrary& operator=(const SkinLibrary&) = delete;

  bool CompileNext();  // one that nobody may have used yet; false when there is none left

  // For those who work on skins: all skin files below a folder, and the class that one is for. Throws a SkinException
  // when there is none.
  static std::vector<platform::Path> FilesIn(const platform::Path& folder);
  static const base::Type& ClassOf(const std::string& file);

 private:
  platform::ZipArchive archive;
  std::vector<const base::Type*> classes;
  std::vector<std::shared_ptr<const IControlSkin>> skins;
  size_t compiled = 0;
};

}  // namespace ui
