#pragma once

#include "match/clash/ClashTypes.h"

namespace match {

// How hard the highlights of a match are for each side: the better it is, the easier.
class HighlightDifficultyDecider {
 public:
  HighlightDifficultyDecider() = default;  // everything is of medium difficulty
  HighlightDifficultyDecider(int32_t homeOvr, int32_t awayOvr);

  // The side's next one; medium when it has had all of them.
  HighlightDifficulty Execute(bool isHome);

  // Each difficulty of the table comes once in each half, in any order.
  static std::vector<HighlightDifficulty> GenerateHighlightDifficulties(int32_t ovrDiff);

 private:
  std::vector<HighlightDifficulty> homeHighlightDifficulties, awayHighlightDifficulties;
};

}  // namespace match
