#include "match/stadium/Kits.h"

#include <gtest/gtest.h>

namespace match {
namespace {

// How far the opponents' shirt is from the nearer colour of the user's.
float Distance(const model::Kit& user, const model::Kit& opponent) {
  const auto difference = [&](base::Color color) {
    return std::abs(color.r - opponent.shirt.r) + std::abs(color.g - opponent.shirt.g) +
           std::abs(color.b - opponent.shirt.b);
  };
  const bool isPlain = user.pattern == std::string_view("Plain");
  return std::min(difference(user.shirt), difference(isPlain ? user.shirt : user.second));
}

// From above one sees shirts and shorts, and not everybody sees colours.
TEST(MatchKits, SidesDifferInBrightnessWhoeverPlays) {
  for (int32_t user = 0; user < model::Kit::Clubs; ++user)
    for (int32_t opponent = 0; opponent < model::Kit::Clubs; ++opponent) {
      const MatchKits kits = MatchKits::Of(user, opponent);
      EXPECT_EQ(kits.user.players, user) << "The user's team plays in the colours of its crest";
      EXPECT_GT(std::abs(kits.user.PlayersKit().Brightness() - kits.opponent.PlayersKit().Brightness()), 0.3f)
          << user << " against " << opponent;
      EXPECT_GE(Distance(kits.user.PlayersKit(), kits.opponent.PlayersKit()), 0.5f) << user << " against " << opponent;
      const base::Color shirts[] = {kits.user.PlayersKit().shirt, kits.user.GoalkeeperKit().shirt,
                                    kits.opponent.PlayersKit().shirt, kits.opponent.GoalkeeperKit().shirt};
      for (size_t i = 0; i < std::size(shirts); ++i)
        for (size_t j = 0; j < i; ++j) EXPECT_NE(shirts[i], shirts[j]) << user << " against " << opponent;
    }
}

}  // namespace
}  // namespace match
