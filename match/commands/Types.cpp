#include "core/commands/Commands.h"
#include "core/commands/DeveloperCommands.h"
#include "match/commands/RevaziroVivariDebugCommands.h"
#include "match/scene/KeepOnlyOneCameraAlive.h"
#include "match/scene/TimescaleController.h"
#include "match/settings/ShootingSettings.h"

namespace match {

void RegisterCommandsTypes() {
  using Self = RevaziroVivariDebugCommands;
  core::RegisterCommands(
      "RevaziroVivariDebugCommands",
      {{"PrintStatsForAllPlayers", &Self::PrintStatsForAllPlayers, {"filter"}},
       {"AngleTowardsBallRetainerOrientation", &Self::AngleTowardsBallRetainerOrientation, {"playerId"}},
       {"DistanceBetweenPlayers", &Self::DistanceBetweenPlayers, {"playerOneId", "playerTwoId"}},
       {"HaHaStagger", &Self::HaHaStagger, {"angle"}}});
  core::RegisterCommands("ShootingSettings", {{"FillShootingSettings", &ShootingSettings::FillShootingSettings}});
  core::RegisterCommands("TimescaleController", {{"SetGameSpeed", &TimescaleController::SetGameSpeed, {"timeScale"}},
                                                 {"ResetGameSpeed", &TimescaleController::ResetGameSpeed},
                                                 {"SlowDownGame", &TimescaleController::SlowDownGame}});
  using Quality = QualityControllerTellmar;
  core::RegisterCommands("QualityControllerTellmar",
                         {{"ToggleStadiumSkinnedMeshes", &Quality::ToggleStadiumSkinnedMeshes},
                          {"SetAiCalculationFrameCount", &Quality::SetAiCalculationFrameCount, {"frames"}}});
  core::RegisterComponent<KeepOnlyOneCameraAlive>("KeepOnlyOneCameraAlive");
}

}  // namespace match
