/*
 * Offers what was downloaded as bytes, texture or bundle, made when first asked for and then kept.
 */
#include "content/download/DownloadedItem.h"

#include "platform/Services.h"
#include "platform/render/Texture.h"
#include "platform/storage/AssetBundle.h"

namespace content {

// Takes off the last ending: "ui.bundle" gives "ui", "a.b.c" gives "a.b".
std::string DownloadedItem::Name() const { return name.empty() ? platform::Path(path).stem().string() : name; }

const std::vector<std::byte>* DownloadedItem::Data() {
  if (!cachedData && !path.empty()) cachedData = platform::ReadFile(path);
  return cachedData ? &*cachedData : nullptr;
}

std::shared_ptr<platform::Texture> DownloadedItem::LoadAsTexture() {
  if (!cachedTexture && Data()) cachedTexture = platform::Texture::Decode(*Data(), Name());
  return cachedTexture;
}

std::shared_ptr<platform::AssetBundle> DownloadedItem::LoadAsBundle() {
  if (cachedAssetBundle) return cachedAssetBundle;
  // Looks at the member instead of calling Data(), so that a bundle in a file is opened by its
  // path and not first read whole into memory.
  if (cachedData)
    cachedAssetBundle = std::make_shared<platform::AssetBundle>(*cachedData, platform::Readers());
  else if (!path.empty())
    cachedAssetBundle = std::make_shared<platform::AssetBundle>(platform::Path(path), platform::Readers());
  return cachedAssetBundle;
}

}  // namespace content
