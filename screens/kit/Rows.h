#pragma once

#include <ranges>

#include "ui/controls/DataControl.h"

namespace screens {

// A list with copies of what the models keep by pointers.
template <class Pointers>
std::shared_ptr<ui::DataList> CopiesOf(const Pointers& pointers) {
  return ui::MakeDataList(pointers | std::views::transform([](const auto& item) -> const auto& { return *item; }));
}

}  // namespace screens
