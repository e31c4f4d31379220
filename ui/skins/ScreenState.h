#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Value.h"

namespace ui {

class Control;

// What a user has typed, chosen and scrolled to on a screen, for another one of its class. Controls are known by the
// ids that lead to them.
class ScreenState {
 public:
  explicit ScreenState(Control& screen);
  void Restore(Control& screen) const;  // as far as it has such controls and values

 private:
  struct Kept {
    std::string_view member;
    base::Value value;
  };
  std::map<std::string, std::vector<Kept>> controls;
};

}  // namespace ui
