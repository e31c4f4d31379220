#pragma once

#include "ui/layout/Alignment.h"
#include "ui/tree/Component.h"

namespace ui {

// Keeps its control with another one, to which it belongs, wherever that goes and however it grows: in a window of
// another size, too.
//
//   marker->AddComponentOnce<FollowControlAddon>()->SetReferenceControl(*player, Alignment::TopCenter, 0, -10);
class FollowControlAddon : public Addon {
 public:
  static void Describe(base::Description<FollowControlAddon>& type);

  // The offsets are in pixels now, and grow with the reference. The alignment says at which of its corners, sides or
  // its centre the control stands; all but the centre are outside. The layout of the parent leaves the control out.
  void SetReferenceControl(ui::Control& reference, Alignment alignment, float horizontalOffset = 0,
                           float verticalOffset = 0);
  // For whoever knows better where it belongs: `place` runs after each layout in which one of the two moved or grew.
  void SetReferenceControl(ui::Control& reference, base::Callback<void(const ui::Control&)> place);
  void ClearReferenceControl();

  void SchedulePositionRecalculate();  // when the running layout is done
  void RecalculatePosition();

 protected:
  void OnAttached() override;
  void OnEntityInitialized() override;
  void OnDestroy() override;

 private:
  void StandBeside(const ui::Control& reference);

  std::weak_ptr<ui::Control> referenceControl;
  base::Callback<void(const ui::Control&)> place;
  Alignment alignment = Alignment::TopLeft;
  float verticalOffset = 0, horizontalOffset = 0;  // as parts of the reference's size
  ParentLayoutOverrideType originalLayoutOverride = ParentLayoutOverrideType::DoNotOverride;
};

}  // namespace ui
