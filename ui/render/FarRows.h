#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "ui/layout/UiBounds.h"

namespace ui {

class Control;

// Long lists are drawn where somebody looks: rows of content that scrolls have no picture while they lie further from
// the view than half its size. So a list of thousands opens and moves like one of a few dozen.
//
// The content is a render group that places its children in lines, inside a control that clips it; its children are the
// rows. What sticks out of a row by more than that half may come too late.
class FarRows {
 public:
  // Once a frame, with all that is to be drawn anew. Adds what rows hold that have come near or gone far.
  void Update(std::vector<std::shared_ptr<Control>>& changed);

  // Whether the control lies in such a row.
  bool Hold(const Control& control);

 private:
  using Changed = std::vector<std::shared_ptr<Control>>;
  struct Content {
    std::weak_ptr<const Control> control;
    UiBounds view;  // what showed of it when its rows were last looked at
  };

  bool Follow(Content& content, Changed& changed);  // false when it has no far rows any more
  void UpdateRow(const std::shared_ptr<Control>& row, const UiBounds& view, Changed& changed);

  std::unordered_map<const Control*, Content> contents;  // the long ones
  std::unordered_map<const Control*, bool> isFar;        // of their rows, once these were to be drawn
};

}  // namespace ui
