#include "backend/game/PassTime.h"

#include "backend/game/Competitions.h"
#include "backend/game/Market.h"
#include "backend/game/Moments.h"
#include "backend/game/Packs.h"
#include "backend/game/Quests.h"
#include "backend/game/Rewards.h"
#include "backend/game/SeasonDeals.h"
#include "backend/game/Sponsors.h"
#include "backend/game/Squad.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Transfers.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

// Else he would come too late to his match, or to raise his bid. The rest is told as every change is, or asked for when
// he looks at it.
void TellWhenItIsNow(const Turn& turn) {
  if (const auto& next = turn.State().scheduledMatchInformation; next && !IsPlaying(turn))
    turn.Push(Handlers::ScheduledMatchBroadcast, *next);
  for (const auto& player : turn.account.market->myBiddedPlayers) {
    ++player->auctionState->serialId;
    turn.Push(Handlers::AuctionStateBroadcast,
              AuctionStateBroadcast({.auctionState = player->auctionState, .wallet = turn.State().wallet}));
  }
}

void PassTime(const Turn& turn, const Caller* whoLogsIn) {
  if (MendMoments(turn.account, turn.now)) TellWhenItIsNow(turn);
  AdvanceStamina(turn.Squad(), turn.now);
  if (whoLogsIn) ReturnToMatch(turn, whoLogsIn->gameRun);
  AdvanceCompetitions(turn, whoLogsIn != nullptr);
  RefreshQuests(turn);
  AdvanceMarket(turn);
  AdvanceSponsor(turn);
  AdvancePacks(turn.account, turn.now);
  OfferSeasonDeals(turn.State());
  OfferSessionsInNeed(turn);
  turn.account.economy.seenAt = turn.now;
}

}  // namespace

void PassTime(const Turn& turn) {
  PassTime(turn, nullptr);
  turn.TellChanges();
}

void PassTimeAway(const Turn& turn, const Caller& caller) { PassTime(turn, &caller); }

}  // namespace backend
