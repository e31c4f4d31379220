/*
 * Picks the clubs that a user meets and decides how strong they are. Nothing of this is stored
 * here: throws of world::Dice, fixed by the club's user id and an occasion, give the same order
 * and luck again. Rivals chooses and rates clubs, RivalsOfSeason rates them anew for the season,
 * and BestOfSeason keeps the strongest. ClubsOfTheWorld joins them with the great clubs, and
 * SquadOfClub looks there for the rating from which it has the players made.
 */
#include "backend/game/Clubs.h"

#include <algorithm>
#include <map>

#include "backend/game/Ratings.h"
#include "wire/messages/SeasonDeals.h"
#include "world/Calendar.h"
#include "world/Clubs.h"
#include "world/Dice.h"
#include "world/Divisions.h"
#include "world/Players.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;

namespace {

// The rating with which somebody stands in a table or a tie; 0 for who doesn't.
template <class Rows>
int32_t OvrIn(const Rows& rows, int64_t userId) {
  for (const auto& row : rows)
    if (row->userInfo && row->userInfo->userId == userId) return row->ovr;
  return 0;
}

// Sides that aren't known yet are passed over. Just the first match of a tie is looked at.
template <class Round>
int32_t OvrInTies(const Round& round, int64_t userId) {
  for (const auto& tie : round.ties)
    for (const auto& side : {tie->firstMatch->home, tie->firstMatch->away})
      if (side && side->userInfo && side->userInfo->userId == userId) return side->ovr;
  return 0;
}

int32_t OvrOfRival(const Account& account, int64_t userId) {
  if (const int32_t ovr = OvrIn(account.league->table->participants, userId)) return ovr;
  for (const auto& group : account.championsLeague->groups)
    if (const int32_t ovr = OvrIn(group->table->participants, userId)) return ovr;
  return account.cup->rounds.empty() ? 0 : OvrInTies(*account.cup->rounds.front(), userId);
}

// In the highest division the others keep up with a user who would outgrow it.
int32_t OvrOfSeason(const Account& account, int32_t division) {
  // The clamp never goes below the usual rating. If that is 78 in the highest division, an eleven
  // of 85 raises the others to 85, while one of 70 leaves them at 78. Divisions must be numbered
  // from 1 without gaps for the comparison with their count to hold.
  const int32_t usual = OvrOfDivision(division);
  const bool isHighest = division >= int32_t(world::Divisions().size());
  return isHighest ? std::clamp(RatingOfEleven(account), usual, world::HighestOvr) : usual;
}

void Rate(const Account& account, std::vector<Team>& clubs, int32_t ovr, int64_t occasion) {
  const auto& buff = account.state->seasonInformation->currentBuff;
  for (Team& club : clubs) {
    // With a ClubSpread of 5 the die has 11 sides, so clubs around 60 get 55 to 65. The last
    // argument keeps this throw apart from the one that orders the clubs; with the same one, order
    // and strength would hang together.
    const int32_t luck = world::Dice(2 * world::ClubSpread + 1, club.user->userId, occasion, 1);
    club.ovr = std::min(ovr - world::ClubSpread + luck, world::HighestOvr);
    club.isBuffed = buff && world::HasBuffedPlayers(club, *buff);
  }
}

constexpr int64_t Season = world::RoundsOfASeason * world::RoundTime;
// Seasons are counted from the start of 1970: 2922 of seven days are 20,454 days, which lead to 1
// January 2026.
constexpr int64_t FirstSeason = 2922;  // that history tells of: in January 2026
constexpr size_t Favourites = 12;      // clubs that ever win anything

// Each season has a champion, a cup winner and a winner of the champions league.
void AddSeason(std::vector<Titles>& clubs, int64_t season) {
  const auto winner = [&](int64_t competition) -> Titles& {
    const int32_t luck = world::Dice(Favourites, season, competition);
    // The lower of two throws favours the clubs at the front. With 12 clubs the first wins in 23
    // of 144 cases, the last in 1.
    return clubs[size_t(std::min(luck, world::Dice(Favourites, season, competition, 1)))];
  };
  Titles &league = winner(1), &cup = winner(2), &championsLeague = winner(3);
  ++league.leagues, ++cup.cups, ++championsLeague.championsLeagues;
  // Addresses are compared, as the same element means the same club. A triple crown isn't counted
  // as a double one too.
  if (&league == &cup && &cup == &championsLeague)
    ++league.tripleCrowns;
  else if (&league == &cup || &league == &championsLeague)
    ++league.doubleCrowns;
  else if (&cup == &championsLeague)
    ++cup.doubleCrowns;
}

}  // namespace

Team OwnClub(const Account& account) {
  const CleanLoginResponse& state = *account.state;
  return {.user = state.userInfo, .club = state.userData->ClubData, .ovr = RatingOfEleven(account)};
}

// With 50 for the lowest and steps of 7, division 1 gives 50 and division 4 gives 71. Anything
// below 1 counts as 1.
int32_t OvrOfDivision(int32_t division) {
  return world::LowestDivisionOvr + world::DivisionStep * (std::max(division, 1) - 1);
}

std::vector<Team> Rivals(const Account& account, size_t count, int32_t ovr, int64_t occasion) {
  auto clubs = world::Teams();
  const auto order = [&](const Team& club) { return world::Dice(1'000'000, club.user->userId, occasion); };
  std::ranges::sort(clubs, {}, order);
  // Counts how many clubs before had the same crest. The user's starts at the number of clubs,
  // which puts its wearers behind all others. Crests A, B, A, C with B as the user's get 0, 4, 1,
  // 0, and the stable sort makes that A, C, A, B.
  std::map<int32_t, int32_t> wearers = {{account.state->userData->ClubData->EmblemId, int32_t(clubs.size())}};
  std::vector<std::pair<int32_t, Team>> seats;
  for (Team& club : clubs) seats.emplace_back(wearers[club.club->EmblemId]++, std::move(club));
  std::ranges::stable_sort(seats, {}, &std::pair<int32_t, Team>::first);
  clubs.clear();
  for (auto& [wearer, club] : seats) clubs.push_back(std::move(club));
  clubs.resize(std::min(count, clubs.size()));
  Rate(account, clubs, ovr, occasion);
  return clubs;
}

std::vector<Team> RivalsOfSeason(const Account& account, size_t count, int32_t division, int64_t occasion) {
  const int32_t ovr = OvrOfSeason(account, division);
  auto clubs = Rivals(account, count, ovr, occasion);
  // Replaces the ratings of the occasion, which differ between competitions, by those of the
  // season number, which they share.
  Rate(account, clubs, ovr, account.season.number);
  return clubs;
}

std::vector<Team> BestOfSeason(const Account& account, size_t count, int32_t division, int64_t occasion) {
  auto clubs = RivalsOfSeason(account, world::Teams().size(), division, occasion);
  std::ranges::stable_sort(clubs, std::greater(), &Team::ovr);
  clubs.resize(std::min(count, clubs.size()));
  // Mixes them again after the cut. In the order of strength, BeginChampionsLeague would put the
  // strongest clubs together in the first group.
  std::ranges::sort(clubs, {}, [&](const Team& club) { return world::Dice(1'000'000, club.user->userId, occasion); });
  return clubs;
}

std::vector<Titles> TitlesOfTheWorld(int64_t now) {
  std::vector<Titles> clubs(Favourites);
  // Counted afresh from the first season at each call. The running season is left out: during
  // season 2925 three have been won.
  for (int64_t season = FirstSeason; season < now / Season; ++season) AddSeason(clubs, season);
  return clubs;
}

std::vector<Team> ClubsOfTheWorld(const Account& account, int64_t now) {
  auto clubs = world::GreatTeams();
  const auto titles = TitlesOfTheWorld(now);
  for (size_t i = 0; i < titles.size(); ++i) clubs[i].club->tripleCrowns = titles[i].tripleCrowns;
  // Division and occasion are fixed here and the sort comes before the ratings of his competitions
  // are put in, so a new season doesn't shuffle the list.
  auto rivals = Rivals(account, world::Teams().size(), OvrOfDivision(3), 0);
  std::ranges::stable_sort(rivals, std::greater(), &Team::ovr);
  for (Team& club : rivals) {
    if (const int32_t ovr = OvrOfRival(account, club.user->userId)) club.ovr = ovr;
    clubs.push_back(std::move(club));
  }
  return clubs;
}

std::shared_ptr<UserSquadInfo> SquadOfRival(const Account& account, int64_t userId, int64_t now, int32_t ovr) {
  const auto rival = SampleUser(userId, now, ovr, account.state->squadData->allPlayers);
  const auto& buff = account.state->seasonInformation->currentBuff;
  if (!rival || !buff) return rival;
  for (const auto& player : rival->squadInfo->allPlayers) {
    if (!world::Favours(*buff, player->nationality, player->age)) continue;
    // In a club of 70 with a bonus of 3, a favoured player rated 70 becomes 67 with a modifier of
    // 3; left at 70, he would have the bonus twice.
    player->stats->currentOVR -= buff->buffValue;  // the club's rating has the bonus in it
    player->modifierData = {New<PlayerModifierData>({.Type = PlayerModifierType::Buffed, .Value = buff->buffValue})};
  }
  return rival;
}

std::shared_ptr<UserSquadInfo> SquadOfClub(const Account& account, int64_t userId, int64_t now) {
  const CleanLoginResponse& state = *account.state;
  if (userId == state.userInfo->userId)
    return New<UserSquadInfo>(
        {.user = state.userInfo, .clubInfo = state.userData->ClubData, .squadInfo = state.squadData});
  const auto clubs = ClubsOfTheWorld(account, now);
  const auto club = std::ranges::find(clubs, userId, [](const Team& each) { return each.user->userId; });
  if (club == clubs.end()) return nullptr;
  const auto squad = SquadOfRival(account, userId, now, club->ovr);
  // The club as it stands in the list, where the great ones have their triple crowns.
  squad->clubInfo = club->club;
  return squad;
}

}  // namespace backend
