#pragma once

#include "ui/layout/UiDimensionOffsets.h"
#include "ui/tree/Component.h"

namespace ui {

// Lets a layer of the application believe that the screen has the shape it was designed for: it is laid out higher or
// lower than the screen, and scaled to cover it exactly.
class ScaleAddon : public Addon {
 public:
  static void Describe(base::Description<ScaleAddon>& type);

  float MinimumAspectRatio = 1.6f;  // the design's width for each unit of height
  bool ScaleAlways = false;         // also on wider screens

  virtual void UpdateScale();

  // For developers, of the current application's layers. The new value; false where there is nothing to switch.
  static bool ToggleScaleAlways();

 protected:
  void OnConstructed();
  void OnEntityInitialized() override;
};

// Pads its control by what notches, rounded corners and system bars take of the screen.
class SafeAreaAddon : public Addon {
 public:
  static void Describe(base::Description<SafeAreaAddon>& type);

  // 1 keeps clear of all of it, 0 leaves the side as it is.
  float TopOffsetMultiplier() const { return multipliers.top; }
  void SetTopOffsetMultiplier(float value) { Set(multipliers.top, value); }
  float RightOffsetMultiplier() const { return multipliers.right; }
  void SetRightOffsetMultiplier(float value) { Set(multipliers.right, value); }
  float BottomOffsetMultiplier() const { return multipliers.bottom; }
  void SetBottomOffsetMultiplier(float value) { Set(multipliers.bottom, value); }
  float LeftOffsetMultiplier() const { return multipliers.left; }
  void SetLeftOffsetMultiplier(float value) { Set(multipliers.left, value); }

  void UpdateAll();
  Offsets GetCurrentOffsetValues() const;  // in the pixels of its control

 protected:
  void OnEntityInitialized() override;
  void OnDestroy() override;

 private:
  void Set(float& multiplier, float value);

  Offsets multipliers{1};
};

}  // namespace ui
