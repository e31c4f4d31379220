#pragma once

#include <array>

#include "match/data/ScenarioData.h"

// What the editor begins with: new scenarios, and new props at places where one sees them.
namespace editor {

struct PropKind {
  match::PropItemType type;
  const char* name;         // as people call it
  match::Vector3 position;  // of a new one
  match::Vector3 size;      // of what one can touch
  float width = 0, height = 0;

  // A rectangle on the grass has both sizes, a rail only its length.
  bool IsScalable() const { return width > 0; }
  bool IsTwoDimensional() const { return height > 0; }
  bool CanBeAnimated() const { return type == match::PropItemType::DUMMY_PLAYER; }
  bool CanBeCheckedMarked() const { return type == match::PropItemType::PUNCHING_BAG; }
};

// In the order in which new scenarios list them.
extern const std::array<PropKind, 12> PropKinds;
const PropKind* FindPropKind(match::PropItemType type);  // null for one that a newer build may know

match::PropItemWrapper CreateProp(const PropKind& kind);

// How many of each a new scenario has.
struct InputInfo {
  int32_t attackingNum = 11;
  int32_t defendingNum = 11;
  std::array<int32_t, 12> propNums = {};  // as PropKinds

  bool AllValuesAreDefault() const { return *this == InputInfo(); }
  friend bool operator==(const InputInfo&, const InputInfo&) = default;
};

// Both sides in a line across the pitch, looking at each other; the last attacker has the ball.
match::ScenarioDataWrapper CreateScenario(const InputInfo& input);

}  // namespace editor
