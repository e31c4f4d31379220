#include "ui/lists/ScrollList.h"

#include "ui/motion/Animation.h"
#include "ui/skins/ClassParts.h"

namespace ui {
namespace {

// The progress on one axis that shows a row which lies at `start` in the content.
float ProgressTo(ScrollToSelectedKind kind, float start, float length, float contentStart, float viewStart,
                 float viewLength, float contentLength) {
  const bool isBeforeView = contentStart + start < viewStart;
  const float outside = length - viewLength;
  if (kind != ScrollToSelectedKind::ScrollUntilJustFits)
    start += outside / 2;
  else if (!isBeforeView)
    start += outside;
  return std::clamp(start / (contentLength - viewLength), 0.0f, 1.0f);
}

}  // namespace

void ScrollList::Describe(base::Description<ScrollList>& type) {
  using S = ScrollList;
  type.Name("ScrollList").Base<FixedLayoutList>();
  PartsBy<&S::CreateParts>(type);
  type.Property<&S::Progress, &S::SetProgress>("Progress");
  type.Property<&S::DragDirection, &S::SetDragDirection>("DragDirection");
  type.Property<&S::HorizontalScrollBarVisibility, &S::SetHorizontalScrollBarVisibility>(
      "HorizontalScrollBarVisibility");
  type.Property<&S::VerticalScrollBarVisibility, &S::SetVerticalScrollBarVisibility>("VerticalScrollBarVisibility");
  type.Property<&S::HorizontalScrollBarTickness, &S::SetHorizontalScrollBarTickness>("HorizontalScrollBarTickness");
  type.Property<&S::VerticalScrollBarTickness, &S::SetVerticalScrollBarTickness>("VerticalScrollBarTickness");
  type.Property<&S::OnlyDragOnButton, &S::SetOnlyDragOnButton>("OnlyDragOnButton");
  type.Property<&S::HasMomentum, &S::SetHasMomentum>("HasMomentum");
  type.Property<&S::HasSpring, &S::SetHasSpring>("HasSpring");
  type.Property<&S::ContentAlignment, &S::SetContentAlignment>("ContentAlignment");
  type.Field<&S::AnimateScrollToSelected>("AnimateScrollToSelected");
  type.Field<&S::AnimateScrollDuration>("AnimateScrollDuration");
}

void ScrollList::CreateParts() {
  scrollView = AddPart<ui::ScrollView>(*this, "ScrollView");
  SetListItemsHolder(Shared(&scrollView->ContentHolder()));  // before the first rows
}

void ScrollList::OnConstructed() {
  FixedLayoutList::OnConstructed();
  scrollView->Subscribe(ScrollEvents::ProgressChanged, [this] { Dispatch(ScrollEvents::ProgressChanged); });
}

void ScrollList::OnDestroy() {
  StopScrolling();
  FixedLayoutList::OnDestroy();
}

void ScrollList::StopScrolling() {
  if (const auto animation = std::exchange(scrollAnimation, nullptr)) animation->Stop();
  if (const auto task = std::exchange(scrollTask, nullptr)) task->Cancel();
}

void ScrollList::OnListKeyDown(EventArgument& argument) {
  FixedLayoutList::OnListKeyDown(argument);
  if (argument.IsConsumed()) ScrollToSelected(ScrollToSelectedKind::ScrollUntilJustFits);
}

std::shared_ptr<core::ITask<>> ScrollList::ScrollToSelected(ScrollToSelectedKind kind, UiVector2 offset,
                                                            std::optional<float> animationDuration) {
  const Control& holder = ListItemsHolder();
  if (SelectedIndex() < 0 || SelectedIndex() >= holder.ChildCount()) return core::Task<>::Finished();
  const UiBounds view = scrollView->ContentHolderParent().InnerBounds(), content = holder.Bounds();
  UiBounds row = holder.GetChild(SelectedIndex())->Bounds();
  row.SetPosition(row.Position() - offset);
  if (kind == ScrollToSelectedKind::ScrollUntilJustFits &&
      view.Contains(UiBounds::At(content.x + row.x, content.y + row.y, row.width, row.height)))
    return core::Task<>::Finished();

  UiVector2 target = Progress();
  if (OrientationUtil::IsSet(DragDirection(), Orientation::Horizontal) && content.width > view.width)
    target.x = ProgressTo(kind, row.x, row.width, content.x, view.x, view.width, content.width);
  if (OrientationUtil::IsSet(DragDirection(), Orientation::Vertical) && content.height > view.height)
    target.y = ProgressTo(kind, row.y, row.height, content.y, view.y, view.height, content.height);

  if (target == Progress()) return core::Task<>::Finished();
  StopScrolling();
  const float duration = animationDuration.value_or(AnimateScrollDuration);
  if (duration == 0 || !AnimateScrollToSelected) {
    SetProgress(target);
    return core::Task<>::Finished();
  }
  const auto task = scrollTask = std::make_shared<core::Task<>>();
  scrollAnimation = std::make_shared<Animation>();
  scrollAnimation->duration = duration;
  scrollAnimation->easing = EasingFunctions::SquareRoot.In();
  scrollAnimation->resetProgressImmediately = true;
  scrollAnimation->onProgress = [this, start = Progress(), target](float value) {
    SetProgress(start + (target - start) * value);
  };
  scrollAnimation->OnFinish() += [task] { task->Finish(); };
  scrollAnimation->Start();
  return task;
}

// --- Which rows show ------------------------------------------------------------------------------------------------

bool ScrollList::IsInView(const Control& row) const {
  const UiBounds own = UiBounds::At(0, 0, Size().width, Size().height);
  return own.Intersects(BoundsOf(row));
}

int ScrollList::GetFirstVisibleRendererIndex() const {
  if (!DataProvider() || DataProvider()->empty()) return -1;
  for (const auto& row : ContentHolder().Children())
    if (IsInView(*row)) return row->SiblingsIndex();
  return int(DataProvider()->size()) - 1;
}

int ScrollList::GetLastVisibleRendererIndex() const {
  if (!DataProvider() || DataProvider()->empty()) return -1;
  for (int i = ContentHolder().ChildCount(); i-- > 0;)
    if (IsInView(*ContentHolder().GetChild(i))) return i;
  return 0;
}

}  // namespace ui
