/*
 * Builds the rival clubs from tables of names and works out their ratings, results and match
 * sides. Club turns an index into a Team, and Teams and GreatTeams choose the indices and ratings.
 * Play, RatingOf and Side then need only a team's id and rating, since Dice gives the same answer
 * for the same input. Nothing is stored, so a change to an id, a table or the arguments of a Dice
 * call changes clubs or results everywhere at once.
 */
#include "world/Clubs.h"

#include <algorithm>
#include <array>

#include "world/Dice.h"
#include "world/Players.h"

namespace Communication::world {
namespace {

// A town and its manager share an index. Each club pattern needs a *, as Club replaces it and the
// call throws if there is none.
struct Region {
  std::array<const char*, 8> towns;
  std::array<const char*, 4> clubs;  // each town has one of each, its name at the *
  std::array<const char*, 8> managers;
};

constexpr Region Regions[] = {
    {{"Harwick", "Northgate", "Redmoor", "Ashcombe", "Westmere", "Brackenford", "Oldhaven", "Silverdale"},
     {"* United", "* City", "* Rovers", "* Athletic"},
     {"Oliver", "Emma", "Jack", "Grace", "Callum", "Holly", "Ryan", "Megan"}},
    {{"Monteverra", "Rivalonga", "Castelmora", "Valdoria", "Pietrarossa", "Torrescura", "Fontelieta", "Serravento"},
     {"Unione *", "* Calcio", "Virtus *", "Libertas *"},
     {"Matteo", "Giulia", "Luca", "Chiara", "Davide", "Sofia", "Nicola", "Elisa"}},
    {{"Grunhagen", "Nordhafen", "Steinlohe", "Falkenried", "Lindental", "Mohnbach", "Adlersee", "Rosenfurt"},
     {"SV *", "Viktoria *", "* 04", "Sportfreunde *"},
     {"Jonas", "Lena", "Felix", "Hannah", "Moritz", "Clara", "Emil", "Greta"}},
    {{"Villanosa", "Puerto Lindal", "San Aurelio", "Valcerezo", "Torreluna", "Costabrisa", "Altavera", "Campodoro"},
     {"Deportivo *", "Sporting *", "* CF", "Racing *"},
     {"Pablo", "Lucia", "Hugo", "Carmen", "Marcos", "Ines", "Adrian", "Alba"}},
};
// Regions, towns and clubs of each town: 128, as many as CupSize. A new region has to be counted
// here too.
constexpr size_t TeamCount = 4 * 8 * 4;

constexpr Region GreatRegions[] = {
    {{"Montrivage", "Beauvallon", "Rochefleur", "Claircombe", "Valcreuse", "Grandpierre", "Hautelune", "Belleroche"},
     {"Olympique *", "Stade *", "AS *", "Etoile *"},
     {"Antoine", "Camille", "Etienne", "Manon", "Julien", "Elodie", "Remy", "Oceane"}},
    {{"Zuidermeer", "Koningsdam", "Oosterwind", "Windhaven", "Molenkade", "Grotewaard", "Noorderzand", "Tulpenhof"},
     {"* SC", "Concordia *", "Fortuna *", "VV *"},
     {"Daan", "Sanne", "Bram", "Fleur", "Joris", "Lotte", "Sven", "Maud"}},
};
constexpr size_t GreatTeamCount = 2 * 8 * 4;
// Ratings of the great teams fall by one every three places, from 93 to 93 - 63 / 3 = 72.
constexpr int32_t BestOvr = 93;
// One letter for each club of a town, which tells apart the four managers who share a first name.
constexpr const char* Initials = "KRSW";
constexpr int64_t FirstRivalId = 500'000;  // users who really play have lower ones

constexpr size_t Midfield = 5, Attack = 9;  // where these lines begin among the eleven

// Each club is better in one line than in another. All eleven together change nothing of its rating.
struct Strengths {
  int32_t defence, midfield, attack;
};
// Five defend, goalkeeper included, four are in midfield and two attack, so 5 * defence + 4 *
// midfield + 2 * attack must be 0 in each row. The first has 10 - 8 - 2.
constexpr Strengths Characters[] = {{2, -2, -1}, {-2, 2, 1},  {0, -1, 2}, {0, 1, -2},
                                    {2, -3, 1},  {-2, 3, -1}, {-2, 1, 3}, {2, -1, -3}};

// What chance goes by: the same seasons for all users.
int64_t NumberOf(const Team& team) { return 1001 + std::max<int64_t>(team.user->userId - FirstRivalId, 0); }

// The regions take turns.
Team Club(std::span<const Region> regions, size_t index, int64_t firstId, int32_t ovr) {
  // Index 37 among four regions gives region 1, town 37 / 4 % 8 = 1 and club 37 / 4 / 8 = 1:
  // "Rivalonga Calcio" with Giulia R.
  const Region& region = regions[index % regions.size()];
  const size_t town = index / regions.size() % 8;
  const size_t club = index / regions.size() / 8;

  std::string name = region.clubs[club];
  name.replace(name.find('*'), 1, region.towns[town]);
  Team team = {
      .user = New<UserInfo>({.userId = firstId + int64_t(index),
                             .name = std::string(region.managers[town]) + ' ' + Initials[club] + '.'}),
      .club = New<ClubInfo>({.Name = name, .PrimaryColorId = int32_t(index % 10), .EmblemId = int32_t(4 + index % 20)}),
      .ovr = ovr,
  };
  // Comes last, because it reads the user and rating of the finished team.
  team.isBuffed = HasBuffedPlayers(team, *Buff());
  return team;
}

}  // namespace

std::vector<Team> Teams() {
  std::vector<Team> teams;
  // Ratings run from 56 to 68 and depend on the index alone.
  for (size_t index = 1; index < TeamCount; ++index)  // the first one's place is the user's
    teams.push_back(Club(Regions, index, FirstRivalId, 56 + Dice(13, int64_t(index))));
  return teams;
}

std::vector<Team> GreatTeams() {
  constexpr size_t Step = 19;  // so that neighbours in a list have neither town nor name in common
  std::vector<Team> teams;
  // 19 and 64 have no common divisor, so each index comes up exactly once. Ids follow the index
  // and not the place: the second in the list has index 19.
  for (size_t place = 0; place < GreatTeamCount; ++place)
    teams.push_back(Club(GreatRegions, place * Step % GreatTeamCount, FirstRivalId + int64_t(TeamCount),
                         BestOvr - int32_t(place / 3)));
  return teams;
}

bool HasBuffedPlayers(const Team& team, const BuffInformation& buff) {
  // The squad is worked out anew from id and rating. Its first 11 are the eleven, so it must have
  // at least that many.
  const auto people = PeopleOf(team.user->userId, team.ovr);
  return std::any_of(people.begin(), people.begin() + 11,
                     [&](const Person& each) { return Favours(buff, each.nationality, each.age); });
}

std::shared_ptr<MatchResult> Play(const Team& home, const Team& away, int32_t occasion) {
  constexpr int32_t Goals[] = {0, 0, 1, 1, 1, 2, 2, 3, 4};
  // Division drops the remainder, so a lead of up to 2 counts for nothing.
  const int32_t edge = (home.ovr - away.ovr) / 3;
  const auto goals = [&](int32_t luck, int32_t edge) { return Goals[std::clamp(luck + edge, 0, 8)]; };
  // The home side rolls 0 to 8 and the away side 0 to 7, a small advantage at home. With 68
  // against 56 the edge is 4: rolls of 2 and 2 become 6 and -2, the latter held at 0, and it ends
  // 2:0. Swapping the two numbers gives the sides separate luck.
  return New<MatchResult>({.goalsHome = goals(Dice(9, NumberOf(home), NumberOf(away), occasion), edge),
                           .goalsAway = goals(Dice(8, NumberOf(away), NumberOf(home), occasion), -edge)});
}

int32_t RatingOf(int64_t userId, int32_t ovr, size_t place) {
  // The sum is 0, and each of the eleven takes a different entry wherever the id makes the row
  // start, so their average stays ovr.
  constexpr std::array<int32_t, 11> Spread = {0, 2, -1, 1, -2, 0, 1, -1, 2, -2, 0};
  constexpr int32_t Substitute = 5;  // by which he is worse
  // 2 from Spread and 3 from Characters at most; raise it if either table gets larger values.
  constexpr int32_t Farthest = 5;    // of the eleven from their club's rating
  if (ovr + Farthest > HighestOvr) return place < Spread.size() ? ovr : ovr - Substitute;  // nobody is beyond it
  const int32_t rating = ovr + Spread[(place + size_t(userId)) % Spread.size()];
  // Substitutes leave before the strengths, which balance out over the eleven only.
  if (place >= Spread.size()) return rating - Substitute;
  const Strengths& strengths = Characters[size_t(Dice(std::size(Characters), userId, 7))];
  return rating + (place < Midfield ? strengths.defence : place < Attack ? strengths.midfield : strengths.attack);
}

std::shared_ptr<MatchParticipant> Side(const Team& team, int32_t position) {
  const auto line = [&](size_t first, size_t end) {
    int32_t sum = 0;
    // Averages are rounded down, so a line can show slightly less than its players are worth.
    for (size_t place = first; place < end; ++place) sum += RatingOf(team.user->userId, team.ovr, place);
    return sum / int32_t(end - first);
  };
  return New<MatchParticipant>({.userInfo = team.user,
                                .clubInfo = team.club,
                                .ovr = team.ovr,
                                .position = position,
                                .ovrAttack = line(Attack, 11),
                                .ovrMidfield = line(Midfield, Attack),
                                .ovrDefence = line(0, Midfield),
                                .buffed = team.isBuffed});
}

}  // namespace Communication::world
