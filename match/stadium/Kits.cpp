#include "match/stadium/Kits.h"

#include "match/data/MatchData.h"
#include "model/user/UserDataWrapper.h"

namespace match {
namespace {

using base::Color;
using model::HeadLook;

constexpr Color White = {0.95f, 0.95f, 0.95f, 1}, Black = {0.1f, 0.1f, 0.13f, 1}, Navy = {0.05f, 0.09f, 0.26f, 1};

float Brightness(Color color) { return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b; }

// Hair of football::PlayerFigures.
const char* StyleOf(HeadLook::Cut cut) {
  switch (cut) {
    case HeadLook::Cut::Bald: return "";
    case HeadLook::Cut::Buzz: return "Buzz";
    case HeadLook::Cut::Short: return "Short";
    case HeadLook::Cut::Fade: return "Fade";
    case HeadLook::Cut::Parted: return "Parted";
    case HeadLook::Cut::Swept: return "Swept";
    case HeadLook::Cut::Quiff: return "Quiff";
    case HeadLook::Cut::Curls: return "Curls";
    case HeadLook::Cut::Afro: return "Afro";
    case HeadLook::Cut::Mohawk: return "Mohawk";
    case HeadLook::Cut::Braids: return "Braids";
    case HeadLook::Cut::Locks: return "Locks";
    case HeadLook::Cut::Bun: return "Bun";
    case HeadLook::Cut::Long: return "Long";
    case HeadLook::Cut::Band: return "Band";
  }
  return "";
}

football::PlayerLook::Beard BeardOf(HeadLook::Beard beard) {
  switch (beard) {
    case HeadLook::Beard::Shaven: return {};
    case HeadLook::Beard::Stubble: return {.reach = 1, .density = 0.34f};
    case HeadLook::Beard::Moustache: return {.reach = 0.1f, .density = 0.95f};
    case HeadLook::Beard::Goatee: return {.reach = 0.45f, .density = 0.95f};
    case HeadLook::Beard::Full: return {.reach = 1, .density = 0.95f};
  }
  return {};
}

}  // namespace

Color InkOn(const football::PlayerLook& look) {
  const bool isMixed = look.pattern != "Plain" && look.pattern != "Shoulders";
  const float shirt = Brightness(look.shirt);
  return (isMixed ? std::max(shirt, Brightness(look.second)) : shirt) < 0.5f ? White : Navy;
}

MatchKits MatchKits::Of(int32_t userEmblem, int32_t opponentEmblem) {
  const auto user = model::TeamKits::Of(userEmblem);
  return {user, model::TeamKits::Against(user, opponentEmblem)};
}

MatchKits MatchKits::Of(const MatchData& match) {
  const auto emblemOf = [](const std::shared_ptr<model::UserDataWrapper>& user) {
    return user ? user->clubData.emblemId : 0;
  };
  return Of(emblemOf(match.LocalUser()), emblemOf(match.NonLocalUser()));
}

football::PlayerLook MatchKits::LookOf(football::PlayerId player, int32_t head) const {
  constexpr Color Boots[] = {Black, White, {0.95f, 0.3f, 0.1f, 1}, {0.2f, 0.8f, 0.9f, 1}, {0.9f, 0.9f, 0.2f, 1}};

  const model::TeamKits& team = OfTeam(player.TeamId());
  const model::Kit& kit = player.IsGoalkeeper() ? team.GoalkeeperKit() : team.PlayersKit();
  const HeadLook person = HeadLook::Of(head);
  return {.pattern = kit.pattern,
          .shirt = kit.shirt,
          .second = kit.second,
          .trim = kit.trim,
          .shorts = kit.shorts,
          .socks = kit.socks,
          .boots = Boots[size_t(head) % std::size(Boots)],
          .gloves = player.IsGoalkeeper() ? Color{0.95f, 0.95f, 0.92f, 1} : Color{0, 0, 0, 0},
          .skin = base::Lerp(person.skin.main, person.skin.shade, 0.35f),  // light and shade come from the sun
          .hair = person.hair,
          .eyes = person.eyes,
          .hairStyle = StyleOf(person.cut),
          .beard = BeardOf(person.beard),
          .breadth = person.face == HeadLook::Face::Square ? 1.0f
                     : person.face == HeadLook::Face::Slim ? -1.0f
                                                           : 0.0f};
}

}  // namespace match
