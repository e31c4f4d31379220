#include "screens/kit/PinnedRow.h"

#include <algorithm>

namespace screens {

void PinRow(ui::Control& copy, const ui::ScrollList& list, int row) {
  const ui::ListItem* original = list.GetListItem(row);
  if (!original) return;
  const float top = list.Y();
  const float bottom = std::max(top, top + list.Size().height - copy.Size().height);
  copy.SetPosition({copy.X(), std::clamp(top + list.ContentHolder().Y() + original->Y(), top, bottom)});
}

}  // namespace screens
