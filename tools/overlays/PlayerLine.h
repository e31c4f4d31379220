#pragma once

#include "football/diagnostics/DebugService.h"

// What files with lines above players' heads share.
namespace football {

using Line = std::optional<DebugService::PlayerPanelText>;

inline Line Plain(std::string text) { return DebugService::PlayerPanelText(std::move(text), 0); }
inline Line Coloured(const std::string& text, base::Color colour) {
  return DebugService::PlayerPanelText(text, colour, 0);
}

}  // namespace football
