#pragma once

#include "tools/blends/VisualVerification.h"

namespace football {

// The time line as a bar in a developers' panel: a part for each clip, and yellow where one gives way to the next.
// The left button chooses the time or moves a marker, the right one sets where the chain begins again.
class TimeLineBar {
 public:
  void Draw(VisualVerification& verification, float width);

 private:
  static constexpr int Nothing = -1, Time = -2;
  int dragged = Nothing;  // or a marker
};

}  // namespace football
