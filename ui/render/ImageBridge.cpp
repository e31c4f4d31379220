#include "ui/render/ImageBridge.h"

#include "platform/render/Texture.h"
#include "ui/controls/ProgressImage.h"
#include "ui/render/ZandelInfrastructure.h"
#include "ui/tree/Application.h"

namespace ui {

const Image& ImageBridge::TheImage() const { return static_cast<const Image&>(*Control()); }

void ImageBridge::Refresh() {
  const bool isNew = HasNewLook();
  if (isNew && !FindPicture()) {
    look = {};  // asks again in the next refresh
    return ClearWidget();
  }
  ImageBaseWidget& widget = ChooseWidget();
  if (isNew || !widget.Material()) RefreshMaterial(widget);
  RefreshWidget(widget);
  ZandelWidgetControlBridge::Refresh();
}

// Most refreshes are for a place or a colour, and needn't look anything up.
bool ImageBridge::HasNewLook() {
  const Image& image = TheImage();
  const bool isSame = look.source == image.Source() && look.atlas == image.PreferredAtlasName() &&
                      look.shader == image.Shader() && look.clipId == image.ClipId() &&
                      look.clips == image.HasClipping() && look.hasBorderRadius == (image.BorderRadius() > 0) &&
                      look.hasGrayscale == (image.Grayscale() > 0) && imageData;
  if (isSame) return false;
  look = {.source = image.Source(),
          .atlas = image.PreferredAtlasName(),
          .shader = image.Shader(),
          .clipId = image.ClipId(),
          .clips = image.HasClipping(),
          .hasBorderRadius = image.BorderRadius() > 0,
          .hasGrayscale = image.Grayscale() > 0};
  return true;
}

bool ImageBridge::FindPicture() {
  auto& resources = infrastructure.ResourceResolver();
  if (const auto found = AtlasSettings::I().GetSpriteData(look.source, look.atlas)) {
    imageData = std::make_shared<ImageData>(*found.sprite);
    texturePath = found.atlas->texturePath;
    uvs = found.atlas->UvsOf(*found.sprite);
    clippedUvs = found.atlas->ClippedUvsOf(*found.sprite);
    return true;
  }
  const auto texture = resources.Get<platform::Texture>(look.source);
  if (!texture || texture->IsDestroyed()) {
    if (PictureDownloads::IsExternalSource(look.source)) infrastructure.Downloads().Request(look.source, *Control());
    return false;
  }
  imageData = resources.GetImageData(look.source);
  texturePath = look.source;
  uvs = imageData->SpriteUvs();
  clippedUvs = imageData->ClippedSpriteUvs();
  return true;
}

ImageBaseWidget& ImageBridge::ChooseWidget() {
  const auto* progress = dynamic_cast<const ProgressImage*>(Control());
  if (progress && progress->IsRadial()) return GetOrCreateWidget<RadialSpriteWidget>();
  if (!imageData->IsSlicedSprite()) return GetOrCreateWidget<SpriteWidget>();
  auto& widget = GetOrCreateWidget<SlicedSpriteWidget>();
  const ExcludeCenter exclude = TheImage().ExcludeCenter();
  widget.SetSlices(imageData->slices);
  widget.SetExcludeCenter(exclude == ExcludeCenter::UseDefault ? imageData->excludeCenter
                                                               : exclude == ExcludeCenter::Yes);
  return widget;
}

void ImageBridge::RefreshMaterial(ImageBaseWidget& widget) {
  std::vector<std::string_view> keywords;
  UiGeometryType channels = UiGeometryType::Default;
  if (look.hasBorderRadius) {
    keywords.push_back("USE_BORDER_RADIUS");
    channels = channels | UiGeometryType::UV2 | UiGeometryType::UV3;
  }
  if (look.hasGrayscale) {
    keywords.push_back("USE_GRAYSCALE");
    channels = channels | UiGeometryType::UV4;
  }
  ChangeMaterial(widget, Materials().Get(texturePath, look.shader, look.clipId, StencilOp(), keywords));
  widget.SetGeometryToUse(channels);
  if (look.clips)
    InitCloseClippingWidget(
        Materials().Get(texturePath, "Shaders/ImageClipping.shader", look.clipId + 1, StencilOp::Decrement));
  else
    ClearClippingWidget();
}

void ImageBridge::RefreshWidget(ImageBaseWidget& widget) {
  const Image& image = TheImage();
  const auto* progress = dynamic_cast<const ProgressImage*>(Control());
  const bool isClipped = image.UseClippedSize();
  widget.SetSize(image.Size());
  widget.SetBorderRadius(image.App()->Settings()->ConvertScaledPixelsToPixels(image.BorderRadius()));
  widget.SetGrayscale(image.Grayscale());
  widget.SetCustomUvs(isClipped ? clippedUvs : uvs);
  widget.SetFitting({.originalImageSize = imageData->originalSize,
                     .coreOffsets = imageData->coreOffsets,
                     .clippedSize = isClipped ? imageData->clippedSize : UiSize(),
                     .mode = image.FittingMode(),
                     .alignment = image.ImageAlignment(),
                     .flipDirection = image.FlipDirection(),
                     .progress = progress ? progress->Progress() : 1});
  widget.UpdateImageFitting();
}

}  // namespace ui
