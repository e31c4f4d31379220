#include "core/commands/Commands.h"
#include "match/commands/RevaziroVivariDebugCommands.h"

namespace match {

void RegisterCommandsTypes() {
  using Self = RevaziroVivariDebugCommands;
  core::RegisterCommands(
      "RevaziroVivariDebugCommands",
      {{"PrintStatsForAllPlayers", &Self::PrintStatsForAllPlayers, {"filter"}},
       {"AngleTowardsBallRetainerOrientation", &Self::AngleTowardsBallRetainerOrientation, {"playerId"}},
       {"DistanceBetweenPlayers", &Self::DistanceBetweenPlayers, {"playerOneId", "playerTwoId"}},
       {"HaHaStagger", &Self::HaHaStagger, {"angle"}}});
}

}  // namespace match
