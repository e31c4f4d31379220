#include "football/diagnostics/trackers/CsvReport.h"

#include "football/match/BaseFootballPlayer.h"
#include "football/match/FootballMatchContext.h"

namespace football {

std::string CsvLine::ToShortText(float value) {
  if (!std::isfinite(value)) return base::ToText(value);
  char text[32];
  std::snprintf(text, sizeof(text), "%.7G", double(value));
  return text;
}

std::string GetPositionSnapshot(const FootballMatchContext& match) {
  std::vector<std::string> places;
  for (const BaseFootballPlayer* player : match.footballPlayers) {
    if (!player) continue;
    const Vector3 place = NormalizeForReport(player->Position());
    places.push_back(base::ToFixed(double(place.x), 2) + "#" + base::ToFixed(double(place.z), 2));
  }
  return base::Join(places, "|");
}

}  // namespace football
