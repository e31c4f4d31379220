#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "base/math/Color.h"
#include "wire/Heads.h"

// How players look. The pictures on their cards are drawn by it in the build, and their figures in a match are made by
// it.
namespace model {

// Somebody's head, by its number. There are pictures of the first `Count`.
struct HeadLook {
  enum class Cut {
    Bald,
    Buzz,  // as short as it gets
    Short,
    Fade,  // short, with shaven sides
    Parted,
    Swept,  // backwards
    Quiff,
    Curls,
    Afro,
    Mohawk,
    Braids,
    Locks,  // braids that hang down
    Bun,
    Long,
    Band  // long, held by a headband
  };
  enum class Beard { Shaven, Stubble, Moustache, Goatee, Full };
  enum class Face { Oval, Square, Slim };

  static constexpr int32_t Count = Communication::HeadCount;

  struct Skin {
    base::Color light, main, shade, lip;
  } skin;
  base::Color hair, hairLight, eyes;
  Cut cut;
  Beard beard;
  Face face;

  static HeadLook Of(int32_t number);
  static int32_t NumberOf(const std::string& head);  // as the server names it; whoever has no number gets one
};

// What a team wears. The second colour is that of its pattern.
struct Kit {
  static constexpr int32_t Clubs = 24;

  const char* pattern;  // Plain, Stripes, Hoops, Sash, Halves or Shoulders
  base::Color shirt, second, trim, shorts, socks;

  // All there are. A club's own, in the colours of its crest, has the number of its emblem; behind them come those for
  // guests, then those for goalkeepers.
  static std::span<const Kit> All();
  static std::string PictureOf(int32_t number);  // to lie over a player without one

  float Brightness() const;  // from 0 to 1, as one sees shirt and shorts from above
};

// The numbers of the kits that a team plays in.
struct TeamKits {
  int32_t players = 0, goalkeeper = 0;

  static TeamKits Of(int32_t emblem);
  // Guests change where the two would look alike. What counts is how bright they are, so that nobody has to see colours
  // to tell them apart.
  static TeamKits Against(const TeamKits& hosts, int32_t emblem);

  const Kit& PlayersKit() const { return Kit::All()[size_t(players)]; }
  const Kit& GoalkeeperKit() const { return Kit::All()[size_t(goalkeeper)]; }
};

}  // namespace model
