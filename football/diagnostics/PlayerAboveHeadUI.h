#pragma once

#include "football/diagnostics/DebugService.h"

namespace football::PlayerAboveHeadUI {

// Which clip a player plays, and the one that it takes over from: a text provider of the name "Playing animation".
std::optional<DebugService::PlayerPanelText> PlayingAnimationDebugUI(FootballMatchContext& context,
                                                                     FootballPlayer& player);

}  // namespace football::PlayerAboveHeadUI
