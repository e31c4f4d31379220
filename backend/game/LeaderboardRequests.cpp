#include <algorithm>
#include <functional>
#include <tuple>

#include "backend/game/Clubs.h"
#include "backend/game/Requests.h"
#include "backend/game/Rules.h"
#include "wire/messages/Leaderboards.h"
#include "wire/sample/World.h"

namespace backend {

using namespace Communication;
using communication::Handlers;

namespace {

constexpr size_t Best = 50;       // that everybody sees
constexpr size_t Neighbours = 3;  // of the user, on each side
constexpr int64_t MostFans = 95'000;
constexpr int64_t Season = 7 * 24 * 3'600'000;
constexpr int64_t FirstSeason = 2922 * Season;  // that history tells of: in January 2026
constexpr int32_t Favourites = 12;              // clubs that ever win anything

// The best and the user with his neighbours.
template <class Entry>
std::vector<Entry> Shown(std::vector<Entry> all, size_t user) {
  std::vector<Entry> shown;
  for (size_t i = 0; i < all.size(); ++i)
    if (i < Best || (i + Neighbours >= user && i <= user + Neighbours)) shown.push_back(std::move(all[i]));
  return shown;
}

// Few clubs have many fans. Each day some come and go.
int64_t FansOf(size_t rank, int64_t day) {
  const int64_t usual = MostFans * 100 / int64_t(100 + rank * rank * 2 + rank * 12);
  return usual * (98 + sample::Dice(5, int64_t(rank), day)) / 100;
}

GetLeaderboardsResponse GetFans(Turn& turn, const GetLeaderboardsRequest&) {
  const auto entry = [](const Team& club, int64_t fans) {
    return New<LeaderboardUserInfo>({.user = club.user, .score = fans, .clubInfo = club.club, .ovr = club.ovr});
  };
  std::vector all = {entry(OwnClub(turn.account), turn.State().trophyRoadProgress->fans)};
  for (const Team& club : ClubsOfTheWorld(turn.account))
    all.push_back(entry(club, FansOf(all.size() - 1, turn.now / rules::Day)));
  const auto user = all.front();
  std::ranges::stable_sort(all, std::greater(), &LeaderboardUserInfo::score);
  for (size_t i = 0; i < all.size(); ++i) all[i]->position = int32_t(i);
  return {.global = Shown(all, size_t(user->position))};
}

// Each season has a champion, a cup winner and a winner of the champions league.
void Remember(std::vector<std::shared_ptr<LegendsLeaderboardEntry>>& clubs, int64_t season) {
  const auto winner = [&](int64_t competition) -> LegendsLeaderboardEntry& {
    const int32_t luck = sample::Dice(Favourites, season, competition);
    return *clubs.at(size_t(std::min(luck, sample::Dice(Favourites, season, competition, 1))));
  };
  LegendsLeaderboardEntry &league = winner(1), &cup = winner(2), &championsLeague = winner(3);
  ++league.leagues, ++cup.cups, ++championsLeague.championsLeagues;
  if (&league == &cup && &cup == &championsLeague)
    ++league.tripleCrowns;
  else if (&league == &cup || &league == &championsLeague)
    ++league.doubleCrowns;
  else if (&cup == &championsLeague)
    ++cup.doubleCrowns;
}

GetLegendsLeaderboardResponse GetLegends(Turn& turn, const GetLegendsLeaderboardRequest&) {
  const auto entry = [](const Team& club) {
    return New<LegendsLeaderboardEntry>({.userInfo = club.user, .clubInfo = club.club, .ovr = club.ovr});
  };
  std::vector<std::shared_ptr<LegendsLeaderboardEntry>> all;
  for (const Team& club : ClubsOfTheWorld(turn.account)) all.push_back(entry(club));
  for (int64_t season = FirstSeason / Season; season < turn.now / Season; ++season) Remember(all, season);

  const auto user = entry(OwnClub(turn.account));
  const SeasonNotes& notes = turn.account.season;
  user->tripleCrowns = notes.tripleCrowns;
  user->doubleCrowns = notes.doubleCrowns;
  user->championsLeagues = notes.championsLeagues;
  user->leagues = notes.leagues;
  user->cups = notes.cups;
  all.push_back(user);
  std::ranges::stable_sort(all, std::greater(), [](const auto& each) {
    return std::tuple(each->tripleCrowns, each->doubleCrowns, each->championsLeagues, each->leagues, each->cups);
  });
  for (size_t i = 0; i < all.size(); ++i) all[i]->position = int32_t(i + 1);
  return {.entries = Shown(all, size_t(user->position - 1))};
}

}  // namespace

void AddLeaderboardRequests(Requests& requests) {
  requests.On(Handlers::GetLeaderboards, &GetFans);
  requests.On(Handlers::GetLegendsLeaderboard, &GetLegends);
  requests.On(Handlers::GetAllDivisionsHandler, [](Turn&, const GetAllDivisionsRequest&) {
    return GetAllDivisionsResponse({.divisions = SampleDivisions()});
  });
}

}  // namespace backend
