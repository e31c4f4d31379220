#pragma once

#include <memory>

#include "ui/motion/AnimationCurve.h"
#include "ui/motion/ControlAnchor.h"

namespace ui {

class Control;

// What authored animations can change about a control. Offsets are counted from where it was when the animation began.
enum class AnimatedPropertyName : int32_t {
  ScaleX,
  ScaleY,
  ScaleZ,
  Scale,
  PositionX,
  PositionY,
  GlobalPositionX,
  GlobalPositionY,
  OffsetX,
  OffsetY,
  Rotation,
  Visibility,
  IncludeInLayout,
  Alpha,
  Grayscale,  // of images
  ColorR,     // of whatever has a colour
  ColorG,
  ColorB,
  ColorA,
  ZIndex,
  Width,  // in the unit that the control's width has
  Height,
  Progress  // of progress bars and sliders
};
constexpr auto EnumNames(AnimatedPropertyName) {
  using enum AnimatedPropertyName;
  return std::to_array<base::EnumName<AnimatedPropertyName>>({{ScaleX, "ScaleX"},
                                                              {ScaleY, "ScaleY"},
                                                              {ScaleZ, "ScaleZ"},
                                                              {Scale, "Scale"},
                                                              {PositionX, "PositionX"},
                                                              {PositionY, "PositionY"},
                                                              {GlobalPositionX, "GlobalPositionX"},
                                                              {GlobalPositionY, "GlobalPositionY"},
                                                              {OffsetX, "OffsetX"},
                                                              {OffsetY, "OffsetY"},
                                                              {Rotation, "Rotation"},
                                                              {Visibility, "Visibility"},
                                                              {IncludeInLayout, "IncludeInLayout"},
                                                              {Alpha, "Alpha"},
                                                              {Grayscale, "Grayscale"},
                                                              {ColorR, "ColorR"},
                                                              {ColorG, "ColorG"},
                                                              {ColorB, "ColorB"},
                                                              {ColorA, "ColorA"},
                                                              {ZIndex, "ZIndex"},
                                                              {Width, "Width"},
                                                              {Height, "Height"},
                                                              {Progress, "Progress"}});
}

enum class AnimationStopKind : int32_t { ResetToInitialState, ResetToStart, FinishToEnd, Freeze };

// One property and its value over the seconds of an animation.
struct AnimatedProperty {
  AnimatedPropertyName propertyName = AnimatedPropertyName::ScaleX;
  AnimationCurve curve;

  float GetEndTime() const;  // with the way back of a curve that has one
};
void Describe(base::Description<AnimatedProperty>& type);

// Plays a property on a control. It remembers the value from before its first run until that is given back.
class AnimatedPropertyPlayer {
 public:
  // The property must outlive it.
  explicit AnimatedPropertyPlayer(const AnimatedProperty& property) : property(&property) {}

  const ui::AnimatedProperty& AnimatedProperty() const { return *property; }
  float Time() const { return time; }
  float Value() const { return property->curve.Evaluate(time); }
  bool InitialStateSaved() const { return isSaved; }

  // Whether it is still running then. Controls that don't have the property stay as they are.
  bool SetTime(float value, Control& control);

  // These throw for a control that doesn't have the property.
  void StartAnimation(Control& control);
  void StopAnimation(Control& control, AnimationStopKind stopKind = AnimationStopKind::ResetToInitialState);
  void SaveInitialState(Control& control);
  void ResetToInitialState(Control& control);

 private:
  const ui::AnimatedProperty* property;
  float time = 0;
  bool isRunning = false;
  bool isSaved = false;
  UiVector3 initialState;      // numbers in x
  ControlAnchor initialPlace;  // for offsets
};

}  // namespace ui
