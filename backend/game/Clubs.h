#pragma once

#include "backend/game/AccountStore.h"
#include "world/Clubs.h"

// The clubs of the game world as a user meets them. Nobody else plays them: they are as strong as the competition asks.
namespace backend {

using Communication::world::Team;

// The user's own, as strong as his eleven.
Team OwnClub(const Account& account);

int32_t OvrOfDivision(int32_t division);  // of its clubs on average, unless they keep up with the user's

// Some of the clubs, around that rating. Always the same for the same occasion. There are more clubs than crests, so
// those with the user's come last, and the others don't share one as long as there are enough.
std::vector<Team> Rivals(const Account& account, size_t count, int32_t ovr, int64_t occasion);

// Those of the user's competitions, for a season that begins: each is as strong in one as in the other, as long as it
// lasts.
std::vector<Team> RivalsOfSeason(const Account& account, size_t count, int32_t division, int64_t occasion);
std::vector<Team> BestOfSeason(const Account& account, size_t count, int32_t division, int64_t occasion);

// All but the user's own, in an order that stays: first the great ones, whom he only knows by name. Those of his
// competitions are as strong as he meets them there.
std::vector<Team> ClubsOfTheWorld(const Account& account, int64_t now);

struct Titles {
  int32_t leagues = 0, cups = 0, championsLeagues = 0;
  int32_t doubleCrowns = 0, tripleCrowns = 0;
};
// What the first clubs of the world have won in earlier seasons. The others have won nothing.
std::vector<Titles> TitlesOfTheWorld(int64_t now);

// An opponent of that rating. Whom the season favours has its bonus.
std::shared_ptr<Communication::UserSquadInfo> SquadOfRival(const Account& account, int64_t userId, int64_t now,
                                                           int32_t ovr);

// A club of the user's competitions with its players, or the user's own. Null for anybody else.
std::shared_ptr<Communication::UserSquadInfo> SquadOfClub(const Account& account, int64_t userId, int64_t now);

}  // namespace backend
