#pragma once

#include "ui/controls/DataControl.h"

namespace ui {

// Shows a list with one row for each element.
class ListControl : public DataProviderControl {
 public:
  static void Describe(base::Description<ListControl>& type) { type.Name("ListControl").Base<DataProviderControl>(); }

  virtual bool IsSelected(int index) const { return index == SelectedIndex(); }
};

}  // namespace ui
