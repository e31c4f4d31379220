/*
 * Runs the user's cup through a season. BeginCup lays out the rounds and draws the first,
 * EnterCupResult takes a result of the user's match, and EndCupRound plays out the rest, moves
 * currentRoundIndex on and draws the next round. They share account.cup, where nextMatch is the
 * user's open match or null. The flag account.season.isCupUntouched tells whether he has yet to
 * play in this cup himself, and it decides his final. CupResult reads the outcome after the last
 * round.
 */
#include "backend/game/Cup.h"

#include "backend/game/Clubs.h"
#include "backend/game/Rounds.h"
#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Cup.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/League.h"
#include "world/Clubs.h"
#include "world/Competitions.h"
#include "world/Dice.h"

namespace backend {

using namespace Communication;

namespace {

using world::CupSize;

void Miss(Account& account, const std::shared_ptr<Match>& match) {
  TellMissed(account, account.cup->recap, account.cup->currentRoundIndex, match);
}

// Until the cup opens to the user, his club wins its ties, so that he finds it in the running.
void GoOn(Account& account) {
  // EnterCupResult sets nextMatch anew, which ends the loop once his tie has no open match. The
  // bools count as goals: 1:0 at home, 0:1 away.
  while (const auto match = account.cup->nextMatch) {
    const bool isHome = match->home->userInfo->userId == UserOf(account);
    EnterCupResult(account, match->matchId, {.goalsHome = isHome, .goalsAway = !isHome});
  }
}

// Nobody wins a cup in which he has never played.
void LoseFinal(Account& account) {
  const auto match = account.cup->nextMatch;
  if (!match) return;
  const bool isHome = match->home->userInfo->userId == UserOf(account);
  // As long as the cup is closed to him, his recap doesn't mention the lost final.
  const bool isMissed = HasOpened(account, NewFeatureType::CupFeature);
  EnterCupResult(account, match->matchId, {.goalsHome = !isHome, .goalsAway = isHome}, isMissed);
}

}  // namespace

void BeginCup(Account& account, std::shared_ptr<DivisionInfo> division, int64_t start) {
  const int32_t season = account.season.number;
  account.cup = New<CupData>({.cupId = "cup-" + std::to_string(season),
                              .expiresAt = start + world::RoundsOfASeason * world::RoundTime,
                              .divisionInfo = std::move(division)});
  CupData& cup = *account.cup;
  // The number of ties halves each round: a CupSize of 128 would give 64, then 32, and a single
  // one in the seventh round.
  for (int32_t round = 0; round < world::RoundsOfASeason; ++round)
    cup.rounds.push_back(
        New<CupRound>({.ties = FutureTies<CupTie>(cup.cupId + '-' + std::to_string(round + 1), CupSize >> (round + 1)),
                       .roundIndex = round,
                       .expiresAt = start + (round + 1) * world::RoundTime}));

  auto clubs = RivalsOfSeason(account, CupSize - 1, cup.divisionInfo->division, -season - 1);
  // His club fills the list up to CupSize, at a diced place among the rivals.
  clubs.insert(clubs.begin() + world::Dice(int32_t(CupSize), season, UserOf(account)), OwnClub(account));
  std::vector<std::shared_ptr<MatchParticipant>> sides;
  for (const Team& club : clubs) sides.push_back(world::Side(club));
  Draw(cup.rounds.front()->ties, sides);
  cup.nextMatch = OpenMatch(cup.rounds.front()->ties, UserOf(account));
  account.season.isCupUntouched = true;
}

void EnterCupResult(Account& account, const std::string& matchId, const MatchResult& result, bool isMissed) {
  CupData& cup = *account.cup;
  const auto round = size_t(cup.currentRoundIndex);
  const auto& ties = cup.rounds.at(round)->ties;
  // Fetched before the result is entered, as OpenMatch finds only open matches and the recap needs
  // this one.
  const auto match = OpenMatch(ties, UserOf(account));
  EnterResult(ties, matchId, result);
  if (isMissed) Miss(account, match);
  // Neither missed matches nor the wins that GoOn enters for him count as playing.
  if (!isMissed && HasOpened(account, NewFeatureType::CupFeature)) account.season.isCupUntouched = false;
  if (round + 1 < cup.rounds.size()) PlaceWinners(ties, cup.rounds[round + 1]->ties);
  cup.nextMatch = OpenMatch(ties, UserOf(account));
}

void EndCupRound(Account& account) {
  CupData& cup = *account.cup;
  // The final is looked at first, or GoOn would win an unopened cup for him.
  const bool isFinal = cup.currentRoundIndex + 1 == std::ssize(cup.rounds);
  if (isFinal && account.season.isCupUntouched)
    LoseFinal(account);
  else if (!HasOpened(account, NewFeatureType::CupFeature))
    GoOn(account);
  const auto miss = [&](const std::shared_ptr<Match>& match) { Miss(account, match); };
  // Must come before the index moves on, as Miss reports the current round. After the final the
  // index equals the number of rounds and nothing more is drawn.
  const auto winners = PlayOut(cup.rounds.at(size_t(cup.currentRoundIndex))->ties, UserOf(account), miss);
  cup.nextMatch = nullptr;
  if (++cup.currentRoundIndex >= std::ssize(cup.rounds)) return;
  const auto& ties = cup.rounds[size_t(cup.currentRoundIndex)]->ties;
  Draw(ties, winners);
  cup.nextMatch = OpenMatch(ties, UserOf(account));
}

std::shared_ptr<PreviousCupResult> CupResult(const Account& account) {
  using enum PackInfo::PackType;
  const auto& [tie, round] = LastTieOf(account.cup->rounds, UserOf(account));
  const bool isWinner = round == world::RoundsOfASeason - 1 && HasWon(tie, UserOf(account));
  const auto& division = account.cup->divisionInfo;
  return New<PreviousCupResult>(
      {.tie = tie,
       .roundIndex = round,
       .reward = KnockoutReward({CupWinner, CupRunnerUp, CupSemifinal, CupQuarterFinal, CupLast16}, round, isWinner,
                                division->division),
       .previousDivision = division});
}

}  // namespace backend
