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

namespace backend {

namespace {

void PassTime(const Turn& turn, const Caller* whoLogsIn) {
  MendMoments(turn.account, turn.now);
  AdvanceStamina(turn.Squad(), turn.now);
  if (whoLogsIn) ReturnToMatch(turn, whoLogsIn->gameRun);
  AdvanceCompetitions(turn, whoLogsIn != nullptr);
  RefreshQuests(turn);
  AdvanceMarket(turn);
  AdvanceSponsor(turn);
  AdvancePacks(turn.account, turn.now);
  OfferSeasonDeals(turn.State());
  OfferSessionsInNeed(turn);
}

}  // namespace

void PassTime(const Turn& turn) {
  PassTime(turn, nullptr);
  turn.TellChanges();
}

void PassTimeAway(const Turn& turn, const Caller& caller) { PassTime(turn, &caller); }

}  // namespace backend
