/*
 * Answers requests for the leaderboards and the list of divisions. Both leaderboards put the user
 * among the clubs of the world, sort, number the places and then cut the list with Shown. Fans are
 * calculated from a club's rank and the day, titles come from TitlesOfTheWorld, and the user's own
 * values come from his account. AddLeaderboardRequests ties the functions to their handlers.
 */
#include <algorithm>
#include <functional>
#include <tuple>

#include "backend/game/Clubs.h"
#include "backend/game/Requests.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Leaderboards.h"
#include "wire/messages/Leaderboards.h"
#include "wire/messages/TrophyRoad.h"
#include "world/Calendar.h"
#include "world/Dice.h"
#include "world/Divisions.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

constexpr size_t Best = 50;       // that everybody sees
constexpr size_t Neighbours = 3;  // of the user, on each side
constexpr int64_t MostFans = 95'000;

// The best and the user with his neighbours.
template <class Entry>
std::vector<Entry> Shown(std::vector<Entry> all, size_t user) {
  // The user is given by his index from 0. At index 60 the list has 0 to 49 and 57 to 63; at index
  // 20 his neighbours are among the best already. Neighbours is added to i rather than taken from
  // user, because an unsigned index below 3 would wrap around.
  std::vector<Entry> shown;
  for (size_t i = 0; i < all.size(); ++i)
    if (i < Best || (i + Neighbours >= user && i <= user + Neighbours)) shown.push_back(std::move(all[i]));
  return shown;
}

// Few clubs have many fans. Each day some come and go.
int64_t FansOf(size_t rank, int64_t day) {
  // Rank 0 has 95,000 fans; rank 10 has 9,500,000 / (100 + 200 + 120), which is 22,619.
  const int64_t usual = MostFans * 100 / int64_t(100 + rank * rank * 2 + rank * 12);
  // The dice get nothing but rank and day, so the number doesn't depend on who asks or at what
  // hour.
  return usual * (98 + world::Dice(5, int64_t(rank), day)) / 100;
}

GetLeaderboardsResponse GetFans(Turn& turn, const GetLeaderboardsRequest&) {
  const auto entry = [](const Team& club, int64_t fans) {
    return New<LeaderboardUserInfo>({.user = club.user, .score = fans, .clubInfo = club.club, .ovr = club.ovr});
  };
  // The user comes first, which makes all.size() - 1 below the rank of the other clubs, starting
  // from 0.
  std::vector all = {entry(OwnClub(turn.account), turn.State().trophyRoadProgress->fans)};
  for (const Team& club : ClubsOfTheWorld(turn.account, turn.now))
    all.push_back(entry(club, FansOf(all.size() - 1, turn.now / world::Day)));
  // Kept before sorting, to find his place from the entry itself afterwards.
  const auto user = all.front();
  // Being stable, it leaves the user ahead of clubs with just as many fans.
  std::ranges::stable_sort(all, std::greater(), &LeaderboardUserInfo::score);
  // Places count from 0 here, but from 1 among the legends.
  for (size_t i = 0; i < all.size(); ++i) all[i]->position = int32_t(i);
  return {.global = Shown(all, size_t(user->position))};
}

GetLegendsLeaderboardResponse GetLegends(Turn& turn, const GetLegendsLeaderboardRequest&) {
  const SeasonNotes& notes = turn.account.season;
  const auto entry = [](const Team& club, const Titles& titles) {
    return New<LegendsLeaderboardEntry>({.userInfo = club.user,
                                         .clubInfo = club.club,
                                         .ovr = club.ovr,
                                         .tripleCrowns = titles.tripleCrowns,
                                         .doubleCrowns = titles.doubleCrowns,
                                         .championsLeagues = titles.championsLeagues,
                                         .leagues = titles.leagues,
                                         .cups = titles.cups});
  };
  const auto titles = TitlesOfTheWorld(turn.now);
  const auto clubs = ClubsOfTheWorld(turn.account, turn.now);
  std::vector<std::shared_ptr<LegendsLeaderboardEntry>> all;
  // Titles and clubs belong together by index, so both have to be in the same order, with no fewer
  // clubs than titles.
  for (size_t i = 0; i < titles.size(); ++i) all.push_back(entry(clubs[i], titles[i]));
  // This has to come before the user is added: he is listed even without a title.
  std::erase_if(all, [](const auto& club) { return club->championsLeagues + club->leagues + club->cups == 0; });
  const auto user = entry(OwnClub(turn.account), {.leagues = notes.leagues,
                                                  .cups = notes.cups,
                                                  .championsLeagues = notes.championsLeagues,
                                                  .doubleCrowns = notes.doubleCrowns,
                                                  .tripleCrowns = notes.tripleCrowns});
  all.push_back(user);
  // The first difference in this order decides, so one triple crown outweighs any number of
  // leagues. Double crowns don't count. The user was added last and stays behind clubs that are
  // equal to him.
  std::ranges::stable_sort(all, std::greater(), [](const auto& each) {
    return std::tuple(each->tripleCrowns, each->championsLeagues, each->leagues, each->cups);  // as the list shows
  });
  for (size_t i = 0; i < all.size(); ++i) all[i]->position = int32_t(i + 1);
  return {.entries = Shown(all, size_t(user->position - 1))};
}

}  // namespace

void AddLeaderboardRequests(Requests& requests) {
  requests.On(Handlers::GetLeaderboards, &GetFans);
  requests.On(Handlers::GetLegendsLeaderboard, &GetLegends);
  requests.On(Handlers::GetAllDivisionsHandler, [](Turn&, const GetAllDivisionsRequest&) {
    return GetAllDivisionsResponse({.divisions = world::Divisions()});
  });
}

}  // namespace backend
