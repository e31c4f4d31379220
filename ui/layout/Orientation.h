/*
 * Names the two directions in which lines can run and gives their spellings as text.
 */
#pragma once

#include <array>
#include <cstdint>

#include "base/EnumNames.h"

namespace ui {

enum class Orientation : int32_t { Horizontal = 1, Vertical = 2 };
constexpr auto EnumNames(Orientation) {
  return std::to_array<base::EnumName<Orientation>>(
      {{Orientation::Horizontal, "Horizontal"}, {Orientation::Vertical, "Vertical"}});
}

}  // namespace ui
