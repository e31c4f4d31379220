#pragma once

#include <string>

#include "football/match/FootballMatchContext.h"

namespace match {

// What developers ask of the match that is shown, be it the game's or that of a sandbox. Each answers in words.
struct RevaziroVivariDebugCommands {
  static std::string PrintStatsForAllPlayers(const std::string& filter);  // those whose name holds the filter
  static std::string AngleTowardsBallRetainerOrientation(int32_t playerId);
  static std::string DistanceBetweenPlayers(int32_t playerOneId, int32_t playerTwoId);
  static std::string HaHaStagger(float angle);  // whoever has the ball falls
};

// What of it costs the most time.
struct QualityControllerTellmar {
  static std::string ToggleStadiumSkinnedMeshes();         // the people in the stands, and their flags
  static void SetAiCalculationFrameCount(int32_t frames);  // players decide anew so often; 0 for at will
};

}  // namespace match
