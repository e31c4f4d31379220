#pragma once

#include "ui/input/DragNegotiators.h"
#include "ui/input/ScrollAddons.h"
#include "ui/lists/ScrollBar.h"
#include "ui/motion/EasingFunctions.h"

namespace ui {

// Something that scrolls. On each axis the progress is 0 where the content's start shows, and 1 where its end does.
class IScrollControl {
 public:
  virtual ~IScrollControl() = default;
  virtual UiVector2 Progress() const = 0;
  virtual void SetProgress(UiVector2 value) = 0;
  virtual OrientationFlags DragDirection() const = 0;
  virtual void SetDragDirection(OrientationFlags value) = 0;
};

class IHaveDragNegotiator {
 public:
  virtual ~IHaveDragNegotiator() = default;
  virtual ui::DragNegotiator& DragNegotiator() const = 0;
};

enum class ScrollBarVisibility : int32_t { Visible, Hidden, Auto };  // Auto: while something lies outside
constexpr auto EnumNames(ScrollBarVisibility) {
  using enum ScrollBarVisibility;
  return std::to_array<base::EnumName<ScrollBarVisibility>>({{Visible, "Visible"}, {Hidden, "Hidden"}, {Auto, "Auto"}});
}

enum class ScrollToTargetType : int32_t { Center, Start, End };  // where the target lies then

// Shows a part of content that may be larger, and moves it by drags, the wheel and two bars.
//
//   view->ContentHolder().AddChild<Map>();
//   view->SetDragDirection(OrientationFlags::Both);  // up and down, unless told otherwise
//
// ScrollEvents::ProgressChanged tells that it has moved. Content that fits lies where ContentAlignment says.
class ScrollView : public FixedLayoutGroup,
                   public IScrollControl,
                   public IHaveDragNegotiator,
                   public IScrollingControl {
 public:
  static void Describe(base::Description<ScrollView>& type);

  Group& ContentHolder() const override { return *contentHolder; }
  Group& ContentHolderParent() const { return *contentHolderParent; }  // the viewport
  ui::VerticalScrollBar& VerticalScrollBar() const { return *verticalScrollBar; }
  ui::HorizontalScrollBar& HorizontalScrollBar() const { return *horizontalScrollBar; }
  ui::DragNegotiator& DragNegotiator() const override { return *dragNegotiator; }

  // An axis on which all of the content shows reads as 1 once the content has moved.
  UiVector2 Progress() const override { return {horizontalScrollBar->Progress(), verticalScrollBar->Progress()}; }
  void SetProgress(UiVector2 value) override { ChangeProgress(value, true, true); }
  void ChangeProgressSilently(UiVector2 value) { ChangeProgress(value, true, false); }
  bool ContentFits() const;

  // They are called back at the end; not when nothing had to move, or when the view has gone.
  using ScrollFinished = base::Callback<void()>;
  void ScrollToTarget(const Control& target, ScrollToTargetType type, bool skipIfTargetInView = false,
                      Easing easing = nullptr, ScrollFinished onScrollFinished = nullptr);
  void ScrollToChild(int index, ScrollToTargetType type, bool skipIfTargetInView = false, Easing easing = nullptr,
                     ScrollFinished onScrollFinished = nullptr);
  void ScrollToPosition(UiVector2 newProgress, ScrollFinished onScrollFinished = nullptr);  // always animated

  bool AnimateScrollToSelected = false;  // for ScrollToTarget and ScrollToChild
  float AnimateScrollDuration = 0.2f;    // seconds
  bool ShouldSnapToChildren = false;     // when it is let go

  OrientationFlags DragDirection() const override { return dragDirection; }
  void SetDragDirection(OrientationFlags value) override;
  const UiDimension& ContentSize() const { return contentSize; }  // along the axes on which it scrolls
  void SetContentSize(const UiDimension& value);
  Alignment ContentAlignment() const { return contentAlignment; }
  void SetContentAlignment(Alignment value);
  bool HasMomentum() const { return hasMomentum; }
  void SetHasMomentum(bool value);
  bool HasSpring() const override { return hasSpring; }
  void SetHasSpring(bool value);
  MouseButton OnlyDragOnButton() const { return dragNegotiator->MouseButton; }
  void SetOnlyDragOnButton(MouseButton value) { dragNegotiator->MouseButton = value; }
  bool ContentHolderHasClipping() const { return contentHolderParent->HasClipping(); }
  void SetContentHolderHasClipping(bool value) { contentHolderParent->SetHasClipping(value); }

  ScrollBarVisibility HorizontalScrollBarVisibility() const { return horizontalScrollBarVisibility; }
  void SetHorizontalScrollBarVisibility(ScrollBarVisibility value);
  ScrollBarVisibility VerticalScrollBarVisibility() const { return verticalScrollBarVisibility; }
  void SetVerticalScrollBarVisibility(ScrollBarVisibility value);
  const UiDimension& HorizontalScrollBarTickness() const { return horizontalScrollBarHolder->Height(); }
  void SetHorizontalScrollBarTickness(const UiDimension& value) { horizontalScrollBarHolder->SetHeight(value); }
  const UiDimension& VerticalScrollBarTickness() const { return verticalScrollBar->Width(); }
  void SetVerticalScrollBarTickness(const UiDimension& value);

 protected:
  ScrollView() { ChangeLayout(*Layouts::Vertical); }
  void CreateParts();
  void OnConstructed();
  void OnStart() override;
  void OnSizeChanged() override;

 private:
  void ChangeProgress(UiVector2 newProgress, bool updateContentPosition, bool dispatchEvent);
  void CalculatePositionFromProgress();
  void OnBarMoved();
  void UpdateProgress();
  void ReadProgress() { ReadProgress(false, true); }
  void ReadProgressInSpringArea() { ReadProgress(false, false); }
  void ReadProgressSilently() { ReadProgress(true, false); }
  void ReadProgress(bool updateContentPosition, bool dispatchEvent);
  void UpdateDragTargetLayout();
  void UpdateScrollBarsVisibility();
  void KeepProgress();

  void OnContentDrag(EventArgument& argument);
  void OnMouseScroll(EventArgument& argument);
  void OnMouseRelease();
  void AnimateProgress(UiVector2 target, Easing easing, ScrollFinished onScrollFinished);

  std::shared_ptr<Group> contentHolderParent, contentHolder;
  std::shared_ptr<ui::DragNegotiator> dragNegotiator;
  std::shared_ptr<ui::VerticalScrollBar> verticalScrollBar;
  std::shared_ptr<HorizontalGroup> horizontalScrollBarHolder;
  std::shared_ptr<ui::HorizontalScrollBar> horizontalScrollBar;
  std::shared_ptr<Control> spacer;  // under the vertical bar

  ScrollBarVisibility horizontalScrollBarVisibility = ScrollBarVisibility::Auto;
  ScrollBarVisibility verticalScrollBarVisibility = ScrollBarVisibility::Auto;
  OrientationFlags dragDirection = OrientationFlags::None;
  bool hasMomentum = true, hasSpring = true;
  Alignment contentAlignment = Alignment::TopLeft;
  UiDimension contentSize = AutoSize();
  UiSize window;  // the application's, at the last change of its size
};

}  // namespace ui
