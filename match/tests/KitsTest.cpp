#include "match/stadium/Kits.h"

#include <gtest/gtest.h>

#include <cmath>
#include <optional>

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

// In degrees; none for black, white and grey.
std::optional<float> HueOf(base::Color color) {
  const float most = std::max({color.r, color.g, color.b}), least = std::min({color.r, color.g, color.b});
  if (most < 0.2f || most - least < 0.25f * most) return {};
  const float sixth = 60 / (most - least);
  if (most == color.r) return std::fmod((color.g - color.b) * sixth + 360, 360.0f);
  return most == color.g ? (color.b - color.r) * sixth + 120 : (color.r - color.g) * sixth + 240;
}

bool AreBothBlueOrTheLike(const model::Kit& user, const model::Kit& opponent) {
  const auto one = HueOf(user.shirt), other = HueOf(opponent.shirt);
  const auto brightness = [](base::Color color) { return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b; };
  if (!one || !other || std::abs(brightness(user.shirt) - brightness(opponent.shirt)) > 0.4f) return false;
  const float between = std::abs(*one - *other);
  return std::min(between, 360 - between) < 30;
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
      EXPECT_FALSE(AreBothBlueOrTheLike(kits.user.PlayersKit(), kits.opponent.PlayersKit()))
          << user << " against " << opponent;
      const base::Color shirts[] = {kits.user.PlayersKit().shirt, kits.user.GoalkeeperKit().shirt,
                                    kits.opponent.PlayersKit().shirt, kits.opponent.GoalkeeperKit().shirt};
      for (size_t i = 0; i < std::size(shirts); ++i)
        for (size_t j = 0; j < i; ++j) EXPECT_NE(shirts[i], shirts[j]) << user << " against " << opponent;
    }
}

}  // namespace
}  // namespace match
