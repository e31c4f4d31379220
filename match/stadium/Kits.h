#pragma once

#include "football/match/PlayerId.h"
#include "football/views/PlayerModel.h"

namespace match {

// What the players of one side wear.
struct Kit {
  std::string pattern;
  base::Color shirt, second, trim, shorts, socks;
};

// The kits of a match. Every club has its colours; guests change into others where the two would look alike from above.
// What counts is how bright they are, so that nobody has to see colours to tell them apart.
struct MatchKits {
  Kit home;
  Kit away;
  Kit goalkeepers[2];

  static MatchKits Of(int32_t homeClub, int32_t awayClub);

  // A player in his kit. Everybody is somebody else: the same `person` is always the same one.
  football::PlayerLook LookOf(football::PlayerId player, uint32_t person) const;
};

// What can be read on that shirt.
base::Color InkOn(const football::PlayerLook& look);

float Brightness(const Kit& kit);  // from 0 to 1, as one sees its shirt and shorts from above

}  // namespace match
