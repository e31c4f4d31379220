/*
 * Lets a user sign one sponsor deal at a time, claim its daily tokens and see its days run out.
 * The state lives in activeSponsorDeal, which is null while there is no deal, and in
 * economy.sponsorDay, the number of the last day that was accounted for. AdvanceSponsor turns the
 * days passed since then into calls of EndDay, which must come before today's claim, because they
 * clear yesterday's claim flag.
 */
#include "backend/game/Sponsors.h"

#include <algorithm>

#include "communication/handlers/Sponsors.h"
#include "world/Calendar.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

const SponsorDeal* FindDeal(const Turn& turn, int32_t id) {
  const auto& deals = turn.State().sponsorDeals;
  const auto found = std::ranges::find(deals, id, &SponsorDeal::sponsorDealId);
  return found == deals.end() ? nullptr : found->get();
}

// The counter doesn't yet include today, hence the + 1: with a row of 3 days and 2 already
// counted, today's claim brings the bonus. ClaimSponsor must therefore call this before it raises
// the counter.
int32_t TokensOfToday(const SponsorDeal& deal, const ActiveSponsorDeal& active) {
  if (deal.daysInRowForConsecutiveBonus <= 0) return deal.tokensAutoClaimedDaily;
  const bool completesRow = active.daysLoggedInConsecutive + 1 == deal.daysInRowForConsecutiveBonus;
  return deal.tokensToClaimDaily + (completesRow ? deal.consecutiveLoginBonus : 0);
}

SignSponsorResponse SignSponsor(Turn& turn, const SignSponsorRequest& request) {
  auto& active = turn.State().activeSponsorDeal;
  if (const SponsorDeal* deal = FindDeal(turn, request.sponsorDealId); deal && !active) {
    turn.Wallet().hardCurrency += deal->tokensOnSign;
    active = New<ActiveSponsorDeal>({.sponsorDealId = deal->sponsorDealId, .daysRemaining = deal->duration});
    // Counting starts today, so that days before the signing are never ended for this deal.
    turn.account.economy.sponsorDay = turn.now / world::Day;
  }
  return {.wallet = turn.State().wallet, .activeSponsorDeal = active};
}

ClaimSponsorRewardResponse ClaimSponsor(Turn& turn, const ClaimSponsorRewardRequest& request) {
  const auto& active = turn.State().activeSponsorDeal;
  const SponsorDeal* const deal = FindDeal(turn, request.sponsorDealId);
  if (deal && active && active->sponsorDealId == deal->sponsorDealId && !active->hasClaimedRewardToday) {
    turn.Wallet().hardCurrency += TokensOfToday(*deal, *active);
    active->hasClaimedRewardToday = true;
    ++active->daysLoggedInConsecutive;
  }
  return {.wallet = turn.State().wallet, .activeSponsorDeal = active};
}

// Deals without a condition also pay for days on which nobody came. The others begin their row anew then, as they do
// when it was complete. A deal with no days left is over.
void EndDay(const Turn& turn) {
  ActiveSponsorDeal& active = *turn.State().activeSponsorDeal;
  const SponsorDeal* const deal = FindDeal(turn, active.sponsorDealId);
  const int32_t row = deal ? deal->daysInRowForConsecutiveBonus : 0;
  // A row of 0 also stands for a deal that is no longer found, which is why deal is checked before
  // anything is paid.
  if (!active.hasClaimedRewardToday && deal && row <= 0) turn.Wallet().hardCurrency += deal->tokensAutoClaimedDaily;
  if (!active.hasClaimedRewardToday || active.daysLoggedInConsecutive == row) active.daysLoggedInConsecutive = 0;
  active.hasClaimedRewardToday = false;
  --active.daysRemaining;
}

void EndDays(const Turn& turn, int64_t days) {
  auto& active = turn.State().activeSponsorDeal;
  if (!active || days <= 0) return;
  // Stops at the deal's last day however long the user was away: with 3 days left and 10 passed,
  // three are ended and the deal is then removed.
  for (; days > 0 && active->daysRemaining > 0; --days) EndDay(turn);
  if (active->daysRemaining <= 0) active = nullptr;
}

SimpleResponse FinishDay(Turn& turn, const SimpleRequest&) {
  EndDays(turn, 1);
  return {.status = SimpleStatus::Success};
}

}  // namespace

void AdvanceSponsor(const Turn& turn) {
  const int64_t today = turn.now / world::Day;
  const int64_t last = std::exchange(turn.account.economy.sponsorDay, today);
  // A stored day of 0 means that none was recorded yet; without this check every day since 1970
  // would be ended.
  if (last > 0) EndDays(turn, today - last);
}

void AddSponsorRequests(Requests& requests) {
  requests.On(Handlers::SignSponsorship, &SignSponsor);
  requests.On(Handlers::ClaimSponsorship, &ClaimSponsor);
  requests.On(Handlers::FinishDayForSponsorship, &FinishDay);
}

}  // namespace backend
