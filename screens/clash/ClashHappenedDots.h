#pragma once

#include "base/Routine.h"
#include "ui/controls/Image.h"
#include "ui/lists/ListItem.h"
#include "ui/motion/AnimationAddon.h"

namespace screens {

struct ClashHappenedDotsData {
  static void Describe(base::Description<ClashHappenedDotsData>& type) { type.Name("ClashHappenedDotsData"); }

  ui::UiVector2 place;  // on the pitch, in design pixels
  ui::UiColor circleColor, outlineCircleColor;
};

// Marks a place on the pitch of the card clash where two players met. A ring around it tells that they fight.
class ClashHappenedDots : public ui::ListItem {
 public:
  static void Describe(base::Description<ClashHappenedDots>& type);

  base::Routine AnimateCircleFadeIn();
  void AnimateCircleFadeOut();

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  ui::AnimationAddon& Animations() const { return *GetComponent<ui::AnimationAddon>(); }

  std::shared_ptr<ui::Image> dot, outsideCircle;
};

}  // namespace screens
