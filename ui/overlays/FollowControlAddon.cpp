#include "ui/overlays/FollowControlAddon.h"

#include "ui/tree/Control.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {

void FollowControlAddon::Describe(base::Description<FollowControlAddon>& type) {
  type.Name("FollowControlAddon").Base<Addon>();
}

void FollowControlAddon::OnAttached() {
  Addon::OnAttached();
  originalLayoutOverride = Control()->OverrideParentLayout();
  Control()->SizeChanged += {this, &FollowControlAddon::SchedulePositionRecalculate};
}

void FollowControlAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  RecalculatePosition();
}

void FollowControlAddon::OnDestroy() {
  ClearReferenceControl();
  if (Control()) {
    Control()->SizeChanged -= {this, &FollowControlAddon::SchedulePositionRecalculate};
    if (!Control()->IsDestroyed()) Control()->SetOverrideParentLayout(originalLayoutOverride);
  }
  Addon::OnDestroy();
}

void FollowControlAddon::SetReferenceControl(ui::Control& reference, Alignment newAlignment, float newHorizontalOffset,
                                             float newVerticalOffset) {
  alignment = newAlignment;
  const UiSize size = reference.Size();
  horizontalOffset = size.width == 0 ? 1 : newHorizontalOffset / size.width;
  verticalOffset = size.height == 0 ? 1 : newVerticalOffset / size.height;
  Control()->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  SetReferenceControl(reference, {this, &FollowControlAddon::StandBeside});
}

void FollowControlAddon::SetReferenceControl(ui::Control& reference,
                                             base::Callback<void(const ui::Control&)> newPlace) {
  ClearReferenceControl();
  referenceControl = Weak(&reference);
  place = std::move(newPlace);
  reference.SizeChanged += {this, &FollowControlAddon::SchedulePositionRecalculate};
  reference.PositionChanged() += {this, &FollowControlAddon::SchedulePositionRecalculate};
  RecalculatePosition();
}

void FollowControlAddon::ClearReferenceControl() {
  if (const auto reference = referenceControl.lock()) {
    reference->SizeChanged -= {this, &FollowControlAddon::SchedulePositionRecalculate};
    reference->PositionChanged() -= {this, &FollowControlAddon::SchedulePositionRecalculate};
  }
  referenceControl.reset();
}

void FollowControlAddon::SchedulePositionRecalculate() {
  LayoutingManager::CallOnceOnLayoutingDone({this, &FollowControlAddon::RecalculatePosition});
}

void FollowControlAddon::RecalculatePosition() {
  const auto reference = referenceControl.lock();
  const bool isThere = reference && reference->IsAttached() && Control() && Control()->IsAttached();
  if (isThere) place(*reference);
}

void FollowControlAddon::StandBeside(const ui::Control& reference) {
  const ui::Control& parent = *Control()->Parent();
  const UiBounds target = parent.BoundsOf(reference), own = parent.BoundsOf(*Control());
  const float column = float(AlignmentUtil::ToHorizontal(alignment)) * 0.5f;  // 0, a half or 1
  const float row = float(AlignmentUtil::ToVertical(alignment)) * 0.5f;
  const float x = target.x + (column + horizontalOffset) * target.width - (1 - column) * own.width;
  const float y = target.y + (row + verticalOffset) * target.height - (1 - row) * own.height;
  Control()->MoveBy(x - own.x, y - own.y);
}

}  // namespace ui
