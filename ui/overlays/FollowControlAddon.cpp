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
  Control()->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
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
  ClearReferenceControl();
  referenceControl = Weak(&reference);
  alignment = newAlignment;
  const UiSize size = reference.Size();
  horizontalOffset = size.width == 0 ? 1 : newHorizontalOffset / size.width;
  verticalOffset = size.height == 0 ? 1 : newVerticalOffset / size.height;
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
  if (!reference || reference->IsDestroyed() || !reference->Parent() || !Control()) return;
  const UiSize size = reference->Size(), own = Control()->Size();
  const float column = float(AlignmentUtil::ToHorizontal(alignment)) * 0.5f;  // 0, a half or 1
  const float row = float(AlignmentUtil::ToVertical(alignment)) * 0.5f;
  const bool isCentered = alignment == Alignment::MiddleCenter;

  UiVector2 point = reference->Position() + UiVector2{horizontalOffset * size.width, verticalOffset * size.height} +
                    UiVector2{column * size.width, row * size.height};
  if (!isCentered) point = point - UiVector2{(1 - column) * own.width, (1 - row) * own.height};

  const UiVector2 global = ToUiVector2(reference->Parent()->Transform().ToWorldSpace(ToUiVector3(point)));
  if (isCentered) return Control()->CenterAtGlobalPosition(global);
  Control()->GlobalMoveTo(global.x, global.y);
}

}  // namespace ui
