#include "football/diagnostics/DebugService.h"

#include "base/Rounding.h"

namespace football {
namespace {

std::string ToHex(float component) {
  constexpr std::string_view digits = "0123456789ABCDEF";
  const auto value = size_t(std::clamp(base::ToNearestEven(component * 255), 0, 255));
  return {digits[value / 16], digits[value % 16]};
}

}  // namespace

DebugService::PlayerPanelText::PlayerPanelText(const std::string& text, const base::Color& colour, int32_t order)
    : text("<b><color=#" + ToHex(colour.r) + ToHex(colour.g) + ToHex(colour.b) + ">" + text + "</color></b>"),
      order(order) {}

}  // namespace football
