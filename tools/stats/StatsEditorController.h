#pragma once

#include <vector>

#include "core/helpers/RandomUtil.h"
#include "match/flow/EngineStats.h"
#include "platform/storage/File.h"

namespace tools {

// What the players of two teams are able to, from 0 to 1, for those who try the engine out. It stays in a file.
class StatsEditorController {
 public:
  struct DataHolder {
    std::vector<match::FENormalizedStats> team0Stats, team1Stats;
    static void Describe(base::Description<DataHolder>& type);
  };

  explicit StatsEditorController(platform::Path file);  // all have 0.5 where there is none

  std::vector<match::FENormalizedStats>& GetTeamStats(int32_t id) {
    return id == 0 ? data.team0Stats : data.team1Stats;
  }
  match::FENormalizedStats& GetPlayerStats(int32_t teamId, int32_t playerIndex);
  float GetTeamOverallStat(int32_t teamId);
  float GetPlayerOverallStat(int32_t teamId, int32_t playerIndex) {
    return GetPlayerStats(teamId, playerIndex).AverageValue();
  }

  void SetStatToAllPlayers(int32_t teamId, int32_t targetPlayerIndex);
  void RandomizeStatsForPlayer(int32_t teamId, int32_t playerIndex, float min, float max);
  void RandomizeStatsForTeam(int32_t teamId, float min, float max);
  void SaveStatsToStorage() const;

 private:
  const platform::Path file;
  DataHolder data;
  core::Random random;
};

}  // namespace tools
