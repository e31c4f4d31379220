#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ui/motion/AnimatedProperty.h"

// The animations of one kind of control, as designers write them in "UI/Animations/PlayerCardControl.panim.json":
//
//   {"Name": "Card", "TriggeredAnimations": [{"TriggerType": 0, "TriggerId": "FadeIn", "ControlAnimations": [
//     {"ControlPath": ["front", "title"], "Properties": [{"PropertyName": 13, "Curve": {"Keys": [
//       {"Time": 0, "Value": 0}, {"Time": 0.3, "Value": 1}]}}]}]}]}
//
// What can be left out has its default; enumerations are numbers. All times are seconds from the animation's start. One
// object serves all controls of a file, so players keep what changes.
namespace ui {

// What starts an animation. The last ones play forwards for the first of their events, and backwards for the second.
enum class TriggerType : int32_t {
  Custom,       // code, by the id
  GlobalEvent,  // an event of the application with that id
  OnStart,      // or the opening of what opens
  MouseClick,
  MousePress,
  MouseRelease,
  ControlEnabled,
  ControlDisabled,
  ControlHovered,
  ControlExited,
  ControlSelected,
  ControlDeselected,
  ControlChecked,
  ControlUnchecked,
  ControlExpanded,
  ControlCollapsed,
  OnClose,
  OnStartAndClose,
  MousePressAndRelease,
  ControlEnabledAndDisabled,
  ControlHoveredAndExited,
  ControlSelectedAndDeselected,
  ControlCheckedAndUnchecked,
  ControlExpandedAndCollapsed
};
constexpr auto EnumNames(TriggerType) {
  using enum TriggerType;
  return std::to_array<base::EnumName<TriggerType>>({{Custom, "Custom"},
                                                     {GlobalEvent, "GlobalEvent"},
                                                     {OnStart, "OnStart"},
                                                     {MouseClick, "MouseClick"},
                                                     {MousePress, "MousePress"},
                                                     {MouseRelease, "MouseRelease"},
                                                     {ControlEnabled, "ControlEnabled"},
                                                     {ControlDisabled, "ControlDisabled"},
                                                     {ControlHovered, "ControlHovered"},
                                                     {ControlExited, "ControlExited"},
                                                     {ControlSelected, "ControlSelected"},
                                                     {ControlDeselected, "ControlDeselected"},
                                                     {ControlChecked, "ControlChecked"},
                                                     {ControlUnchecked, "ControlUnchecked"},
                                                     {ControlExpanded, "ControlExpanded"},
                                                     {ControlCollapsed, "ControlCollapsed"},
                                                     {OnClose, "OnClose"},
                                                     {OnStartAndClose, "OnStartAndClose"},
                                                     {MousePressAndRelease, "MousePressAndRelease"},
                                                     {ControlEnabledAndDisabled, "ControlEnabledAndDisabled"},
                                                     {ControlHoveredAndExited, "ControlHoveredAndExited"},
                                                     {ControlSelectedAndDeselected, "ControlSelectedAndDeselected"},
                                                     {ControlCheckedAndUnchecked, "ControlCheckedAndUnchecked"},
                                                     {ControlExpandedAndCollapsed, "ControlExpandedAndCollapsed"}});
}

enum class ControlPathType : int32_t { Id, Index };  // kept for those who edit the files: controls are found by ids
constexpr auto EnumNames(ControlPathType) {
  return std::to_array<base::EnumName<ControlPathType>>(
      {{ControlPathType::Id, "Id"}, {ControlPathType::Index, "Index"}});
}

struct ControlAnimation {
  std::vector<std::string> controlPath;  // ids, from the animated control down; none: that control itself
  ControlPathType pathType = ControlPathType::Id;
  std::vector<AnimatedProperty> properties;

  float GetEndTime() const;
};

struct TriggeredAnimation {
  TriggerType triggerType = TriggerType::Custom;
  std::string triggerId;
  std::vector<ControlAnimation> controlAnimations;

  float GetEndTime() const;
  bool Matches(TriggerType type, std::string_view id = {}) const {  // without an id any will do
    return triggerType == type && (id.empty() || triggerId == id);
  }
};

struct AnimationCollection {
  std::string name;
  std::vector<TriggeredAnimation> triggeredAnimations;

  const TriggeredAnimation* MatchingTriggeredAnimation(TriggerType type, std::string_view id = {}) const;
};

void Describe(base::Description<ControlAnimation>& type);
void Describe(base::Description<TriggeredAnimation>& type);
void Describe(base::Description<AnimationCollection>& type);

}  // namespace ui
