#pragma once

#include "core/Task.h"
#include "ui/lists/LayoutLists.h"
#include "ui/lists/ScrollView.h"

namespace ui {

class Animation;

enum class ScrollToSelectedKind : int32_t { ScrollUntilCentered, ScrollUntilJustFits };

// A list that scrolls. Keys move the selection and keep it in view.
//
//   league->SetItemInstantiator(ListItemInstantiator::Get<ClubRow>());
//   league->SetDataProvider(MakeDataList(clubs));
//   league->SetSelectedIndex(own);
//   league->ScrollToSelected(ScrollToSelectedKind::ScrollUntilCentered);
class ScrollList : public FixedLayoutList, public IScrollControl, public IHaveDragNegotiator {
 public:
  static void Describe(base::Description<ScrollList>& type);

  ui::ScrollView& ScrollView() const { return *scrollView; }  // the rest of its settings
  Group& ContentHolder() const { return scrollView->ContentHolder(); }
  ui::DragNegotiator& DragNegotiator() const override { return scrollView->DragNegotiator(); }

  // ScrollEvents::ProgressChanged of the list tells of every change.
  UiVector2 Progress() const override { return scrollView->Progress(); }
  void SetProgress(UiVector2 value) override { scrollView->SetProgress(value); }
  void ScrollToTop() { SetProgress({0, 0}); }
  void ScrollToBottom() { SetProgress({1, 1}); }

  // ScrollUntilJustFits does nothing while the selected row is in view. With an offset the list stops that much nearer
  // to the content's start. The task is over when it has come there, and cancelled when it scrolls elsewhere or ends.
  std::shared_ptr<core::ITask<>> ScrollToSelected(ScrollToSelectedKind kind, UiVector2 offset = {},
                                                  std::optional<float> animationDuration = {});
  bool AnimateScrollToSelected = false;
  float AnimateScrollDuration = 0.2f;  // seconds

  int GetFirstVisibleRendererIndex() const;  // -1 in an empty list
  int GetLastVisibleRendererIndex() const;

  OrientationFlags DragDirection() const override { return scrollView->DragDirection(); }
  void SetDragDirection(OrientationFlags value) override { scrollView->SetDragDirection(value); }
  ScrollBarVisibility HorizontalScrollBarVisibility() const { return scrollView->HorizontalScrollBarVisibility(); }
  void SetHorizontalScrollBarVisibility(ScrollBarVisibility value) {
    scrollView->SetHorizontalScrollBarVisibility(value);
  }
  ScrollBarVisibility VerticalScrollBarVisibility() const { return scrollView->VerticalScrollBarVisibility(); }
  void SetVerticalScrollBarVisibility(ScrollBarVisibility value) { scrollView->SetVerticalScrollBarVisibility(value); }
  const UiDimension& HorizontalScrollBarTickness() const { return scrollView->HorizontalScrollBarTickness(); }
  void SetHorizontalScrollBarTickness(const UiDimension& value) { scrollView->SetHorizontalScrollBarTickness(value); }
  const UiDimension& VerticalScrollBarTickness() const { return scrollView->VerticalScrollBarTickness(); }
  void SetVerticalScrollBarTickness(const UiDimension& value) { scrollView->SetVerticalScrollBarTickness(value); }
  MouseButton OnlyDragOnButton() const { return scrollView->OnlyDragOnButton(); }
  void SetOnlyDragOnButton(MouseButton value) { scrollView->SetOnlyDragOnButton(value); }
  bool HasMomentum() const { return scrollView->HasMomentum(); }
  void SetHasMomentum(bool value) { scrollView->SetHasMomentum(value); }
  bool HasSpring() const { return scrollView->HasSpring(); }
  void SetHasSpring(bool value) { scrollView->SetHasSpring(value); }
  Alignment ContentAlignment() const { return scrollView->ContentAlignment(); }
  void SetContentAlignment(Alignment value) { scrollView->SetContentAlignment(value); }

 protected:
  ScrollList() { ChangeLayout(*Layouts::Alignment); }
  void CreateParts();
  void OnConstructed();
  void OnDestroy() override;
  void OnListKeyDown(EventArgument& argument) override;

 private:
  bool IsInView(const Control& row) const;
  void StopScrolling();

  std::shared_ptr<ui::ScrollView> scrollView;
  std::shared_ptr<Animation> scrollAnimation;
  std::shared_ptr<core::Task<>> scrollTask;
};

}  // namespace ui
