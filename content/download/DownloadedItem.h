#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "content/download/Url.h"

namespace platform {
class AssetBundle;
class Texture;
}  // namespace platform

namespace content {

// What a download brought: a file, or bytes in memory where it is not kept. For the main thread.
class DownloadedItem {
 public:
  explicit DownloadedItem(Url url) : url(std::move(url)) {}

  Url url;
  std::string path;  // of the file; empty where there is none
  int64_t size = 0;  // as it came, so packed where it was packed

  std::string Name() const;  // that of the file, without its ending, unless it was set
  void SetName(std::string value) { name = std::move(value); }

  // The whole content, read from the file when it is first asked for. None where there is neither.
  const std::vector<std::byte>* Data();
  void SetData(std::vector<std::byte> value) { cachedData = std::move(value); }

  // None where the content is no picture, or no bundle was downloaded.
  std::shared_ptr<platform::Texture> LoadAsTexture();
  std::shared_ptr<platform::AssetBundle> LoadAsBundle();

 private:
  std::string name;
  std::optional<std::vector<std::byte>> cachedData;
  std::shared_ptr<platform::Texture> cachedTexture;
  std::shared_ptr<platform::AssetBundle> cachedAssetBundle;
};

}  // namespace content
