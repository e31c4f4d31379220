/*
 * Turns the size of the display into the size the game draws at. The share set by SetResolution is
 * kept beside the display, and Resize derives width, height and density from both before it raises
 * Changed.
 */
#include "platform/input/Screen.h"

#include "base/Exception.h"
#include "base/Rounding.h"

namespace platform {

base::Rect ScreenState::SafeArea() const {
  const auto& insets = native.insets;
  // From display pixels to drawn ones: at a share of 0.5, a top inset of 100 becomes 50.
  const float x = float(width) / float(native.width);
  const float y = float(height) / float(native.height);
  return {float(insets.left) * x, float(insets.top) * y, float(native.width - insets.left - insets.right) * x,
          float(native.height - insets.top - insets.bottom) * y};
}

void ScreenState::SetResolution(int newWidth, int newHeight) {
  if (newWidth <= 0 || newHeight <= 0) throw base::ArgumentOutOfRangeException("resolution");
  resolution = {float(newWidth) / float(native.width), float(newHeight) / float(native.height)};
  Resize();
}

void ScreenState::SetDisplay(Display value) {
  if (value.width <= 0 || value.height <= 0 || value == native) return;
  native = value;
  Resize();
}

void ScreenState::Resize() {
  // Keeps a tiny share from giving a size of 0.
  width = std::max(1, base::ToNearestEven(float(native.width) * resolution.x));
  height = std::max(1, base::ToNearestEven(float(native.height) * resolution.y));
  dotsPerInch = native.dotsPerInch * resolution.x;
  Changed();
}

}  // namespace platform
