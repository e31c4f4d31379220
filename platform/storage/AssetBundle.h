#pragma once

#include "platform/packing/Zip.h"
#include "platform/storage/Assets.h"

namespace platform {

// Assets that come in one file, a zip archive. Throws when the file can't be read or isn't one.
class AssetBundle : public Assets {
 public:
  AssetBundle(const Path& file, const AssetReaders& readers);
  AssetBundle(std::vector<std::byte> content, const AssetReaders& readers);

 private:
  void AddFiles();
  std::vector<std::byte> ReadFileNamed(const std::string& name) const override;

  ZipArchive archive;
};

}  // namespace platform
