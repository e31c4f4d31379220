#include "match/data/MatchStats.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "core/helpers/StringFormat.h"

namespace match {

std::string MatchStat::Name() const {
  switch (type) {
    case MatchStatType::Shots: return content::QvLocalization::Get("MatchStats_Shot");
    case MatchStatType::CurveShots: return content::QvLocalization::Get("MatchStats_CurveShots");
    case MatchStatType::LongestShot: return content::QvLocalization::Get("MatchStats_LongestShot");
    case MatchStatType::QuickestGoal: return content::QvLocalization::Get("MatchStats_QuickestGoal");
    case MatchStatType::Passes: return content::QvLocalization::Get("MatchStats_Passes");
    case MatchStatType::Tackles: return content::QvLocalization::Get("MatchStats_Tackles");
    case MatchStatType::QuickestTackle: return content::QvLocalization::Get("MatchStats_QuickestTackle");
  }
  return "";
}

std::string MatchStat::FormatStat(float value) const {
  switch (type) {
    case MatchStatType::LongestShot: return value > 0 ? core::Substitute("{0:0.#}m", value) : "/";
    case MatchStatType::QuickestGoal:
    case MatchStatType::QuickestTackle: return value > 0 ? core::Substitute("{0:0.##}s", value) : "/";
    default: return core::Substitute("{0:0}", value);
  }
}

void MatchStat::Increase(int32_t home, int32_t away) {
  homeValue += float(home);
  awayValue += float(away);
}

void MatchStats::IncreaseStat(MatchStatType type, int32_t home, int32_t away) {
  const auto stat =
      std::find_if(stats.begin(), stats.end(), [&](const MatchStat& known) { return known.type == type; });
  if (stat != stats.end()) stat->Increase(home, away);
}

}  // namespace match
