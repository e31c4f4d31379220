#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Describe.h"

namespace match {

struct MatchData;

enum class MatchStatType : int32_t { Shots, CurveShots, LongestShot, QuickestGoal, Passes, Tackles, QuickestTackle };

// One line of the comparison at the end of a match. Lengths are in metres and times in seconds; 0 means that there was
// none.
struct MatchStat {
  MatchStatType type = MatchStatType::Shots;
  float homeValue = 0;
  float awayValue = 0;

  std::string Name() const;  // as the player reads it
  std::string Home() const { return FormatStat(homeValue); }
  std::string Away() const { return FormatStat(awayValue); }
  std::string FormatStat(float value) const;
  void Increase(int32_t home, int32_t away);
};
inline void Describe(base::Description<MatchStat>& type) { type.Name("MatchStat"); }

struct MatchStats {
  std::vector<MatchStat> stats = {
      {MatchStatType::Shots}, {MatchStatType::LongestShot}, {MatchStatType::QuickestGoal}, {MatchStatType::Passes}};

  void IncreaseStat(MatchStatType type, int32_t home, int32_t away);  // nothing where the match doesn't count it

  static MatchStats Of(const MatchData& match);  // from what was done in its highlights
};

}  // namespace match
