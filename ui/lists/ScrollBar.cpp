#include "ui/lists/ScrollBar.h"

#include "base/math/Scalar.h"
#include "ui/input/DragNegotiators.h"
#include "ui/input/DragUtil.h"
#include "ui/skins/ClassParts.h"

namespace ui {
namespace {

constexpr float ButtonStep = 0.2f;

}  // namespace

void ScrollBar::Describe(base::Description<ScrollBar>& type) {
  type.Name("ScrollBar").Base<Group>();
  PartsBy<&ScrollBar::CreateParts>(type);
  type.Property<&ScrollBar::Progress, &ScrollBar::SetProgress>("Progress");
  DescribeBackground(type);
}

void ScrollBar::CreateParts() {
  background = AddPart<Image>(*this, "Background");
  background->SetSource("PirrelUi/Images/White1x1.png");
  background->SetColor(UiColor::FromBytes(190, 190, 190));  // the handle is white
  background->SetOverrideParentLayout(ParentLayoutOverrideType::Alignment);
  decreaseButton = AddPart<Button>(*this, "DecreaseButton");
  decreaseButton->SetFocusable(false);
  handleBackground = AddPart<Group>(*this, "HandleBackground");
  handleBackground->SetLayout(Layouts::NoLayout);
  dragHandleButton = AddPart<Button>(*this, *handleBackground, "DragHandleButton");
  dragHandleButton->SetFocusable(false);
  increaseButton = AddPart<Button>(*this, "IncreaseButton");
  increaseButton->SetFocusable(false);
}

void ScrollBar::OnConstructed(ui::Orientation along) {
  Group::OnConstructed();
  orientation = along;
  dragHandleButton->AddComponent<DragNegotiator>()->Direction = DirectionUtil::ToDirection(along);
  dragHandleButton->Subscribe(DragEvents::Drag, {this, &ScrollBar::OnDrag});
  dragHandleButton->SizeChanged += {this, &ScrollBar::RefreshProgressHandlePosition};
  handleBackground->SizeChanged += {this, &ScrollBar::RefreshProgressHandlePosition};
  handleBackground->Click() += {this, &ScrollBar::OnHandleBackgroundClicked};
  increaseButton->Click() += [this] { SetProgress(progress + ButtonStep); };
  decreaseButton->Click() += [this] { SetProgress(progress - ButtonStep); };
}

void ScrollBar::ChangeProgress(float value, bool shouldRefreshHandle, bool shouldDispatchEvent) {
  value = value > 0 ? std::min(value, 1.0f) : 0;  // also for what is no number
  if (base::Approximately(progress, value)) return;
  progress = value;
  if (shouldRefreshHandle) RefreshProgressHandlePosition();
  if (shouldDispatchEvent) OnProgressChanged();
}

void ScrollBar::RefreshProgressHandlePosition() {
  dragHandleButton->MoveTo(DragUtil::CalculateInsidePositionFromProgress(*dragHandleButton, progress, orientation));
}

void ScrollBar::OnDrag(EventArgument& argument) {
  const UiVector2 way = DragEvents::Drag.GetContext(argument).delta;
  DragUtil::HandleDragInsideParent(*dragHandleButton, DragUtil::ToParentSpace(*dragHandleButton, way));
  ChangeProgress(DragUtil::CalculateProgressFromInsidePosition(*dragHandleButton, orientation), false, true);
}

// The middle of the handle goes where the pointer is.
void ScrollBar::OnHandleBackgroundClicked(EventArgument& argument) {
  const UiVector2 handle = ToUiVector2(dragHandleButton->Size());
  const UiVector2 pointer = MouseEvents::Click.GetContext(argument).position;
  const UiVector2 local = ToUiVector2(handleBackground->Transform().ToLocalSpace(ToUiVector3(pointer))) - handle * 0.5f;
  const UiVector2 room = ToUiVector2(handleBackground->Size()) - handle;
  SetProgress(DragUtil::NormalizeProgress(local, {room.x, room.y}, orientation));
}

void HorizontalScrollBar::Describe(base::Description<HorizontalScrollBar>& type) {
  type.Name("HorizontalScrollBar").Base<ScrollBar>();
  PartsBy<&HorizontalScrollBar::CreateParts>(type);
}

void HorizontalScrollBar::CreateParts() {
  SetLayout(Layouts::Horizontal);
  DecreaseButton().Resize(AspectRatio(1), Percents(100));
  HandleBackground().Resize(Relative(1), Percents(100));
  DragHandle().Resize(Percents(40), Percents(100));
  IncreaseButton().Resize(AspectRatio(1), Percents(100));
}

void VerticalScrollBar::Describe(base::Description<VerticalScrollBar>& type) {
  type.Name("VerticalScrollBar").Base<ScrollBar>();
  PartsBy<&VerticalScrollBar::CreateParts>(type);
}

void VerticalScrollBar::CreateParts() {
  SetLayout(Layouts::Vertical);
  DecreaseButton().Resize(Percents(100), AspectRatio(1));
  HandleBackground().Resize(Percents(100), Relative(1));
  DragHandle().Resize(Percents(100), Percents(40));
  IncreaseButton().Resize(Percents(100), AspectRatio(1));
}

}  // namespace ui
