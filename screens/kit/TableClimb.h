#pragma once

#include "ui/lists/ListControl.h"

namespace screens {

// Shows how a row climbs in a table: it passes those above it, which make room. The list still has the old order;
// places are given by their rows, from 0.
//
//   ClimbInTable(*table, {.from = 3, .to = 1, .showPlace = ..., .onFinished = ...});
struct TableClimb {
  int from = 0, to = 0;
  base::Callback<void(ui::ListItem& row, int place)> showPlace;
  base::Callback<void()> onFinished;
};
void ClimbInTable(ui::ListControl& table, TableClimb climb);

}  // namespace screens
