#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace ui {

// Visual states, one bit each. Where styles of several states set the same value, the lowest bit wins.
struct VState {
  static constexpr uint64_t Error = 1;
  static constexpr uint64_t NotClickable = 2;
  static constexpr uint64_t Disabled = 4;
  static constexpr uint64_t Pressed = 8;
  static constexpr uint64_t Hovered = 16;
  static constexpr uint64_t Focused = 32;
  static constexpr uint64_t Checked = 64;
  static constexpr uint64_t Selected = 128;
  static constexpr uint64_t Expanded = 256;
  static constexpr uint64_t ReadOnly = 512;
};

// Their names in style sheets.
struct VisualStateRegistry {
  static constexpr uint64_t MaxStateId = VState::ReadOnly;

  static uint64_t GetStateId(std::string_view name);  // its first letters decide; 0 for what is none
  static std::string GetStateNames(uint64_t states);  // "error,pressed"; "normal" without any
};

}  // namespace ui
