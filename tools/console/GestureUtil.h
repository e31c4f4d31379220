#pragma once

#include <vector>

#include "base/math/Vector.h"

namespace tools {

// Notices circles drawn on the screen, one after the other without lifting the finger or the mouse button.
class GestureUtil {
 public:
  explicit GestureUtil(int32_t numberOfCirclesToShow) : numberOfCirclesToShow(numberOfCirclesToShow) {}

  // To be asked once in each frame: true when enough circles have just been completed.
  bool IsCircleGestureDone();

 private:
  void ReadPointer();
  void Offer(base::Vector2 point);
  void GiveUp();

  std::vector<base::Vector2> stroke;
  int32_t circles = 0;
  const int32_t numberOfCirclesToShow;
};

}  // namespace tools
