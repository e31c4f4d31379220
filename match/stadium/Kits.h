#pragma once

#include "football/match/PlayerId.h"
#include "football/views/PlayerModel.h"
#include "model/visuals/PlayerLooks.h"

namespace match {

struct MatchData;

// What both sides of a match wear. The user's team, whose players have the first numbers, keeps the kit of its club;
// opponents change theirs where the two would look alike.
struct MatchKits {
  model::TeamKits user, opponent;

  static MatchKits Of(int32_t userEmblem, int32_t opponentEmblem);
  static MatchKits Of(const MatchData& match);

  const model::TeamKits& OfTeam(int32_t teamId) const { return teamId == 0 ? user : opponent; }
  football::PlayerLook LookOf(football::PlayerId player, int32_t head) const;  // a number of model::HeadLook
};

// What can be read on that shirt.
base::Color InkOn(const football::PlayerLook& look);

}  // namespace match
