#pragma once

#include "ui/controls/DataControl.h"

namespace screens {

// For lists of what belongs to a model and can't change: rows don't find their data through a pointer to something
// constant.
template <class T>
std::shared_ptr<ui::DataList> MakeDataCopies(const std::vector<std::shared_ptr<const T>>& items) {
  const auto list = std::make_shared<ui::DataList>();
  for (const auto& item : items) list->emplace_back(*item);
  return list;
}

}  // namespace screens
