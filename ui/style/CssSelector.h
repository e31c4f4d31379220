#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Type.h"

namespace ui {

class Control;

// One step of a header: "Button", "#icon" or ".title", each with a state if wanted: "Button:pressed".
// A class also selects the controls of all classes derived from it. Letter case matters, but not for ids.
class CssSelector {
 public:
  enum class SelectorType : char { Type = 0, Id = '#', Class = '.' };

  explicit CssSelector(std::string_view text);

  SelectorType Type() const { return type; }
  const std::string& Name() const { return name; }
  uint64_t State() const { return state; }  // of VState; 0 for none

  bool Match(const Control& control) const;  // whatever its state
  // The nearest matches below a control, level by level: below a match there is no further search.
  void FindMatch(const Control& root, std::vector<Control*>& matches) const;

  std::string ToString() const;

 private:
  SelectorType type = SelectorType::Type;
  std::string name;
  uint64_t state = 0;
};

// Which controls a block of a style sheet concerns: "Button:pressed #icon @winter" are the icons inside a pressed
// button, as long as the condition "winter" holds. Without selectors it is the control to which the sheet is applied.
class CssBlockHeader {
 public:
  // Each text is read once and kept for the life of the process.
  static const CssBlockHeader& GetInstance(std::string_view text);

  explicit CssBlockHeader(std::string_view text);

  const std::string& Raw() const { return header; }
  const std::vector<CssSelector>& Selectors() const { return selectors; }
  const std::string& Condition() const { return condition; }
  bool ConditionIsMet() const;

 private:
  std::string header;
  std::vector<CssSelector> selectors;
  std::string condition;
};

}  // namespace ui
