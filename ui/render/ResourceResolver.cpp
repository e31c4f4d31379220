/*
 * Finds texts, textures and image data by path. Texts and textures are sought in the cache under
 * the path as given, then under the shortened path in the platform's resources and at last in the
 * bundles. The cache holds one object for each path together with its type, so caching another
 * type under the same path replaces the first. Image data has a map of its own, which ClearCache
 * doesn't touch.
 */
#include "ui/render/ResourceResolver.h"

#include <algorithm>

#include "platform/render/Shader.h"
#include "platform/render/Texture.h"

namespace ui {
namespace {

// Where a text ends inside another, letter case aside; 0 where it doesn't occur.
size_t EndOfLast(std::string_view text, std::string_view part) {
  // Folds only the letters A to Z; other bytes must match exactly.
  const auto lower = [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; };
  const auto found = std::find_end(text.begin(), text.end(), part.begin(), part.end(),
                                   [&](char a, char b) { return lower(a) == lower(b); });
  // In "a/Resources/b" the part "/Resources/" is found at 1 and is 11 long, which gives 12, the
  // place of the "b".
  return found == text.end() ? 0 : size_t(found - text.begin()) + part.size();
}

}  // namespace

std::string ResourceResolver::GetShortPath(std::string_view path) {
  if (path.find("Resources") != path.npos) {
    size_t end = std::string_view("Resources/").size();  // of a path that begins with it
    // The match that ends furthest wins, whichever slashes it has. "Assets/Resources/ui/a.png"
    // gives 17, more than the 10 to start with, and leaves "ui/a.png".
    for (const std::string_view folder : {"\\Resources\\", "\\Resources/", "/Resources\\", "/Resources/"})
      end = std::max(end, EndOfLast(path, folder));
    path.remove_prefix(std::min(end, path.size()));
  }
  // Works on what the first cut left. The one added skips the slash after the name, and the
  // minimum covers a path that ends with the name.
  if (const size_t end = EndOfLast(path, "AssetBundles"); end > 0) path.remove_prefix(std::min(end + 1, path.size()));
  return std::string(path);
}

std::shared_ptr<const platform::Shader> ResourceResolver::GetShader(const std::string& path) const {
  return platform::Shader::Find(GetShortPath(path));
}

std::optional<std::string> ResourceResolver::ReadText(const std::string& path) {
  if (path.empty()) return std::nullopt;
  const std::string shortPath = GetShortPath(path);
  if (auto text = platform::Resources().FindText(shortPath)) return text;
  const auto bytes = content::QvResources::LoadBytes(shortPath);  // it may lie in a bundle
  if (!bytes) return std::nullopt;
  return std::string(reinterpret_cast<const char*>(bytes->data()), bytes->size());
}

std::optional<std::string> ResourceResolver::GetText(const std::string& path) {
  if (const auto cached = FindCached<std::string>(path)) return *cached;
  auto text = ReadText(path);
  // An empty text isn't cached, so the next call looks for it again.
  if (!text || text->empty()) return std::nullopt;
  CacheResource(path, std::make_shared<std::string>(*text));
  return text;
}

std::shared_ptr<ImageData> ResourceResolver::GetImageData(const std::string& path) {
  // Each caller gets an object of its own here, so a change to it reaches nobody else.
  if (path.empty()) return std::make_shared<ImageData>();
  auto& image = images[path];
  if (image) return image;
  // Stays in the map even if neither file nor texture is found, so the size of 100 by 100 holds
  // for later calls until somebody writes to the object.
  image = std::make_shared<ImageData>();
  if (const auto text = ReadText(path + ".json")) {
    core::JsonMapper::ToObject(*image, *text);
    return image;
  }
  const auto texture = Get<platform::Texture>(path);
  image->originalSize = texture ? UiSize{float(texture->Width()), float(texture->Height())} : UiSize{100, 100};
  return image;
}

std::optional<FoundPicture> ResourceResolver::FindPicture(const std::string& path, const std::string& preferredAtlas) {
  if (const auto found = AtlasSettings::I().GetSpriteData(path, preferredAtlas))
    return FoundPicture{std::make_shared<ImageData>(*found.sprite), found.atlas->texturePath,
                        found.atlas->UvsOf(*found.sprite), found.atlas->ClippedUvsOf(*found.sprite)};
  const auto texture = Get<platform::Texture>(path);
  // A texture can be destroyed while the cache still holds it; that counts as missing.
  if (!texture || texture->IsDestroyed()) return std::nullopt;
  const auto data = GetImageData(path);
  return FoundPicture{data, path, data->SpriteUvs(), data->ClippedSpriteUvs()};
}

}  // namespace ui
