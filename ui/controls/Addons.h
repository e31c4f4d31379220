#pragma once

#include "ui/events/Events.h"
#include "ui/layout/UiDimension.h"
#include "ui/tree/Component.h"

namespace ui {

// Does one thing when its control raises an event: its subclasses say what.
class SimpleActionAddon : public Addon {
 public:
  static void Describe(base::Description<SimpleActionAddon>& type);

  ExposedEventType EventType = ExposedEventType::Click;  // as it is when the control starts

  virtual void Execute() {}

 protected:
  void OnEntityInitialized() override;
};

// Smallest and largest sides, for whoever works out a size. Those that aren't set don't limit it; a maximum wins over
// a minimum.
class SizeConstraintsAddon : public Addon {
 public:
  static void Describe(base::Description<SizeConstraintsAddon>& type);

  UiDimension MinWidth, MinHeight, MaxWidth, MaxHeight;

  ui::Control* Target() const;  // for which they are calculated: its own control, unless another one was set
  void SetTarget(ui::Control* value);

  UiSize Apply(UiSize size) const;

 private:
  std::weak_ptr<ui::Control> target;
};

// Destroys the other children of its control whenever a child is added. Those that override the layout stay.
class KeepSingleChildAddon : public Addon {
 public:
  static void Describe(base::Description<KeepSingleChildAddon>& type);

 protected:
  void OnAttached() override;

 private:
  void OnChildAdded(ui::Control& newChild);
};

enum class MouseCursorType : int32_t {
  Default,
  Text,
  ResizeVertical,
  ResizeHorizontal,
  Link,
  SlideArrow,
  ResizeUpRight,
  ResizeUpLeft,
  MoveArrow,
  RotateArrow,
  ScaleArrow,
  ArrowPlus,
  ArrowMinus,
  Pan,
  Orbit,
  Zoom,
  FPS,
  CustomCursor,
  SplitResizeUpDown,
  SplitResizeLeftRight
};

// The cursor that is wanted over its control.
class CustomCursorAddon : public Addon {
 public:
  static void Describe(base::Description<CustomCursorAddon>& type);

  MouseCursorType CursorType = MouseCursorType::Default;
};

}  // namespace ui
