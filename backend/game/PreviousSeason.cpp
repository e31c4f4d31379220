/*
 * Pays out what was won in the league, the cup, the champions league and by crowns, once for each
 * result. The handlers and ClaimPreviousSeason go through the same four functions, which end in
 * the template Claim: it gives the reward, keeps it in a Gain and clears the result. GiveCrowns
 * lays down a new result for ClaimCrowns to pay later.
 */
#include "backend/game/PreviousSeason.h"

#include "backend/game/Competitions.h"
#include "backend/game/Identity.h"
#include "backend/game/Rewards.h"
#include "communication/handlers/Competitions.h"
#include "wire/messages/Payments.h"
#include "wire/messages/Shop.h"
#include "world/Prizes.h"
#include "world/Rewards.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

// A second claim only tells what the rewards were.
template <class Result>
ClaimPreviousCompetitionRewardResponse Claim(const Turn& turn, const std::string& competition,
                                             std::shared_ptr<Result>& previous) {
  // One Gain for each competition and season, such as "cup7". It outlives the result, so a
  // repeated claim finds its answer here.
  Gain& gain = FirstGain(turn, competition + std::to_string(turn.account.season.number));
  if (previous) {
    // A result without a reward gives an empty list, but is claimed all the same.
    gain.reward = Give(turn, previous->reward ? previous->reward->contents : RewardInfo().contents);
    // Asked after Give, so that it sees the account with the rewards in it.
    gain.milestones = ClaimWhatClaimsItself(turn);
  }
  // Clears the account's own pointer, as previous is a reference. A second claim then skips the
  // giving.
  previous = nullptr;
  return {.wallet = turn.State().wallet,
          .trophyRoadProgress = turn.State().trophyRoadProgress,
          .trainingData = turn.State().trainingData->modelData,
          .squadData = turn.State().squadData,
          .autoClaimedMilestones = gain.milestones,
          .reward = gain.reward};
}

ClaimPreviousCompetitionRewardResponse ClaimLeague(const Turn& turn) {
  // The home screen has its own pointer to the result, which Claim doesn't reach.
  turn.State().leagueInformation->previousLeagueResult = nullptr;
  return Claim(turn, "league", turn.account.league->previousLeagueResult);
}
ClaimPreviousCompetitionRewardResponse ClaimCup(const Turn& turn) {
  turn.State().cupInformation->previousCupResult = nullptr;
  return Claim(turn, "cup", turn.account.cup->previousCupResult);
}
ClaimPreviousCompetitionRewardResponse ClaimChampionsLeague(const Turn& turn) {
  turn.State().championsLeagueInformation->previousSeasonResult = nullptr;
  return Claim(turn, "champions-league", turn.account.championsLeague->previousSeasonResult);
}
ClaimPreviousCompetitionRewardResponse ClaimCrowns(const Turn& turn) {
  return Claim(turn, "crowns", turn.State().multipleCrowns);
}

// Makes a handler of a claim that needs nothing from the request.
template <auto ClaimOne>
ClaimPreviousCompetitionRewardResponse Answer(Turn& turn, const EmptyMessage&) {
  return ClaimOne(turn);
}

// He has seen how the season ended, so the shop goes by his new division.
ClaimPreviousCompetitionRewardResponse AnswerLeague(Turn& turn, const EmptyMessage&) {
  auto response = ClaimLeague(turn);
  // Comes before the packs and offers are put into the answer, which would else hold the old ones.
  RenewPacks(turn);
  response.packsData = turn.State().packsData;
  response.packOffers = turn.State().shopData->packOffers;
  return response;
}

}  // namespace

void ClaimPreviousSeason(const Turn& turn) {
  // A copy, since the wallet itself changes with the claims.
  const Wallet before = turn.Wallet();
  ClaimLeague(turn);
  ClaimCup(turn);
  ClaimChampionsLeague(turn);
  ClaimCrowns(turn);
  // Whatever the four claims brought, milestones included: 10000 before and 12500 after add 2500.
  // With nothing left to claim it adds 0.
  turn.account.season.lateMoney += turn.Wallet().softCurrency - before.softCurrency;
  turn.account.season.lateTokens += turn.Wallet().hardCurrency - before.hardCurrency;
}

void GiveCrowns(const Turn& turn, bool league, bool cup, bool championsLeague) {
  // Each title won counts as 1.
  const int crowns = league + cup + championsLeague;
  if (crowns < 2) return;
  // Crowns still waiting are paid now, as the new result takes their place below.
  ClaimCrowns(turn);
  // Raises one of the two counters, never both: a triple crown isn't a double one too.
  ++(crowns == 2 ? turn.account.season.doubleCrowns : turn.account.season.tripleCrowns);
  turn.State().userData->ClubData->tripleCrowns = turn.account.season.tripleCrowns;
  ShowNewIdentity(turn.account);
  const int64_t tokens = crowns == 2 ? world::TokensForTwoCrowns : world::TokensForThreeCrowns;
  turn.State().multipleCrowns =
      New<PreviousSeasonMultipleCrownsResult>({.leagueWon = league,
                                               .cupWon = cup,
                                               .championsLeagueWon = championsLeague,
                                               .reward = world::Rewards({world::HardCurrency(tokens)})});
  // Only announces the crowns. The tokens come with the claim.
  turn.Push(Handlers::MultipleCrownBroadcast, *turn.State().multipleCrowns);
}

void AddPreviousSeasonRequests(Requests& requests) {
  requests.On(Handlers::ClaimPreviousLeagueReward, &AnswerLeague);
  requests.On(Handlers::ClaimPreviousCupReward, &Answer<&ClaimCup>);
  requests.On(Handlers::ClaimPreviousChampionsLeagueReward, &Answer<&ClaimChampionsLeague>);
  // Serves two crowns as well as three.
  requests.On(Handlers::ClaimTripleCrownReward, &Answer<&ClaimCrowns>);
}

}  // namespace backend
