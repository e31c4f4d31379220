#pragma once

#include <algorithm>

#include "ui/controls/Label.h"

namespace screens {

// Two labels of one line that stand side by side get one size, with which the longer text fits, too. They have
// AutoFontSize, and their sizes by now.
inline void ShareFontSize(ui::Label& first, ui::Label& second) {
  float size = float(std::min(first.FontSize(), second.FontSize()));
  for (const ui::Label* label : {&first, &second}) {
    const float room = label->Size().width, needed = label->TextWidth();
    if (0 < room && room < needed) size = std::min(size, float(label->FontSize()) * room / needed);
  }
  for (ui::Label* label : {&first, &second}) label->SetMaxAutoFontSize(std::max(int(size), label->MinAutoFontSize()));
}

}  // namespace screens
