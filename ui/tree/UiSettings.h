#pragma once

#include <memory>
#include <string>

#include "ui/layout/UiVector.h"

namespace ui {

// How the top layers of an application follow the screen.
enum class AppScaleStrategy : int32_t { DoNotScale, ScaleWhenBelowMinimumAspectRatio, AlwaysScale };

// The screen, the size that the screens were drawn for, and what follows from both. Screens are drawn for one height:
// a scaled pixel grows with the screen's height, whatever the widths.
class UiSettings {
 public:
  // How the UI's camera clears what was drawn before.
  enum class CameraFlags : int32_t { NotSet = 0, Skybox = 1, Color = 2, SolidColor = 2, Depth = 3, Nothing = 4 };

  static constexpr const char* MainShader = "Shaders/GUIMain.shader";

  // Start-up installs it before the first application. None installs the defaults.
  static void Init(std::shared_ptr<UiSettings> instance);
  static UiSettings& Instance();
  static std::shared_ptr<UiSettings> Shared();

  UiSize Size() const { return size; }
  void SetSize(UiSize value);
  UiSize OriginalSize() const { return originalSize; }
  void SetOriginalSize(UiSize value);
  float DotsPerInch() const { return dotsPerInch; }
  void SetDotsPerInch(float value);
  bool UseFixedSpToPx() const { return useFixedSpToPx; }
  void SetUseFixedSpToPx(bool value);  // a scaled pixel is a pixel

  float CurrentToOriginalSizeRatio() const { return currentToOriginalSizeRatio; }
  float OriginalToCurrentSizeRatio() const { return originalToCurrentSizeRatio; }
  float PixelsToMillimeterRatio() const { return 1 / MillimeterToPixelRatio(); }
  float MillimeterToPixelRatio() const { return dotsPerInch / 25.4f; }

  float ConvertScaledPixelsToPixels(float sp) const { return sp * currentToOriginalSizeRatio; }
  float ConvertPixelsToScaledPixels(float px) const { return px * originalToCurrentSizeRatio; }
  float ConvertMillimetersToPixels(float mm) const { return mm * MillimeterToPixelRatio(); }
  float ConvertPixelsToMillimeters(float px) const { return px * PixelsToMillimeterRatio(); }

  bool isPerspectiveCam = false;
  CameraFlags cameraFlag = CameraFlags::NotSet;
  std::string defaultShader = MainShader;  // of visual controls that name none
  AppScaleStrategy scaleStrategy = AppScaleStrategy::DoNotScale;

 private:
  void RecalculateRatios();

  float dotsPerInch = 96;
  UiSize size = {1280, 800};
  UiSize originalSize = {1280, 800};
  float currentToOriginalSizeRatio = 1;
  float originalToCurrentSizeRatio = 1;
  bool useFixedSpToPx = false;
};

}  // namespace ui
