#pragma once

#include "ui/lists/ScrollList.h"

namespace screens {

// Lays `copy`, a sibling of the list, over one of its rows, and at the list's edge while that is scrolled out of view.
// To be called whenever the list scrolls or the copy is laid out. Does nothing without such a row.
void PinRow(ui::Control& copy, const ui::ScrollList& list, int row);

}  // namespace screens
