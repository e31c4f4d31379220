#pragma once

#include "base/Event.h"
#include "base/math/Rect.h"

namespace platform {

// The screen in pixels, with the origin at its top left and y growing downward.
class ScreenState {
 public:
  int Width() const { return width; }
  int Height() const { return height; }
  float DotsPerInch() const { return dotsPerInch; }

  // What no notch or rounded corner covers.
  base::Rect SafeArea() const;

  // Draws with fewer pixels than the display has; the picture is stretched to fill it. The ratio stays when the
  // display changes its size.
  void SetResolution(int width, int height);
  int NativeWidth() const { return native.width; }
  int NativeHeight() const { return native.height; }

  // Asks for a window of this size in pixels. A phone's display stays as it is.
  void ResizeWindow(int newWidth, int newHeight) const { WindowResizing(newWidth, newHeight); }

  base::Event<> Changed;

  // For hosts. Insets and sizes are in pixels of the display; a size of 0, as of a minimised window, changes nothing.
  struct Insets {
    int left = 0, top = 0, right = 0, bottom = 0;
    friend bool operator==(Insets, Insets) = default;
  };
  struct Display {
    int width = 1080, height = 1920;
    float dotsPerInch = 160;
    Insets insets = {};
    friend bool operator==(Display, Display) = default;
  };
  void SetDisplay(Display value);
  base::Event<int, int> WindowResizing;

 private:
  void Resize();

  Display native;
  int width = native.width;
  int height = native.height;
  float dotsPerInch = native.dotsPerInch;
  base::Vector2 resolution = {1, 1};  // as a share of the display's
};

ScreenState& Screen();  // of the running game

}  // namespace platform
