#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/registry/SingletonDataAssetResources.h"
#include "ui/layout/UiDimensionOffsets.h"
#include "ui/layout/UiVector.h"

namespace ui {

// What the UI knows of a picture, from the file beside it ("star.png.json") or from its size alone. Places in a texture
// (uvs) have v upwards; a picture with slices has 16 of them, row by row from the top, others 4.
struct ImageData {
  UiSize originalSize;  // in pixels
  Offsets slices;       // the borders that keep their size when the picture is stretched
  bool excludeCenter = false;
  Offsets coreOffsets;  // what lies around the part that fills the control, such as a shadow
  UiSize clippedSize;   // the part of the texture that holds the picture, from its top left

  bool IsSlicedSprite() const;
  std::vector<UiVector2> SpriteUvs() const;
  std::vector<UiVector2> ClippedSpriteUvs() const;
};

// A picture inside a texture that it shares with others.
struct SpriteData : ImageData {
  std::string path;        // by which the UI asks for it
  UiVector2 spriteOffset;  // its top left corner in the texture, in pixels
};

struct AtlasData {
  std::string name;
  UiSize size;
  std::string texturePath;
  std::vector<SpriteData> spriteDatas;

  std::vector<UiVector2> UvsOf(const SpriteData& sprite) const;
  std::vector<UiVector2> ClippedUvsOf(const SpriteData& sprite) const;
};

// All atlases that the game has.
class AtlasSettings : public core::SingletonDataAssetResources<AtlasSettings> {
 public:
  struct Found {
    const SpriteData* sprite = nullptr;
    const AtlasData* atlas = nullptr;
    explicit operator bool() const { return sprite != nullptr; }
  };
  // In the preferred atlas if that has it, else in the first one that does.
  Found GetSpriteData(const std::string& relativePath, const std::string& imagePreferredAtlasName = "") const;

  // For developers.
  void RemoveAtlasData(const std::string& name);
  static bool SwitchUseAtlases();  // the new setting

  bool useAtlases = true;
  std::vector<AtlasData> atlasDatas;  // complete before the first look-up

 private:
  mutable std::unordered_map<std::string_view, std::vector<Found>> byPath;
};

void Describe(base::Description<ImageData>& type);
void Describe(base::Description<SpriteData>& type);
void Describe(base::Description<AtlasData>& type);
void Describe(base::Description<AtlasSettings>& type);

}  // namespace ui
