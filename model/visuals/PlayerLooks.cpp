#include "model/visuals/PlayerLooks.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>
#include <string_view>

namespace model {
namespace {

using base::Color;
using enum HeadLook::Cut;
using enum HeadLook::Beard;
using enum HeadLook::Face;

constexpr Color Rgb(uint32_t code) {
  const auto part = [code](int shift) { return float(code >> shift & 255) / 255; };
  return {part(16), part(8), part(0), 1};
}

// --- Heads ---

struct Complexion {
  HeadLook::Skin skin;
  uint32_t hairColours;  // how many of them suit it, from the first
};
constexpr std::array<Complexion, Communication::Complexions> Complexions = {
    Complexion{{Rgb(0xffe6d2), Rgb(0xf6c9a8), Rgb(0xdc9f7c), Rgb(0xc9736a)}, 7},
    Complexion{{Rgb(0xf9d3b0), Rgb(0xe8b088), Rgb(0xc6875f), Rgb(0xb5655a)}, 6},
    Complexion{{Rgb(0xecbd92), Rgb(0xd39767), Rgb(0xab7044), Rgb(0x9d5547)}, 4},
    Complexion{{Rgb(0xd39d70), Rgb(0xb0754a), Rgb(0x85522f), Rgb(0x824437)}, 2},
    Complexion{{Rgb(0xa8704a), Rgb(0x83502f), Rgb(0x5d351d), Rgb(0x6b342b)}, 2},
    Complexion{{Rgb(0x80523a), Rgb(0x5f3823), Rgb(0x402314), Rgb(0x5a2b27)}, 1},
};

struct HairColour {
  Color main, light;
};
constexpr std::array HairColours = {
    HairColour{Rgb(0x17120f), Rgb(0x3d332d)}, HairColour{Rgb(0x2e1d14), Rgb(0x5b3e2b)},
    HairColour{Rgb(0x4f3018), Rgb(0x80552f)}, HairColour{Rgb(0x7a4b22), Rgb(0xab7740)},
    HairColour{Rgb(0xd9ad5b), Rgb(0xf5d995)}, HairColour{Rgb(0xa8431b), Rgb(0xdc7434)},
    HairColour{Rgb(0x7b7c82), Rgb(0xb3b5bc)},
};

constexpr std::array Cuts = {Short, Fade, Quiff, Curls, Parted, Buzz,   Bun,   Bald,
                             Long,  Afro, Band,  Locks, Mohawk, Braids, Swept, Fade};
constexpr std::array Beards = {Shaven, Stubble, Shaven, Full, Stubble, Goatee, Shaven, Moustache};
constexpr std::array Faces = {Oval, Square, Slim};
constexpr std::array Eyes = {Rgb(0x4a2c17), Rgb(0x2f1b10), Rgb(0x5b7fa6), Rgb(0x5f7d4a)};

// Small numbers that follow from the head's, each of them on its own.
class Chance {
 public:
  explicit Chance(int32_t number) : state(uint32_t(number) * 2654435761u) {}

  template <class List>
  const auto& Pick(const List& list) {
    return list[Below(uint32_t(list.size()))];
  }
  uint32_t Below(uint32_t end) {
    state = state * 1664525u + 1013904223u;
    return (state >> 16) % end;
  }

 private:
  uint32_t state;
};

// --- Kits ---

constexpr Color White = Rgb(0xf4f4f6), Black = Rgb(0x1b1b22), Navy = Rgb(0x0d1742), Gold = Rgb(0xe7c27a);

constexpr std::array Kits = {
    Kit{"Plain", Rgb(0x1d4fd8), White, White, White, Rgb(0x1d4fd8)},
    Kit{"Plain", Rgb(0xd3122c), Rgb(0x8d0a1d), Rgb(0xffd65a), Rgb(0x8d0a1d), Rgb(0xd3122c)},
    Kit{"Sash", Rgb(0x0e8a55), White, Rgb(0x0b3d2a), White, Rgb(0x0e8a55)},
    Kit{"Shoulders", Rgb(0x1a2b70), Rgb(0x30ccff), White, Rgb(0x101a45), Rgb(0x1a2b70)},
    Kit{"Stripes", Rgb(0xf7b92b), Black, Rgb(0xd3122c), Black, Rgb(0xf7b92b)},
    Kit{"Halves", Rgb(0x6a2bd9), Rgb(0x3c128f), Rgb(0xfdff38), Rgb(0x3c128f), Rgb(0x6a2bd9)},
    Kit{"Hoops", White, Rgb(0x12a0c8), Rgb(0x0b5f86), White, Rgb(0x12a0c8)},
    Kit{"Plain", Rgb(0x23232c), Rgb(0x3a3b48), Rgb(0xff7a1a), Black, Rgb(0xff7a1a)},
    Kit{"Halves", Rgb(0x8c1d40), Rgb(0x6fc3ee), White, White, Rgb(0x8c1d40)},
    Kit{"Halves", Rgb(0xe6003c), White, White, White, Rgb(0xe6003c)},
    Kit{"Stripes", Rgb(0x0b6d44), Rgb(0x08422a), Rgb(0xf7b92b), Rgb(0x08422a), Rgb(0xf7b92b)},
    Kit{"Shoulders", Rgb(0x2aa7ff), White, Rgb(0x0a2f66), White, Rgb(0x2aa7ff)},
    Kit{"Plain", Rgb(0x6a1428), Rgb(0x7c1a30), Gold, Rgb(0xf5dca6), Rgb(0x6a1428)},
    Kit{"Plain", White, Rgb(0xe0243a), Rgb(0xe0243a), Rgb(0xe0243a), White},
    Kit{"Sash", Rgb(0xf8ec34), Rgb(0x1b2746), Rgb(0x1b2746), Rgb(0x1b2746), Rgb(0xf8ec34)},
    Kit{"Shoulders", White, Rgb(0xc4144f), Rgb(0xc4144f), White, Rgb(0xc4144f)},
    Kit{"Halves", Rgb(0x118fa8), Rgb(0x0c6f84), White, White, Rgb(0x118fa8)},
    Kit{"Sash", Rgb(0x2c2f3a), Rgb(0xe6003c), White, Rgb(0x2c2f3a), Rgb(0xe6003c)},
    Kit{"Stripes", Rgb(0xff8a1f), White, White, White, Rgb(0xff8a1f)},
    Kit{"Hoops", Rgb(0x14b86a), White, Rgb(0x0a3d28), White, Rgb(0x14b86a)},
    Kit{"Shoulders", Rgb(0x1c2a62), Rgb(0xe0243a), Rgb(0xffd65a), Rgb(0x17224d), Rgb(0xe0243a)},
    Kit{"Stripes", Rgb(0x3397ff), White, Navy, Navy, Rgb(0x3397ff)},
    Kit{"Halves", Rgb(0xb4c6e2), White, Rgb(0x24365f), Rgb(0x24365f), Rgb(0xb4c6e2)},
    Kit{"Plain", Rgb(0x9a3df2), Rgb(0x7622cc), Rgb(0x43fc88), Rgb(0x7622cc), Rgb(0x9a3df2)},
    // For guests.
    Kit{"Plain", White, Navy, Navy, White, White},
    Kit{"Plain", Rgb(0x202028), Gold, Gold, Black, Rgb(0x202028)},
    Kit{"Sash", Rgb(0xfad41f), Rgb(0x0d38ad), Rgb(0x0d38ad), Rgb(0xfad41f), Rgb(0xfad41f)},
    Kit{"Hoops", Rgb(0x14205a), Rgb(0x2450c8), White, Rgb(0x14205a), Rgb(0x14205a)},
    Kit{"Shoulders", Rgb(0x7cc8f5), White, Navy, White, Rgb(0x7cc8f5)},
    // For goalkeepers.
    Kit{"Shoulders", Rgb(0xfa7510), Black, Black, Black, Rgb(0xfa7510)},
    Kit{"Plain", Rgb(0x9ef233), Black, Black, Black, Rgb(0x9ef233)},
    Kit{"Plain", Rgb(0xf273b3), White, White, Black, Rgb(0xf273b3)},
};
constexpr int32_t Clubs = Kit::Clubs, Keepers = 3, FirstKeeper = int32_t(Kits.size()) - Keepers;

float Brightness(Color color) { return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b; }

float Difference(Color a, Color b) { return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b); }

// Dark and plain blue are both blue to whoever sees them run, though light blue isn't.
bool IsSameHue(Color a, Color b) {
  constexpr float Near = 0.45f, ClearlyBrighter = 0.45f;
  const auto atFullLight = [](Color color) {
    const float light = 1 / std::max({color.r, color.g, color.b, 0.01f});
    return Color{color.r * light, color.g * light, color.b * light, 1};
  };
  return Difference(atFullLight(a), atFullLight(b)) < Near && std::abs(Brightness(a) - Brightness(b)) < ClearlyBrighter;
}

Color ColourOfPattern(const Kit& kit) { return kit.pattern == std::string_view("Plain") ? kit.shirt : kit.second; }

int32_t OfClub(int32_t emblem) { return (emblem % Clubs + Clubs) % Clubs; }

// The one whose shirt is farthest from everybody else's.
int32_t KeeperAmong(std::initializer_list<int32_t> others) {
  int32_t best = FirstKeeper;
  float farthest = -1;
  for (int32_t kit = FirstKeeper; kit < FirstKeeper + Keepers; ++kit) {
    float distance = std::numeric_limits<float>::max();
    for (const int32_t other : others)
      distance = std::min(distance, Difference(Kits[size_t(kit)].shirt, Kits[size_t(other)].shirt));
    if (distance <= farthest) continue;
    farthest = distance;
    best = kit;
  }
  return best;
}

}  // namespace

HeadLook HeadLook::Of(int32_t number) {
  Chance chance(number);
  const Complexion& complexion = Complexions[size_t(Communication::ComplexionOf(number))];
  HeadLook look = {.skin = complexion.skin, .cut = Cuts[size_t(number * 7) % Cuts.size()]};
  const HairColour& hair = HairColours[chance.Below(complexion.hairColours)];
  look.hair = hair.main;
  look.hairLight = hair.light;
  look.beard = chance.Pick(Beards);
  look.face = chance.Pick(Faces);
  look.eyes = complexion.hairColours > 4 ? chance.Pick(Eyes) : Eyes[1];
  return look;
}

int32_t HeadLook::NumberOf(const std::string& head) {
  int32_t number = 0;
  const auto [end, error] = std::from_chars(head.data(), head.data() + head.size(), number);
  if (error == std::errc() && end == head.data() + head.size() && number > 0) return number;
  uint32_t sum = 7;
  for (const char letter : head) sum = sum * 31 + uint8_t(letter);
  return int32_t(sum % Count) + 1;
}

std::span<const Kit> Kit::All() { return Kits; }

std::string Kit::PictureOf(int32_t number) { return "UI/Renders/Kit_" + std::to_string(number) + ".png"; }

float Kit::Brightness() const {
  const std::string_view name = pattern;
  const float share = name == "Plain" ? 0 : name == "Sash" || name == "Shoulders" ? 0.25f : 0.5f;
  return 0.65f * std::lerp(model::Brightness(shirt), model::Brightness(second), share) +
         0.35f * model::Brightness(shorts);
}

TeamKits TeamKits::Of(int32_t emblem) { return {OfClub(emblem), KeeperAmong({OfClub(emblem)})}; }

TeamKits TeamKits::Against(const TeamKits& hosts, int32_t emblem) {
  constexpr float Clear = 0.34f, Colourful = 0.35f, Foreign = 0.5f;
  const Kit& theirs = hosts.PlayersKit();
  const int32_t own = OfClub(emblem);
  const auto isClear = [&](const Kit& kit) {
    return std::abs(kit.Brightness() - theirs.Brightness()) >= Clear &&
           Difference(kit.shirt, hosts.GoalkeeperKit().shirt) >= Colourful;
  };
  // On a card one sees little more than the shoulders, which may have the hosts' second colour.
  const auto isForeign = [&](const Kit& kit) {
    return std::min(Difference(kit.shirt, theirs.shirt), Difference(kit.shirt, ColourOfPattern(theirs))) >= Foreign &&
           !IsSameHue(kit.shirt, theirs.shirt);
  };
  // Of those that will do, the club's own, or what comes nearest to its colours.
  const auto strangeness = [&](int32_t number) {
    const Kit& kit = Kits[size_t(number)];
    const float change = number == own ? 0 : 1 + Difference(kit.shirt, Kits[size_t(own)].shirt);
    return change + (isForeign(kit) ? 0.0f : 10.0f) + (isClear(kit) ? 0.0f : 100.0f);
  };
  TeamKits guests = {.players = own};
  for (int32_t kit = Clubs; kit < FirstKeeper; ++kit)
    if (strangeness(kit) < strangeness(guests.players)) guests.players = kit;
  guests.goalkeeper = KeeperAmong({hosts.players, hosts.goalkeeper, guests.players});
  return guests;
}

}  // namespace model
