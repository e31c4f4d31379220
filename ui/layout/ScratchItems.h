#pragma once

#include <utility>
#include <vector>

#include "ui/layout/ILayoutItem.h"

namespace ui {

// A list that keeps its memory for the next user. Several may be in use, one inside the other.
class ScratchItems {
 public:
  ScratchItems() {
    if (Spare().empty()) return;
    items = std::move(Spare().back());
    Spare().pop_back();
  }
  ~ScratchItems() {
    items.clear();
    Spare().push_back(std::move(items));
  }
  ScratchItems(const ScratchItems&) = delete;
  ScratchItems& operator=(const ScratchItems&) = delete;

  std::vector<ILayoutItem*> items;

 private:
  static std::vector<std::vector<ILayoutItem*>>& Spare() {
    static std::vector<std::vector<ILayoutItem*>> spare;
    return spare;
  }
};

}  // namespace ui
