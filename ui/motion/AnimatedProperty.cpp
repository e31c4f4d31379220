/*
 * Writes the value of a curve into one property of a control and puts back what was there before.
 * AccessTo turns a property name into two functions that read and write it as a float. The player
 * saves the control's state before it writes its first value; SetTime then evaluates the curve and
 * writes the result. Offsets take another way, through a ControlAnchor saved along with the
 * number. A saved state outlasts other stops until ResetToInitialState uses it up, after which the
 * next run saves anew.
 */
#include "ui/motion/AnimatedProperty.h"

#include "base/Checked.h"
#include "base/Rounding.h"
#include "ui/controls/ProgressImage.h"

namespace ui {
namespace {

// How a property is read and written as a number. Reading throws where the control doesn't have it, writing doesn't.
struct Access {
  float (*get)(const Control& control);
  void (*set)(Control& control, float value);
};

template <class T>
const T& As(const Control& control) {
  if (const auto* found = dynamic_cast<const T*>(&control)) return *found;
  throw base::ArgumentOutOfRangeException("PropertyName");
}

// The axis is a template argument, so the lambdas capture nothing and convert to the plain
// function pointers of Access.
template <float UiVector3::*Axis>
constexpr Access ScaleOn = {[](const Control& control) { return control.Scale().*Axis; },
                            [](Control& control, float value) {
                              // Scale is set as a whole, so the other two axes are read first and
                              // written back unchanged.
                              UiVector3 scale = control.Scale();
                              scale.*Axis = value;
                              control.SetScale(scale);
                            }};

template <float UiColor::*Channel>
constexpr Access ColorOn = {[](const Control& control) { return As<VisualControl>(control).Color().*Channel; },
                            [](Control& control, float value) {
                              auto* visual = dynamic_cast<VisualControl*>(&control);
                              if (!visual) return;
                              UiColor color = visual->Color();
                              color.*Channel = value;
                              visual->SetColor(color);
                            }};

// Throws for a number that is no named property, as a cast can produce: it matches no case and
// reaches the end.
Access AccessTo(AnimatedPropertyName name) {
  using enum AnimatedPropertyName;
  switch (name) {
    case ScaleX: return ScaleOn<&UiVector3::x>;
    case ScaleY: return ScaleOn<&UiVector3::y>;
    case ScaleZ: return ScaleOn<&UiVector3::z>;
    // One number for all axes. SaveInitialState doesn't read through this, since unequal axes such
    // as (1, 2, 1) could not be restored from one number.
    case Scale:
      return {[](const Control& control) { return control.UniformScale(); },
              [](Control& control, float value) { control.SetUniformScale(value); }};
    // The offset shares the reader with the position, but the player writes offsets through
    // initialPlace and not with this writer.
    case PositionX:
    case OffsetX:
      return {[](const Control& control) { return control.X(); },
              [](Control& control, float value) { control.SetX(value); }};
    case PositionY:
    case OffsetY:
      return {[](const Control& control) { return control.Y(); },
              [](Control& control, float value) { control.SetY(value); }};
    case GlobalPositionX:
      return {[](const Control& control) { return control.GlobalPosition().x; },
              [](Control& control, float value) {
                const UiVector3 at = control.GlobalPosition();
                control.GlobalMoveTo(value, at.y, at.z);
              }};
    case GlobalPositionY:
      return {[](const Control& control) { return control.GlobalPosition().y; },
              [](Control& control, float value) {
                const UiVector3 at = control.GlobalPosition();
                control.GlobalMoveTo(at.x, value, at.z);
              }};
    case Rotation:
      return {[](const Control& control) { return control.Rotation(); },
              [](Control& control, float value) { control.SetRotation(value); }};
    case Visibility:
      // Reads as 0 or 1. When written, whatever is above 0 shows the control: 0.01 shows it, 0 and
      // -0.5 hide it.
      return {[](const Control& control) { return float(control.Visible()); },
              [](Control& control, float value) { control.SetVisible(value > 0); }};
    case IncludeInLayout:
      return {[](const Control& control) { return float(control.IncludeInLayout()); },
              [](Control& control, float value) { control.SetIncludeInLayout(value > 0); }};
    case Alpha:
      return {[](const Control& control) { return control.Alpha(); },
              [](Control& control, float value) { control.SetAlpha(value); }};
    case Grayscale:
      return {[](const Control& control) { return As<Image>(control).Grayscale(); },
              [](Control& control, float value) {
                if (auto* image = dynamic_cast<Image*>(&control)) image->SetGrayscale(value);
              }};
    case ColorR: return ColorOn<&UiColor::r>;
    case ColorG: return ColorOn<&UiColor::g>;
    case ColorB: return ColorOn<&UiColor::b>;
    case ColorA: return ColorOn<&UiColor::a>;
    case ZIndex:
      return {[](const Control& control) { return float(control.ZIndex()); },
              [](Control& control, float value) { control.SetZIndex(base::ToNearestEven(value)); }};
    case Width:
      return {[](const Control& control) { return control.Width().OriginalValue(); },
              [](Control& control, float value) { control.SetWidth(control.Width().WithOriginalValue(value)); }};
    case Height:
      return {[](const Control& control) { return control.Height().OriginalValue(); },
              [](Control& control, float value) { control.SetHeight(control.Height().WithOriginalValue(value)); }};
    case Progress:
      return {[](const Control& control) { return As<IProgressControl>(control).Progress(); },
              [](Control& control, float value) {
                if (auto* progress = dynamic_cast<IProgressControl*>(&control)) progress->SetProgress(value);
              }};
  }
  throw base::ArgumentOutOfRangeException("PropertyName");
}

// The axis of an offset, or none for other properties.
std::optional<Orientation> OffsetAxis(AnimatedPropertyName name) {
  if (name == AnimatedPropertyName::OffsetX) return Orientation::Horizontal;
  if (name == AnimatedPropertyName::OffsetY) return Orientation::Vertical;
  return std::nullopt;
}

}  // namespace

void Describe(base::Description<AnimatedProperty>& type) {
  type.Name("AnimatedProperty").Field<&AnimatedProperty::propertyName>("PropertyName");
  type.Field<&AnimatedProperty::curve>("Curve");
}

// PingPong and PingPongOnce take the curve's length once more for the way back: with an EndTime of
// 2 and a TotalTime of 1.5 this gives 3.5, in other modes 2.
float AnimatedProperty::GetEndTime() const {
  const bool returns = curve.LoopMode() == LoopMode::PingPong || curve.LoopMode() == LoopMode::PingPongOnce;
  return curve.EndTime() + (returns ? curve.TotalTime() : 0);
}

void AnimatedPropertyPlayer::SaveInitialState(Control& control) {
  const auto name = property->propertyName;
  // Scale is kept as a vector, other properties as one number in all three components, of which
  // the reset reads x.
  initialState = name == AnimatedPropertyName::Scale ? control.Scale() : UiVector3::All(AccessTo(name).get(control));
  if (OffsetAxis(name)) initialPlace = ControlAnchor(control);
  // Set last: if the reader throws, nothing counts as saved.
  isSaved = true;
}

void AnimatedPropertyPlayer::ResetToInitialState(Control& control) {
  time = 0;
  isRunning = false;
  // The exchange lets a reset write once per save, so a second one can't overwrite later changes.
  // For a destroyed control the flag is not touched.
  if (control.IsDestroyed() || !std::exchange(isSaved, false)) return;
  const auto name = property->propertyName;
  if (const auto axis = OffsetAxis(name)) return initialPlace.Restore(control, *axis);
  if (name == AnimatedPropertyName::Scale) return control.SetScale(initialState);
  AccessTo(name).set(control, initialState.x);
}

// Can also pose a player that isn't running: this may end a run but never begins one.
bool AnimatedPropertyPlayer::SetTime(float value, Control& control) {
  if (control.IsDestroyed()) return isRunning = false;
  if (!isSaved) SaveInitialState(control);
  time = value;
  const LoopMode loop = property->curve.LoopMode();
  // Loop and PingPong have no end. Others run while the time is at least 0 and below the end: with
  // an end of 2, 1.99 goes on and 2 stops, as does a negative time. The value is still written
  // below, so the last step is shown.
  if (isRunning && loop != LoopMode::Loop && loop != LoopMode::PingPong)
    isRunning = time >= 0 && time < property->GetEndTime();

  const auto name = property->propertyName;
  if (const auto axis = OffsetAxis(name))
    initialPlace.Move(control, *axis, Value());
  else
    AccessTo(name).set(control, Value());
  return isRunning;
}

void AnimatedPropertyPlayer::StartAnimation(Control& control) {
  // After a stop that kept the saved state, such as Freeze, it isn't taken again; otherwise a
  // half-played value would become the one to return to.
  if (!isRunning && !isSaved) SaveInitialState(control);
  isRunning = true;
}

void AnimatedPropertyPlayer::StopAnimation(Control& control, AnimationStopKind stopKind) {
  switch (stopKind) {
    case AnimationStopKind::ResetToInitialState: ResetToInitialState(control); break;
    case AnimationStopKind::ResetToStart: SetTime(0, control); break;
    // This is the curve's own end, without the way back that GetEndTime adds.
    case AnimationStopKind::FinishToEnd: SetTime(property->curve.EndTime(), control); break;
    case AnimationStopKind::Freeze: break;
    default: throw base::ArgumentOutOfRangeException("stopKind");
  }
  // SetTime leaves the flag as it is in looping modes, so it is cleared here.
  isRunning = false;
}

}  // namespace ui
