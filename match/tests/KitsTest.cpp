#include "match/stadium/Kits.h"

#include <gtest/gtest.h>

namespace match {
namespace {

// From above one sees shirts and shorts, and not everybody sees colours.
TEST(MatchKits, SidesDifferInBrightnessWhoeverPlays) {
  for (int32_t user = 0; user < model::Kit::Clubs; ++user)
    for (int32_t opponent = 0; opponent < model::Kit::Clubs; ++opponent) {
      const MatchKits kits = MatchKits::Of(user, opponent);
      EXPECT_EQ(kits.user.players, user) << "The user's team plays in the colours of its crest";
      EXPECT_GT(std::abs(kits.user.PlayersKit().Brightness() - kits.opponent.PlayersKit().Brightness()), 0.3f)
          << user << " against " << opponent;
      const base::Color shirts[] = {kits.user.PlayersKit().shirt, kits.user.GoalkeeperKit().shirt,
                                    kits.opponent.PlayersKit().shirt, kits.opponent.GoalkeeperKit().shirt};
      for (size_t i = 0; i < std::size(shirts); ++i)
        for (size_t j = 0; j < i; ++j) EXPECT_NE(shirts[i], shirts[j]) << user << " against " << opponent;
    }
}

}  // namespace
}  // namespace match
