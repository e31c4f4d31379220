/*
 * Joins the handler lists of all subjects into one, and from it makes their codes and response
 * types known. Register clears the earlier registrations, then walks the list and throws at the
 * first code that comes twice. The short functions at the end send requests without a callback, so
 * their answers go nowhere.
 */
#include "communication/session/Handlers.h"

#include <set>

#include "communication/handlers/Competitions.h"
#include "communication/handlers/Contracts.h"
#include "communication/handlers/Leaderboards.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Packs.h"
#include "communication/handlers/Quests.h"
#include "communication/handlers/Shop.h"
#include "communication/handlers/Sponsors.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/Training.h"
#include "communication/handlers/Transfers.h"
#include "communication/handlers/TrophyRoad.h"
#include "communication/handlers/User.h"
#include "communication/handlers/Wallet.h"
#include "communication/session/HandlerCode.h"

namespace communication {

using namespace Communication;

std::span<const HandlerDefinitionBase* const> Handlers::All() {
  // Built by the first call and not changed afterwards, so the returned span stays valid. It holds
  // pointers to the definitions, not copies.
  static const std::vector<const HandlerDefinitionBase*> all = [] {
    std::vector<const HandlerDefinitionBase*> all;
    const auto add = [&](const auto& subject) { all.insert(all.end(), std::begin(subject), std::end(subject)); };
    // A subject needs its line here: Register walks only this list, so the handlers of a subject
    // left out would get neither their code defined nor their response type registered.
    add(AllOfCompetitions);
    add(AllOfContracts);
    add(AllOfLeaderboards);
    add(AllOfMatches);
    add(AllOfPacks);
    add(AllOfQuests);
    add(AllOfShop);
    add(AllOfSponsors);
    add(AllOfSquad);
    add(AllOfTraining);
    add(AllOfTransfers);
    add(AllOfTrophyRoad);
    add(AllOfUser);
    add(AllOfWallet);
    return all;
  }();
  return all;
}

void Handlers::Register() {
  MessageCode::Init();
  SerializationStrategy::ForgetRegisteredTypes();
  std::set<int32_t> taken;
  for (const HandlerDefinitionBase* each : All()) {
    // The set starts empty, so only handlers are compared with each other. One may use a code that
    // Init has predefined, such as 87, but a second handler with 87 throws.
    if (!taken.insert(each->code).second)
      throw base::InvalidOperationException("Two handlers have the number " + std::to_string(each->code));
    // Adds the code without marking it as one that can be lost; those that MessageCode::Init
    // marked keep their mark.
    HandlerCode::DefineCode(each->code, false);
    SerializationStrategy::RegisterResponseType(each->code, each->response);
  }
}

void HandlerDefinitionBase::ThrowExceltionIfDefaultServerNotSet() const {
  if (!IsDefaultServerSet())
    throw base::InvalidOperationException("Default server not set for handler " + std::to_string(code));
}

Session& HandlerDefinitionBase::DefaultSession() const {
  // Checked first, so that NoDefaultServer, which is -1, is never used as an index into the
  // sessions.
  ThrowExceltionIfDefaultServerNotSet();
  return *Session::Instance()[defaultServerType];
}

void Handlers::FinishDayForSponsorshipTest() { FinishDayForSponsorship.Send({}); }
void Handlers::TestStartLeagueMatch() { StartLeagueMatch.Send({}); }
void Handlers::GetLeaderboardsTest() { GetLeaderboards.Send({}); }
void Handlers::ClaimTrophyTest(int64_t fans) { ClaimTrophyRoadReward.Send({.fans = fans}); }

void Handlers::UpdateWalletTest(int64_t hardCurrency, int64_t softCurrency, int64_t goalsCurrency) {
  UpdateWallet.Send(
      {.wallet =
           New<Wallet>({.hardCurrency = hardCurrency, .softCurrency = softCurrency, .goalsCurrency = goalsCurrency})});
}

void Handlers::SubscribeToAllPaymentBroadcasts() {
  // Generic, because each broadcast passes a pointer to its own message type.
  const auto ignore = [](const auto&) {};
  PaymentOfferBroadcast.Hear(ignore);
  PaymenOfferBoughtBroadcast.Hear(ignore);
  WalletBroadcast.Hear(ignore);
}

void Handlers::SetDivisionForUser(int32_t userDivision) { SetDivisionForUserHandler.Send({.division = userDivision}); }

void Handlers::SetMatchesPlayed(MatchType type, int32_t matchCount) {
  SetMatchesPlayedHandler.Send({.matchType = type, .count = matchCount});
}

}  // namespace communication
