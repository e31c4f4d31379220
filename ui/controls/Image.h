#pragma once

#include <algorithm>

#include "ui/controls/DataControl.h"
#include "ui/controls/VisualControl.h"

namespace ui {

enum class ImageFittingMode : int32_t { Stretch, KeepImageSize, AspectFill, AspectFit };
enum class ExcludeCenter : int32_t { UseDefault, Yes, No };  // of a picture with slices

constexpr auto EnumNames(ImageFittingMode) {
  return std::to_array<base::EnumName<ImageFittingMode>>({{ImageFittingMode::Stretch, "Stretch"},
                                                          {ImageFittingMode::KeepImageSize, "KeepImageSize"},
                                                          {ImageFittingMode::AspectFill, "AspectFill"},
                                                          {ImageFittingMode::AspectFit, "AspectFit"}});
}
constexpr auto EnumNames(ExcludeCenter) {
  return std::to_array<base::EnumName<ExcludeCenter>>(
      {{ExcludeCenter::UseDefault, "UseDefault"}, {ExcludeCenter::Yes, "Yes"}, {ExcludeCenter::No, "No"}});
}

// A picture, whose source is its data. A new one is a white rectangle, tinted by its colour.
class Image : public VisualControl, public IDataControl {
 public:
  static constexpr const char* WhitePicture = "PirrelUi/Images/White1x1.png";

  static void Describe(base::Description<Image>& type);

  const std::string& Source() const { return source; }  // a path, or an address that begins with "http"
  void SetSource(std::string value) { Change(source, std::move(value)); }
  base::Value Data() const override { return source; }
  void SetData(base::Value value) override { SetSource(value ? value.As<std::string>() : ""); }
  const std::string& PreferredAtlasName() const { return preferredAtlasName; }  // where several atlases have it
  void SetPreferredAtlasName(std::string value) { Change(preferredAtlasName, std::move(value)); }
  ui::FlipDirection FlipDirection() const { return flipDirection; }
  void SetFlipDirection(ui::FlipDirection value) { Change(flipDirection, value); }
  Alignment ImageAlignment() const { return imageAlignment; }  // where it lies when it doesn't fill the control
  void SetImageAlignment(Alignment value) { Change(imageAlignment, value); }
  ImageFittingMode FittingMode() const { return fittingMode; }
  void SetFittingMode(ImageFittingMode value) { Change(fittingMode, value); }
  bool UseClippedSize() const { return useClippedSize; }  // shows only the part of the texture that holds the picture
  void SetUseClippedSize(bool value) { Change(useClippedSize, value); }
  float BorderRadius() const { return borderRadius; }  // of its corners, in scaled pixels
  void SetBorderRadius(float value) { Change(borderRadius, std::max(value, 0.0f)); }
  ui::ExcludeCenter ExcludeCenter() const { return excludeCenter; }
  void SetExcludeCenter(ui::ExcludeCenter value) { Change(excludeCenter, value); }
  float Grayscale() const { return grayscale; }  // 1 takes all colour from it
  void SetGrayscale(float value) { Change(grayscale, std::max(value, 0.0f)); }

  bool ShouldRender() const override { return !source.empty() && VisualControl::ShouldRender(); }

 private:
  std::string source = WhitePicture;
  std::string preferredAtlasName;
  ui::FlipDirection flipDirection = ui::FlipDirection::None;
  Alignment imageAlignment = Alignment::MiddleCenter;
  ImageFittingMode fittingMode = ImageFittingMode::Stretch;
  ui::ExcludeCenter excludeCenter = ui::ExcludeCenter::UseDefault;
  bool useClippedSize = false;
  float borderRadius = 0;
  float grayscale = 0;
};

}  // namespace ui
