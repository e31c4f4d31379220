#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Matches.h"
#include "wire/messages/Players.h"
#include "wire/messages/Users.h"

namespace Communication::world {

// How strong the clubs of the lowest division are on average, how much stronger those of the next, and how far most of
// them are from that.
constexpr int32_t LowestDivisionOvr = 50;
constexpr int32_t DivisionStep = 7;
constexpr int32_t ClubSpread = 5;
constexpr int32_t EdgeOverFirstRivals = 3;  // at least, in the user's first friendly matches

constexpr int32_t LeadForAttack = 8;  // by which a team must be stronger to take an attack from the other

// A user with his club.
struct Team {
  std::shared_ptr<UserInfo> user;
  std::shared_ptr<ClubInfo> club;
  int32_t ovr;
  bool isBuffed = false;  // one of the eleven is better this season
};

// All 127 against which a user may play.
std::vector<Team> Teams();

// 64 more of whom everybody has heard, the best first. The user's competitions never lead to them.
std::vector<Team> GreatTeams();

// What a player of a club is worth, by his place in its squad: goalkeeper, defenders, midfielders, two strikers, and
// then the substitutes. The eleven are together as good as their club's rating says.
int32_t RatingOf(int64_t userId, int32_t ovr, size_t place);

// Whether one of a rival's eleven is better in a season with that buff.
bool HasBuffedPlayers(const Team& team, const BuffInformation& buff);

// How it would end if the two met. Other occasions give other results.
std::shared_ptr<MatchResult> Play(const Team& home, const Team& away, int32_t occasion = 0);

std::shared_ptr<MatchParticipant> Side(const Team& team, int32_t position = 0);

}  // namespace Communication::world
