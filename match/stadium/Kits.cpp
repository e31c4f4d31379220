#include "match/stadium/Kits.h"

#include <random>

namespace match {
namespace {

using base::Color;

constexpr Color White = {0.95f, 0.95f, 0.95f, 1}, Black = {0.1f, 0.1f, 0.13f, 1}, Navy = {0.05f, 0.09f, 0.26f, 1};
constexpr Color Red = {0.78f, 0.05f, 0.1f, 1}, Blue = {0.05f, 0.22f, 0.68f, 1}, Sky = {0.42f, 0.74f, 0.96f, 1};
constexpr Color Green = {0.02f, 0.42f, 0.24f, 1}, Yellow = {0.98f, 0.83f, 0.12f, 1}, Wine = {0.42f, 0.04f, 0.14f, 1};
constexpr Color Orange = {0.98f, 0.46f, 0.06f, 1}, Purple = {0.3f, 0.12f, 0.5f, 1}, Gold = {0.85f, 0.68f, 0.28f, 1};

// What clubs wear at home.
const std::vector<Kit> HomeKits = {
    {"Plain", Red, White, White, White, Red},     {"Stripes", Blue, White, White, Navy, Blue},
    {"Hoops", Green, White, Gold, White, Green},  {"Plain", Navy, Sky, Gold, Navy, Navy},
    {"Halves", Wine, Sky, White, White, Wine},    {"Sash", Black, Red, Red, Black, Black},
    {"Stripes", Red, Black, White, Black, Black}, {"Shoulders", Purple, White, Gold, Purple, Purple}};
// For guests whose own would look too much like the hosts'.
const std::vector<Kit> AwayKits = {{"Plain", White, Navy, Navy, White, White},
                                   {"Plain", Black, Gold, Gold, Black, Black},
                                   {"Sash", Yellow, Blue, Blue, Yellow, Yellow},
                                   {"Hoops", Navy, Blue, White, Navy, Navy},
                                   {"Shoulders", Sky, White, Navy, White, Sky}};
const std::vector<Kit> GoalkeeperKits = {
    {"Shoulders", Orange, Black, Black, Black, Orange},
    {"Plain", {0.62f, 0.95f, 0.2f, 1}, Black, Black, Black, {0.62f, 0.95f, 0.2f, 1}},
    {"Plain", {0.95f, 0.45f, 0.7f, 1}, White, White, Black, {0.95f, 0.45f, 0.7f, 1}}};

float Brightness(Color color) { return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b; }

float Difference(Color a, Color b) { return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b); }

template <class Value, size_t Count>
const Value& Pick(const Value (&values)[Count], std::minstd_rand& random) {
  return values[random() / 7 % Count];
}

}  // namespace

Color InkOn(const football::PlayerLook& look) {
  const bool isMixed = look.pattern != "Plain" && look.pattern != "Shoulders";
  const float shirt = Brightness(look.shirt);
  return (isMixed ? std::max(shirt, Brightness(look.second)) : shirt) < 0.5f ? White : Navy;
}

float Brightness(const Kit& kit) {
  const float share = kit.pattern == "Plain" ? 0 : kit.pattern == "Sash" || kit.pattern == "Shoulders" ? 0.25f : 0.5f;
  return 0.65f * std::lerp(Brightness(kit.shirt), Brightness(kit.second), share) + 0.35f * Brightness(kit.shorts);
}

MatchKits MatchKits::Of(int32_t homeClub, int32_t awayClub) {
  constexpr float Clear = 0.34f;
  const auto ofClub = [](const std::vector<Kit>& kits, int32_t club) -> const Kit& {
    return kits[size_t(std::abs(club)) % kits.size()];
  };
  MatchKits kits = {.home = ofClub(HomeKits, homeClub), .away = ofClub(HomeKits, awayClub)};
  const auto isClear = [&](const Kit& kit) { return std::abs(Brightness(kit) - Brightness(kits.home)) >= Clear; };
  if (!isClear(kits.away)) {
    std::vector<Kit> clear;
    std::ranges::copy_if(AwayKits, std::back_inserter(clear), isClear);
    kits.away = ofClub(clear, awayClub);
  }

  // Goalkeepers wear what is farthest from everybody else.
  std::vector<Kit> left = GoalkeeperKits;
  for (Kit& kit : kits.goalkeepers) {
    const auto stands = [&](const Kit& one) {
      return std::min(Difference(one.shirt, kits.home.shirt), Difference(one.shirt, kits.away.shirt));
    };
    const auto best = std::ranges::max_element(left, {}, stands);
    kit = *best;
    left.erase(best);
  }
  return kits;
}

football::PlayerLook MatchKits::LookOf(football::PlayerId player, uint32_t person) const {
  constexpr Color Skins[] = {{0.93f, 0.73f, 0.62f, 1}, {0.88f, 0.67f, 0.53f, 1}, {0.8f, 0.58f, 0.43f, 1},
                             {0.68f, 0.47f, 0.33f, 1}, {0.56f, 0.38f, 0.28f, 1}, {0.45f, 0.3f, 0.22f, 1}};
  constexpr Color DarkHair[] = {{0.05f, 0.04f, 0.04f, 1}, {0.1f, 0.07f, 0.05f, 1}, {0.2f, 0.12f, 0.07f, 1}};
  constexpr Color AnyHair[] = {{0.07f, 0.05f, 0.04f, 1}, {0.22f, 0.13f, 0.07f, 1}, {0.36f, 0.22f, 0.11f, 1},
                               {0.72f, 0.52f, 0.26f, 1}, {0.55f, 0.24f, 0.09f, 1}, {0.8f, 0.66f, 0.4f, 1}};
  constexpr const char* Styles[] = {"Cropped", "Short", "Quiff", "Curls", "Bun",
                                    "Mohawk",  "Long",  "Short", "Quiff", ""};
  constexpr float Beards[] = {0, 0, 0.3f, 0.55f, 1, 0, 0.75f};
  constexpr Color Boots[] = {Black, White, {0.95f, 0.3f, 0.1f, 1}, {0.2f, 0.8f, 0.9f, 1}, {0.9f, 0.9f, 0.2f, 1}};

  const bool isGuest = player.TeamId() == 1;
  const Kit& kit = player.IsGoalkeeper() ? goalkeepers[isGuest] : isGuest ? away : home;
  std::minstd_rand random(person * 7919 + 17);
  random.discard(3);
  football::PlayerLook look = {.pattern = kit.pattern,
                               .shirt = kit.shirt,
                               .second = kit.second,
                               .trim = kit.trim,
                               .shorts = kit.shorts,
                               .socks = kit.socks};
  const size_t skin = random() / 7 % std::size(Skins);
  look.skin = Skins[skin];
  look.hair = skin < 3 ? Pick(AnyHair, random) : Pick(DarkHair, random);
  look.hairStyle = Pick(Styles, random);
  look.beard = Pick(Beards, random);
  look.breadth = float(random() / 7 % 3) - 1;
  look.boots = Pick(Boots, random);
  if (player.IsGoalkeeper()) look.gloves = {0.95f, 0.95f, 0.92f, 1};
  return look;
}

}  // namespace match
