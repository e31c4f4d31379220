#pragma once

#include "base/Routine.h"
#include "ui/controls/ProgressImage.h"

namespace screens {

// A ring around a ball: an arc for each side's share of the chances.
//
//   ring->SetRingColors(isUserHome);
//   ring->OffsetCirclePortions(0.6f, 0.4f);
class ChancesCircleControl : public ui::Control {
 public:
  static void Describe(base::Description<ChancesCircleControl>& type);

  void SetRingColors(bool isUserHome);
  void OffsetCirclePortions(float leftChancesPortion, float rightChancesPortion);  // pulls the arcs apart, too
  void SetProgressImageSize(ui::ScaledPixels width, ui::ScaledPixels height);

  base::Routine ScaleAnimation(float from, float to);  // in scaled pixels
  base::Routine FadeAnimation(float from, float to);

 private:
  std::shared_ptr<ui::ProgressImage> progressImageBlue, progressImageRed;
};

}  // namespace screens
