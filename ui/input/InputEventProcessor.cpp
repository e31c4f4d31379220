#include "ui/input/InputEventProcessor.h"

#include <cmath>

#include "platform/frame/Clock.h"
#include "ui/input/DragNegotiators.h"
#include "ui/input/FocusRegionAddon.h"
#include "ui/input/MouseAndTouchSettings.h"
#include "ui/input/ScrollAddons.h"
#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"

namespace ui {
namespace {

constexpr double MultipleClickThresholdMs = 500;
constexpr float MultipleClickPosThreshold = 4;  // square pixels
constexpr double DoubleTapMs = 400;
constexpr float FingerWidth = 100;  // design pixels
const base::TimeSpan TooltipDelay = base::TimeSpan::FromSeconds(0.5);

Control* Alive(const std::weak_ptr<Control>& control) {
  Control* found = control.lock().get();
  return found && !found->IsDestroyed() ? found : nullptr;
}

// The popup, menu or the like that holds it. None for what lies on the screen itself.
std::weak_ptr<Control> LayerOf(Control* control) {
  while (control && !dynamic_cast<const IDisplayable*>(control)) control = control->Parent();
  return Weak(control);
}

// Then a press only stops the list, and isn't for what happens to pass by.
bool IsInFastList(const Control* control) {
  for (; control; control = control->Parent())
    if (const auto* momentum = control->GetComponent<MomentumAddon>(); momentum && momentum->GlidesTooFastToAim())
      return true;
  return false;
}

bool IsSame(const std::weak_ptr<Control>& a, const std::weak_ptr<Control>& b) {
  return !a.owner_before(b) && !b.owner_before(a);
}

// Goes on evenly, whatever somebody sets the device's date to.
base::DateTime Now() { return {platform::RealTime().ticks}; }

}  // namespace

void InputEventProcessor::ProcessTouch(UiVector2 position, MouseInputEventType type, KeyboardFlags flags,
                                       int fingerId) {
  const auto known = secondaryTouches.find(fingerId);
  const bool isNew = known == secondaryTouches.end() && type == MouseInputEventType::Down;
  if (isNew && !primary->isDown) primary->fingerId = fingerId;
  const Input input{position, type, flags, MouseButton::Left};
  if (primary->fingerId == fingerId) return Process(primary, input);
  if (known != secondaryTouches.end()) return Process(known->second, input);
  if (!isNew) return;
  const auto pointer = std::make_shared<Pointer>();
  pointer->fingerId = fingerId;
  pointer->position = position;
  Process(pointer, input);
}

void InputEventProcessor::ProcessMouse(UiVector2 position, MouseInputEventType type, KeyboardFlags flags,
                                       MouseButton button) {
  Process(primary, {position, type, flags, button});
}

// Once more when a handler moved or destroyed the control under the pointer, so that another one lies there now.
void InputEventProcessor::Process(std::shared_ptr<Pointer> pointer, Input input) {
  // A quick drag may end in the frame of its movement, and is none without it.
  if (input.type == MouseInputEventType::Up && pointer->isDown && input.position != pointer->position)
    Process(pointer, {input.position, MouseInputEventType::Moved, input.flags, input.button});
  if (!ProcessOnce(pointer, input) || application.IsDestroyed()) return;
  input.type = MouseInputEventType::Moved;
  ProcessOnce(pointer, input);
}

bool InputEventProcessor::ProcessOnce(const std::shared_ptr<Pointer>& pointer, const Input& input) {
  if (input.type == MouseInputEventType::Up) pointer->held.LeaveFor(nullptr);
  const UiVector2 delta = input.position - pointer->position;
  Control* const found = FindHit(pointer, input.position);
  if (!found) return false;
  const auto hit = Shared(found);  // until all handlers are through
  const UiBounds bounds = hit->Bounds();
  pointer->position = input.position;
  TransferHover(*pointer, *hit, delta, input.flags);
  pointer->hit = hit;

  switch (input.type) {
    case MouseInputEventType::Up: OnUp(*pointer, input); break;
    case MouseInputEventType::Down: OnDown(*pointer, input); break;
    case MouseInputEventType::Moved:
      if (delta.Approximately({})) break;
      DispatchMove(MouseEvents::Move, hit.get(), *pointer, delta, input.flags);
      OnMove(*pointer, delta, input.flags);
      break;
  }
  if (pointer->fingerId != Mouse && !pointer->isDown) {  // the finger is gone
    pointer->fingerId = Mouse;
    return false;
  }
  return hit->IsDestroyed() || hit->Bounds() != bounds;
}

// None where the pointer doesn't count.
Control* InputEventProcessor::FindHit(const std::shared_ptr<Pointer>& pointer, UiVector2 position) {
  Control* hit = pointer->isRaycasting ? application.Raycaster().Cast(ToUiVector3(position)) : Alive(pointer->hit);
  if (!hit && !application.IsDestroyed()) hit = &application;  // what it was over is gone, but the drag goes on
  if (!hit || pointer == primary || pointer->isDown) return hit;

  if (!hit->HasComponent<AcceptAnyTouch>()) {
    const auto* accepting = ControlUtil::FindAddonInParents<AcceptAnyTouch>(hit->Parent());
    if (!accepting) return nullptr;
    hit = accepting->Control();
  }
  secondaryTouches[pointer->fingerId] = pointer;
  return hit;
}

// While a control is pressed, only that one hears that the pointer comes and goes.
void InputEventProcessor::TransferHover(Pointer& pointer, Control& hit, UiVector2 delta, KeyboardFlags flags) {
  const auto old = pointer.hit.lock();
  if (old.get() == &hit) return;
  nextTipTime = Now() + TooltipDelay;
  const auto pressed = pointer.pressed.lock();
  const bool isFree = !pressed || !pressed->Clickable();
  if (isFree || pressed == old) {
    pointer.hovered.LeaveFor(&hit);
    DispatchMove(MouseEvents::Exit, old.get(), pointer, delta, flags);
  }
  if (isFree || pressed.get() == &hit) {
    pointer.hovered.Enter(hit);
    DispatchMove(MouseEvents::Enter, &hit, pointer, delta, flags);
  }
}

void InputEventProcessor::OnDown(Pointer& pointer, const Input& input) {
  const base::DateTime now = Now();
  const auto pressed = pointer.hit.lock();
  nextTipTime.reset();
  pointer.isDown = true;
  // What the first half of a double tap opens or closes, the second half must not touch, nor what comes to light.
  const std::weak_ptr<Control> layer = LayerOf(pressed.get());
  const float reach = application.Settings()->ConvertScaledPixelsToPixels(FingerWidth);
  if (!IsSame(layer, pointer.lastLayer) && (now - pointer.lastPressTime).TotalMilliseconds() < DoubleTapMs &&
      (pointer.lastPressPosition - pointer.position).LengthSq() < reach * reach) {
    pointer.pressed.reset();
    pointer.dragStart = pointer.position;
    return;
  }
  pointer.pressed = pressed;
  if (auto* textInput = dynamic_cast<ITextInputControl*>(pressed.get()); textInput && TextInputActivated)
    TextInputActivated(*textInput);

  const bool isRepeated = pressed == pointer.lastPressed.lock() && input.button == lastPressButton &&
                          (now - pointer.lastPressTime).TotalMilliseconds() < MultipleClickThresholdMs &&
                          (pointer.lastPressPosition - pointer.position).LengthSq() < MultipleClickPosThreshold;
  pointer.pressCount = isRepeated ? pointer.pressCount + 1 : 1;
  pointer.lastPressed = pressed;
  pointer.lastLayer = layer;
  pointer.lastPressTime = now;
  pointer.lastPressPosition = pointer.position;
  lastPressButton = input.button;
  nextLongPressTime = now + MouseAndTouchSettings::I().longPressDuration;

  pointer.isTaken = IsInFastList(pressed.get());
  pointer.held.Enter(*pressed);
  DispatchButton(MouseEvents::Press, pressed.get(), pointer, input.button, true, input.flags);
  if (!pointer.isDragging) pointer.dragStart = pointer.position;
  FocusPressed(pressed.get());
}

void InputEventProcessor::FocusPressed(Control* control) {
  while (control && !control->HasComponent<FocusRegionAddon>() && !control->Focus()) control = control->Parent();
}

void InputEventProcessor::OnMove(Pointer& pointer, UiVector2 delta, KeyboardFlags flags) {
  if (pointer.isDown && !pointer.isDragging && HasReachedDragThreshold(pointer)) {
    StartDrag(pointer, flags);
    delta = pointer.position - pointer.dragStart;  // the whole way since the press
  }
  if (pointer.isDragging) DispatchDrag(DragEvents::Drag, Alive(pointer.dragged), pointer, delta, flags);
}

bool InputEventProcessor::HasReachedDragThreshold(const Pointer& pointer) const {
  const UiVector2 way = Abs(pointer.dragStart - pointer.position);
  const UiVector2 threshold =
      MouseAndTouchSettings::I().dragThreshold * application.Settings()->CurrentToOriginalSizeRatio();
  return way.x > threshold.x || way.y > threshold.y;
}

// The nearest control that wants to be dragged so.
void InputEventProcessor::StartDrag(Pointer& pointer, KeyboardFlags flags) {
  nextLongPressTime.reset();
  pointer.isDragging = true;
  const DragEventContext context = MakeDragContext(pointer, {}, flags);
  for (Control* control = pointer.pressed.lock().get(); control; control = control->Parent()) {
    auto* negotiator = control->GetComponent<DragNegotiatorBase>();
    if (!negotiator || !negotiator->CanHandle(context)) continue;
    pointer.isTaken = true;
    pointer.dragged = Weak(control);
    pointer.draggedFrom = control->GlobalPosition();
    pointer.isRaycasting = !negotiator->DisableRaycasting;
    return DispatchDrag(DragEvents::DragStarted, control, pointer, {}, flags);
  }
}

void InputEventProcessor::OnUp(Pointer& pointer, const Input& input) {
  const bool wasDragged = std::exchange(pointer.isTaken, false);
  pointer.isDown = false;
  if (std::exchange(pointer.isDragging, false)) {
    DispatchDrag(DragEvents::DragEnded, Alive(pointer.dragged), pointer, {}, input.flags);
    if (Alive(pointer.dragged)) DispatchDrag(DragEvents::Drop, Alive(pointer.hit), pointer, {}, input.flags);
    pointer.dragged.reset();
    pointer.isRaycasting = true;
  }
  nextLongPressTime.reset();

  const auto pressed = pointer.pressed.lock(), hit = pointer.hit.lock();
  DispatchButton(MouseEvents::Release, pressed.get(), pointer, input.button, false, input.flags);
  if (hit == pressed) {
    if (input.button == MouseButton::Left && !wasDragged && hit && hit->GloballyClickable()) {
      if (hit->GloballyEnabled())
        DispatchButton(MouseEvents::Click, hit.get(), pointer, MouseButton::Left, false, input.flags);
      DispatchButton(MouseEvents::ClickAnyState, hit.get(), pointer, MouseButton::Left, false, input.flags);
    }
  } else if (hit && !hit->IsDestroyed()) {
    // A finger is gone now, but the mouse of a desktop, whose left button counts as one, is still there.
    if (pointer.fingerId == Mouse || !Application::IsOnMobileDevice()) pointer.hovered.Enter(*hit);
    DispatchMove(MouseEvents::Enter, hit.get(), pointer, {}, input.flags);
  }
  pointer.pressed.reset();
  // The first finger, or the mouse, is still over something; a further one is nowhere now.
  if (secondaryTouches.erase(pointer.fingerId) > 0) pointer.hovered.LeaveFor(Alive(primary->hit));
}

void InputEventProcessor::Update(KeyboardFlags flags) {
  const base::DateTime now = Now();
  if (nextTipTime && *nextTipTime < now) {
    nextTipTime.reset();
    if (Control* hit = Alive(primary->hit)) hit->Dispatch(MouseEvents::ShowTooltip);
  }
  if (nextLongPressTime && *nextLongPressTime < now) {
    nextLongPressTime.reset();
    DispatchButton(MouseEvents::LongPress, Alive(primary->hit), *primary, lastPressButton, true, flags);
  }
}

void InputEventProcessor::ProcessMouseScroll(UiVector2 delta, KeyboardFlags flags) {
  if (delta.IsZero()) return;
  // A popup may have opened or closed under the mouse since it moved last.
  Process(primary, {primary->position, MouseInputEventType::Moved, flags, MouseButton::None});
  DispatchMove(MouseEvents::Scroll, Alive(primary->hit), *primary, delta, flags);
}

void InputEventProcessor::DispatchButton(const EventType& type, Control* target, const Pointer& pointer,
                                         MouseButton button, bool isDown, KeyboardFlags flags) {
  if (!target || target->IsDestroyed()) return;
  MouseButtonEventContext context;
  context.position = pointer.position;
  context.keyFlags = flags;
  context.button = button;
  context.isDown = isDown;
  context.pressCount = pointer.pressCount;
  target->Dispatch(type, &context);
}

void InputEventProcessor::DispatchMove(const EventType& type, Control* target, const Pointer& pointer, UiVector2 delta,
                                       KeyboardFlags flags) {
  if (!target || target->IsDestroyed()) return;
  MouseMoveEventContext context;
  context.position = pointer.position;
  context.keyFlags = flags;
  context.delta = delta;
  context.draggedControl = Alive(pointer.dragged);
  target->Dispatch(type, &context);
}

void InputEventProcessor::DispatchDrag(const EventType& type, Control* target, const Pointer& pointer, UiVector2 delta,
                                       KeyboardFlags flags) {
  if (!target) return;
  DragEventContext context = MakeDragContext(pointer, delta, flags);
  target->Dispatch(type, &context);
}

DragEventContext InputEventProcessor::MakeDragContext(const Pointer& pointer, UiVector2 delta,
                                                      KeyboardFlags flags) const {
  DragEventContext context;
  context.position = pointer.position;
  context.keyFlags = flags;
  context.delta = delta;
  context.draggedControl = Alive(pointer.dragged);
  context.dragStartPosition = pointer.dragStart;
  context.controlStartPosition = pointer.draggedFrom;
  context.pressedButton = lastPressButton;
  context.dropTargetControl = Alive(pointer.hit);
  return context;
}

}  // namespace ui
