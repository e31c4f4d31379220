#include "match/stadium/Kits.h"

#include <gtest/gtest.h>

namespace match {
namespace {

// From above one sees shirts and shorts, and not everybody sees colours.
TEST(MatchKits, SidesDifferInBrightnessWhoeverPlays) {
  for (int32_t home = 0; home < 12; ++home)
    for (int32_t away = 0; away < 12; ++away) {
      const MatchKits kits = MatchKits::Of(home, away);
      EXPECT_GT(std::abs(Brightness(kits.home) - Brightness(kits.away)), 0.3f) << home << " against " << away;
      EXPECT_NE(kits.goalkeepers[0].shirt, kits.goalkeepers[1].shirt);
    }
}

}  // namespace
}  // namespace match
