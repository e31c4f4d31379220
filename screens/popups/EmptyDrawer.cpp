#include "screens/popups/EmptyDrawer.h"

#include "ui/input/DragNegotiators.h"
#include "ui/input/DragUtil.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr float LongDrag = 200;        // design pixels, from which a drag moves the drawer on
constexpr float UsualHeight = 640;     // design pixels
constexpr float SlideDuration = 0.3f;  // seconds

}  // namespace

constinit const ui::EventType EmptyDrawer::Events::Collapsed("Collapsed", true);
constinit const ui::EventType EmptyDrawer::Events::Expanded("Expanded", true);
constinit const ui::EventType EmptyDrawer::Events::Closed("Closed", true);

void EmptyDrawer::Describe(base::Description<EmptyDrawer>& type) {
  using Self = EmptyDrawer;
  type.Name("EmptyDrawer").Base<Control>();
  type.Field<&EmptyDrawer::DisableInteraction>("DisableInteraction");
  type.Field<&EmptyDrawer::DisableExpanding>("DisableExpanding");
  type.Field<&EmptyDrawer::DisableClosing>("DisableClosing");
  ui::SkinParts<&Self::draggableContent, &Self::background, &Self::headerHolder, &Self::headerContent,
                &Self::dragHandleImage, &Self::contentHolder>(type);
}

void EmptyDrawer::OnConstructed() {
  Control::OnConstructed();
  Subscribe(ui::DragEvents::Drag, {this, &EmptyDrawer::OnDrag});
  Subscribe(ui::DragEvents::DragEnded, {this, &EmptyDrawer::OnDragFinished});
}

void EmptyDrawer::OnStart() {
  Control::OnStart();
  auto& negotiator = base::Deref(GetComponent<ui::DragNegotiator>());
  if (DisableInteraction) headerHolder->SetVisibleAndIncludeInLayout(false);
  if (DisableInteraction) negotiator.IsActive = false;
  if (DisableExpanding) negotiator.Direction = ui::Direction::ToUp;  // the finger goes down
}

void EmptyDrawer::OnSizeChanged() {
  Control::OnSizeChanged();
  if (!draggableContent) return;
  Place();
  const bool isSliding = activeAnimation && activeAnimation->State() != ui::Animation::AnimationState::Stopped;
  const bool isOpen = isExpanded || (isSliding ? activeAnimation->endValue : offsetY) > 0;
  if (!isOpen) return;
  const float rest = isExpanded ? ExpandedSize() : CollapsedSize();
  if (isSliding)
    activeAnimation->endValue = rest;  // popups get their size after it has started
  else
    ChangeOffset(rest);
}

// --- How much of it shows --------------------------------------------------------------------------------------------

float EmptyDrawer::ToPixels(float designPixels) const {
  return App()->Settings()->ConvertScaledPixelsToPixels(designPixels);
}

float EmptyDrawer::CollapsedSize() const { return ToPixels(UsualHeight); }

float EmptyDrawer::ExpandedSize() const { return DisableExpanding ? CollapsedSize() : Size().height; }

void EmptyDrawer::ChangeOffset(float offset) {
  const float collapsed = CollapsedSize();
  const float expanded = ExpandedSize();
  offsetY = std::max(std::min(offset, expanded), DisableClosing ? collapsed : 0);
  Place();
  const float progress = offsetY < collapsed || expanded <= collapsed ? offsetY / collapsed - 1
                                                                      : (offsetY - collapsed) / (expanded - collapsed);
  OnProgressChanged(progress);
  ProgressChanged(progress);
}

void EmptyDrawer::Place() {
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetTop(Size().height - offsetY);
  draggableContent->SetItemSettings(place);
}

// --- Moves -----------------------------------------------------------------------------------------------------------

void EmptyDrawer::Slide(float to, const ui::EventType* eventAtEnd) {
  if (activeAnimation) activeAnimation->Dispose();
  activeAnimation = std::make_shared<ui::Animation>();
  activeAnimation->startValue = offsetY;
  activeAnimation->endValue = to;
  activeAnimation->duration = SlideDuration;
  activeAnimation->easing = ui::EasingFunctions::Quadratic.In();
  activeAnimation->onProgress = {this, &EmptyDrawer::ChangeOffset};
  if (eventAtEnd) activeAnimation->OnFinish() += [this, eventAtEnd] { Dispatch(*eventAtEnd); };
  AutoDispose(activeAnimation);
  activeAnimation->Start();
}

void EmptyDrawer::SetIsExpanded(bool value, bool shouldAnimate) {
  if (shouldAnimate) return value ? StartExpand() : StartCollapsed();
  if (activeAnimation) activeAnimation->Dispose();
  isExpanded = value;
  ChangeOffset(value ? ExpandedSize() : CollapsedSize());
  Dispatch(value ? Events::Expanded : Events::Collapsed);
}

void EmptyDrawer::StartIntro() {
  isExpanded = false;
  ChangeOffset(0);
  Slide(CollapsedSize());
}

void EmptyDrawer::StartExpand() {
  isExpanded = true;
  Slide(ExpandedSize(), &Events::Expanded);
}

void EmptyDrawer::StartCollapsed() {
  isExpanded = false;
  Slide(CollapsedSize(), &Events::Collapsed);
}

void EmptyDrawer::StartOutro() {
  isExpanded = false;
  Slide(0, &Events::Closed);
}

// --- Fingers ---------------------------------------------------------------------------------------------------------

void EmptyDrawer::OnDrag(ui::EventArgument& argument) {
  if (activeAnimation) activeAnimation->Dispose();
  const ui::UiVector2 way = ui::DragEvents::Drag.GetContext(argument).delta;
  ChangeOffset(offsetY - ui::DragUtil::ToParentSpace(*draggableContent, way).y);
}

void EmptyDrawer::OnDragFinished(ui::EventArgument& argument) {
  const ui::UiVector2 way = ui::DragEvents::DragEnded.GetContext(argument).TotalDelta();
  OnDragEnded(ui::DragUtil::ToParentSpace(*draggableContent, way).y);
}

bool EmptyDrawer::IsLongDrag(float movement) const { return std::abs(movement) >= ToPixels(LongDrag); }

// A long drag takes it to the next place where it rests, and after a short one it goes back.
void EmptyDrawer::OnDragEnded(float movement) {
  const bool isLong = IsLongDrag(movement);
  if (!isExpanded && movement >= 0) return isLong && !DisableClosing ? StartOutro() : Slide(CollapsedSize());
  if (DisableExpanding) return StartCollapsed();
  if (isExpanded && movement <= 0) return Slide(ExpandedSize());
  if (isExpanded == isLong)
    StartCollapsed();
  else
    StartExpand();
}

}  // namespace screens
