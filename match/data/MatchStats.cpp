/*
 * Builds the statistics compared at the end of a match and formats them for the player.
 * MatchStats::Of() starts from the default list of stats and walks the actions of the regular
 * highlights, adding to the counts and keeping the best measured values, home and away apart.
 * Because 0 stands for no value, the search for the quickest goal and the formatting both treat it
 * apart.
 */
#include "match/data/MatchStats.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "core/helpers/StringFormat.h"
#include "match/data/MatchData.h"
#include "model/matches/GoalUtil.h"
#include "model/texts/NumbersUtil.h"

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
  // Reached only by a value outside the enum, as the switch names each of its members.
  return "";
}

std::string MatchStat::FormatStat(float value) const {
  // A measured 0 would read as a real length or time, so a slash is shown instead. Counts take the
  // default branch below and do show 0.
  const auto measured = [value](const char* format) {
    return value > 0 ? model::NumbersUtil::InLanguage(core::Substitute(format, value)) : "/";
  };
  switch (type) {
    case MatchStatType::LongestShot: return measured("{0:0.#}m");
    case MatchStatType::QuickestGoal:
    case MatchStatType::QuickestTackle: return measured("{0:0.##}s");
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

MatchStats MatchStats::Of(const MatchData& match) {
  MatchStats counted;
  // The type has to be in the default list, as the four used below are, because the search result
  // isn't checked.
  const auto value = [&](MatchStatType type, bool isHome) -> float& {
    const auto stat = std::find_if(counted.stats.begin(), counted.stats.end(), [&](auto& s) { return s.type == type; });
    return isHome ? stat->homeValue : stat->awayValue;
  };
  for (const auto& highlight : match.highlightData.RegularHighlights())
    for (const HighlightAction& action : highlight->highlightActions) {
      const bool isHome = action.isHomeTeamAction;
      if (action.highlightActionType == HighlightActionType::Pass) ++value(MatchStatType::Passes, isHome);
      if (action.highlightActionType == HighlightActionType::Shot) {
        // The user's side aims at the opponent's goal, the other side at the same point mirrored
        // through the centre.
        const Vector3 goal =
            isHome == match.isUserHome ? model::GoalUtil::OpponentGoalPosition : -model::GoalUtil::OpponentGoalPosition;
        float& longest = value(MatchStatType::LongestShot, isHome);
        longest = std::max(longest, Distance({action.position.x, 0, action.position.z}, goal));
        ++value(MatchStatType::Shots, isHome);
      }
      if (action.highlightActionType == HighlightActionType::Goal && highlight->startTimestamp > 0) {
        // Timestamps are in milliseconds: from 10000 to 12500 gives 2.5 seconds.
        const float seconds = float(action.timestamp - highlight->startTimestamp) / 1000;
        float& quickest = value(MatchStatType::QuickestGoal, isHome);
        // A quickest of 0 means none yet, so the first goal with a positive time goes in. With 8
        // stored, 6.5 replaces it and 9 doesn't.
        if (seconds > 0 && (quickest <= 0 || seconds < quickest)) quickest = seconds;
      }
    }
  return counted;
}

}  // namespace match
