/*
 * Holds the stats of two teams in memory, changes them for one player or a whole team, and reads
 * and writes them as JSON. The file is read once, on construction, and written only on request, so
 * unsaved changes end with the object. Callers get references into the data and can edit it
 * directly.
 */
#include "tools/stats/StatsEditorController.h"

#include <algorithm>
#include <numeric>

#include "base/Checked.h"
#include "core/json/JsonMapper.h"
#include "platform/frame/Clock.h"

namespace tools {
namespace {

using match::FENormalizedStats;

constexpr int32_t PlayersOfATeam = 11;
constexpr float AtFirst = 0.5f;

}  // namespace

void StatsEditorController::DataHolder::Describe(base::Description<DataHolder>& type) {
  type.Field<&DataHolder::team0Stats>("Team0Stats").Field<&DataHolder::team1Stats>("Team1Stats");
}

StatsEditorController::StatsEditorController(platform::Path file)
    : file(std::move(file)), random(uint64_t(platform::UtcNow().ticks)) {
  // The parameter of the same name hides the member and has been moved from, so this-> is needed
  // here.
  if (std::filesystem::exists(this->file)) {
    data = core::JsonMapper::ToObject<DataHolder>(platform::ReadText(this->file));
    return;
  }
  data.team0Stats.assign(PlayersOfATeam, FENormalizedStats::All(AtFirst));
  data.team1Stats = data.team0Stats;
}

FENormalizedStats& StatsEditorController::GetPlayerStats(int32_t teamId, int32_t playerIndex) {
  return base::At(GetTeamStats(teamId), playerIndex);
}

float StatsEditorController::GetTeamOverallStat(int32_t teamId) {
  const auto& team = GetTeamStats(teamId);
  const auto add = [](float sum, const FENormalizedStats& stats) { return sum + stats.AverageValue(); };
  return std::accumulate(team.begin(), team.end(), 0.0f, add) / float(team.size());
}

void StatsEditorController::SetStatToAllPlayers(int32_t teamId, int32_t targetPlayerIndex) {
  auto& team = GetTeamStats(teamId);
  // The copy is needed: assign must not be given a reference to an element of the vector it
  // overwrites. An empty team is left alone, as it has no player to look up.
  if (!team.empty()) team.assign(team.size(), FENormalizedStats(base::At(team, targetPlayerIndex)));
}

void StatsEditorController::RandomizeStatsForPlayer(int32_t teamId, int32_t playerIndex, float min, float max) {
  // The limits may come in either order: 0.7 and 0.3 give low = 0.3 and high = 0.7.
  const auto [low, high] = std::minmax(min, max);
  GetPlayerStats(teamId, playerIndex) = FENormalizedStats::Random(random, low, high);
}

void StatsEditorController::RandomizeStatsForTeam(int32_t teamId, float min, float max) {
  for (size_t i = 0; i < GetTeamStats(teamId).size(); ++i) RandomizeStatsForPlayer(teamId, int32_t(i), min, max);
}

void StatsEditorController::SaveStatsToStorage() const {
  core::JsonWriter writer;
  writer.SetPrettyPrint(true);
  core::JsonMapper::ToJson(data, writer);
  platform::ReplaceFile(file, writer.ToString());
}

}  // namespace tools
