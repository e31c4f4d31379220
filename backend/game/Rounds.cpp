/*
 * Settles matches and knockout ties, including those played without the user. Meet plays a match
 * between two sides, EndingOf reads one side's ending from the result, and CountMissedFans turns
 * that ending into a change of fans. ShootPenalties settles a tie that is still level, and
 * KnockoutReward turns the round reached into a prize.
 */
#include "backend/game/Rounds.h"

#include "wire/messages/Rewards.h"
#include "wire/messages/TrophyRoad.h"
#include "wire/messages/Wallet.h"
#include "world/Calendar.h"
#include "world/Clubs.h"
#include "world/Dice.h"
#include "world/Packs.h"
#include "world/Prizes.h"
#include "world/Rewards.h"

namespace backend {

using namespace Communication;

bool HasOpened(const Account& account, NewFeatureType competition) {
  return std::ranges::count(account.state->userData->UnlockedFeatures, int32_t(competition)) > 0;
}

Ending EndingOf(const MatchResult& result, bool isHome) {
  // Pairs compare penalties first, and goals count where penalties are equal. Goals of 2:1 with
  // penalties of 4:5 are a victory for the away side.
  const std::pair home(result.penaltiesHome, result.goalsHome), away(result.penaltiesAway, result.goalsAway);
  if (home == away) return Ending::Drawn;
  return (home > away) == isHome ? Ending::Won : Ending::Lost;
}

Ending EndingFor(int64_t userId, const Match& match) {
  return EndingOf(*match.result, match.home->userInfo->userId == userId);
}

int32_t CountMissedFans(Account& account, Ending ending) {
  TrophyRoadProgress& progress = *account.state->trophyRoadProgress;
  const int64_t before = progress.fans;
  if (ending == Ending::Won) progress.fans += world::FansForMissedVictory;
  // Fans never drop below 0 here, so the returned change can be smaller than the full loss: if a
  // defeat cost 10, a user with 4 fans would get -4.
  if (ending == Ending::Lost) progress.fans = std::max<int64_t>(progress.fans - world::FansLostByMissedDefeat, 0);
  progress.maxFans = std::max(progress.maxFans, progress.fans);
  return int32_t(progress.fans - before);
}

std::shared_ptr<Match> Meet(const MatchParticipant& home, const MatchParticipant& away, const std::string& matchId) {
  const auto team = [](const MatchParticipant& side) {
    return world::Team{.user = side.userInfo, .club = side.clubInfo, .ovr = side.ovr};
  };
  // The id alone determines this number, so within one run of the server a match id leads to the
  // same occasion again.
  const auto occasion = int32_t(std::hash<std::string>()(matchId) % 1'000'000);
  return New<Match>({.matchId = matchId,
                     .home = New<MatchParticipant>(home),
                     .away = New<MatchParticipant>(away),
                     .result = world::Play(team(home), team(away), occasion)});
}

void ShootPenalties(const std::string& matchId, MatchResult& last) {
  // Penalties that already have a winner stay, so a second call changes nothing.
  if (last.penaltiesHome != last.penaltiesAway) return;
  const bool homeWins = world::Dice(2, int64_t(std::hash<std::string>()(matchId) % 1'000'000)) == 0;
  last.penaltiesHome = homeWins ? 5 : 4;
  last.penaltiesAway = homeWins ? 4 : 5;
}

std::shared_ptr<RewardInfo> KnockoutReward(const std::vector<PackInfo::PackType>& packs, int32_t roundIndex,
                                           bool isWinner, int32_t division) {
  // With seven rounds, the final has index 6: its winner gets rank 7 - 6 - 1 = 0, its loser 1, and
  // whoever stopped at index 5 gets 2. Ranks beyond the list bring money without a pack.
  const int32_t rank = world::RoundsOfASeason - roundIndex - isWinner;  // 0 for the winner
  const auto reward = New<RewardInfo>();
  if (rank < int32_t(packs.size())) reward->contents.push_back(world::PackAsPrize(packs[size_t(rank)], division));
  reward->contents.push_back(world::SoftCurrency(world::MoneyForRound * (roundIndex + 1 + isWinner)));
  return reward;
}

}  // namespace backend
