#pragma once

#include "ui/layout/Alignment.h"
#include "ui/tree/Component.h"

namespace ui {

// Keeps its control beside another one, wherever that goes and however it grows. Meanwhile the layout of the parent
// leaves the control out.
//
//   marker->AddComponentOnce<FollowControlAddon>()->SetReferenceControl(*player, Alignment::TopCenter, 0, -10);
class FollowControlAddon : public Addon {
 public:
  static void Describe(base::Description<FollowControlAddon>& type);

  // The offsets are in pixels now, and grow with the reference. The alignment says at which of its corners, sides or
  // its centre the control stands; all but the centre are outside.
  void SetReferenceControl(ui::Control& reference, Alignment alignment, float horizontalOffset = 0,
                           float verticalOffset = 0);
  void ClearReferenceControl();

  void SchedulePositionRecalculate();  // when the running layout is done
  void RecalculatePosition();

 protected:
  void OnAttached() override;
  void OnDestroy() override;

 private:
  std::weak_ptr<ui::Control> referenceControl;
  Alignment alignment = Alignment::TopLeft;
  float verticalOffset = 0, horizontalOffset = 0;  // as parts of the reference's size
  ParentLayoutOverrideType originalLayoutOverride = ParentLayoutOverrideType::DoNotOverride;
};

}  // namespace ui
