#include "ui/render/ImageData.h"

#include "base/math/Scalar.h"
#include "ui/render/ZandelInfrastructure.h"

namespace ui {
namespace {

// A grid of points, row by row from the top.
template <size_t Count>
std::vector<UiVector2> Grid(const std::array<float, Count>& columns, const std::array<float, Count>& rows) {
  std::vector<UiVector2> points;
  for (const float v : rows)
    for (const float u : columns) points.push_back({u, v});
  return points;
}

// Of a picture whose top left corner lies at that place of a texture.
std::vector<UiVector2> UvsIn(const ImageData& image, UiVector2 at, UiSize texture) {
  const auto [top, right, bottom, left] = image.slices;
  const auto [width, height] = image.originalSize;
  const auto u = [&](float x) { return (at.x + x) / texture.width; };
  const auto v = [&](float y) { return 1 - (at.y + y) / texture.height; };
  if (!image.IsSlicedSprite()) return Grid<2>({u(0), u(width)}, {v(0), v(height)});
  return Grid<4>({u(0), u(left), u(width - right), u(width)}, {v(0), v(top), v(height - bottom), v(height)});
}

}  // namespace

bool ImageData::IsSlicedSprite() const { return !Approximately(slices, Offsets()); }

std::vector<UiVector2> ImageData::SpriteUvs() const {
  return IsSlicedSprite() ? UvsIn(*this, {}, originalSize) : Grid<2>({0, 1}, {1, 0});
}

std::vector<UiVector2> ImageData::ClippedSpriteUvs() const {
  return UvsIn({.originalSize = clippedSize}, {}, originalSize);
}

std::vector<UiVector2> AtlasData::UvsOf(const SpriteData& sprite) const {
  return UvsIn(sprite, sprite.spriteOffset, size);
}

std::vector<UiVector2> AtlasData::ClippedUvsOf(const SpriteData& sprite) const {
  return UvsIn({.originalSize = sprite.clippedSize}, sprite.spriteOffset, size);
}

AtlasSettings::Found AtlasSettings::GetSpriteData(const std::string& relativePath,
                                                  const std::string& imagePreferredAtlasName) const {
  if (!useAtlases || atlasDatas.empty()) return {};
  if (byPath.empty())
    for (const AtlasData& atlas : atlasDatas)
      for (const SpriteData& sprite : atlas.spriteDatas) byPath[sprite.path].push_back({&sprite, &atlas});
  const auto found = byPath.find(relativePath);
  if (found == byPath.end()) return {};
  for (const Found& each : found->second)
    if (each.atlas->name == imagePreferredAtlasName) return each;
  return found->second.front();
}

void AtlasSettings::RemoveAtlasData(const std::string& name) {
  const auto atlas =
      std::find_if(atlasDatas.begin(), atlasDatas.end(), [&](const auto& each) { return each.name == name; });
  if (atlas == atlasDatas.end()) return;
  byPath.clear();
  atlasDatas.erase(atlas);
}

bool AtlasSettings::SwitchUseAtlases() {
  I().useAtlases = !I().useAtlases;
  if (auto* renderer = ZandelInfrastructure::Current()) renderer->RedrawFromScratch();
  return I().useAtlases;
}

void Describe(base::Description<ImageData>& type) {
  type.Name("ImageData").Field<&ImageData::originalSize>("OriginalSize").Field<&ImageData::slices>("Slices");
  type.Field<&ImageData::excludeCenter>("ExcludeCenter").Field<&ImageData::coreOffsets>("CoreOffsets");
  type.Field<&ImageData::clippedSize>("ClippedSize");
}

void Describe(base::Description<SpriteData>& type) {
  type.Name("SpriteData").Base<ImageData>();
  type.Field<&SpriteData::path>("Path").Field<&SpriteData::spriteOffset>("SpriteOffset");
}

void Describe(base::Description<AtlasData>& type) {
  type.Name("AtlasData").Field<&AtlasData::name>("Name").Field<&AtlasData::size>("Size");
  type.Field<&AtlasData::texturePath>("TexturePath").Field<&AtlasData::spriteDatas>("SpriteDatas");
}

void Describe(base::Description<AtlasSettings>& type) {
  type.Name("AtlasSettings").Field<&AtlasSettings::useAtlases>("UseAtlases");
  type.Field<&AtlasSettings::atlasDatas>("AtlasDatas");
}

}  // namespace ui
