/*
 * Gives a turn its random numbers and keeps the client's copy of the user's state up to date. The
 * state is divided into parts, and account.known holds the bytes of each part as the client last
 * got it. RememberAll fills this without sending anything, Push with a record renews the parts
 * which that message tells, and TellChanges sends the parts that still differ. VisitParts is the
 * one list of parts that all three share.
 */
#include <algorithm>
#include <cstring>

#include "backend/game/Competitions.h"
#include "backend/game/Requests.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Quests.h"
#include "communication/handlers/Shop.h"
#include "communication/handlers/Sponsors.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/Training.h"
#include "communication/handlers/TrophyRoad.h"
#include "communication/handlers/User.h"
#include "communication/handlers/Wallet.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Stadium.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

// Each part with the push that tells it, in the order in which the client's models are filled.
template <class Visit>
void VisitParts(const CleanLoginResponse& state, Visit visit) {
  using namespace Handlers;
  visit(Part::Wallet, WalletBroadcast, *state.wallet);
  visit(Part::TrophyRoad, TrophyRoadBroadcast, *state.trophyRoadProgress);
  const auto& training = state.trainingData->modelData;
  // Only the user's own cards and sessions are wrapped here, so the rest of trainingData is
  // neither compared nor sent.
  visit(Part::Training, StateBroadcast,
        CleanLoginResponse({.trainingData = New<TrainingData>({.modelData = training})}));
  visit(Part::IdleTraining, IdleTraininUpdatedBroadcast, *state.idleTrainingInformation);
  visit(Part::Season, SeasonInfoBroadcast, *state.seasonInformation);
  visit(Part::Squad, Handlers::SquadBroadcast, Communication::SquadBroadcast({.squadData = state.squadData}));
  visit(Part::Packs, StateBroadcast, CleanLoginResponse({.packsData = state.packsData}));
  visit(Part::Friendlies, StateBroadcast, CleanLoginResponse({.stadiumData = state.stadiumData}));
  visit(Part::League, LeagueRoundFinished, *state.leagueInformation);
  visit(Part::Cup, CupRoundFinished, *state.cupInformation);
  visit(Part::ChampionsLeague, ChampionsLeagueRoundFinished, *state.championsLeagueInformation);
  visit(Part::Shop, StateBroadcast, CleanLoginResponse({.shopData = state.shopData}));
  const auto& sponsor = state.activeSponsorDeal;  // a push can't say that there is none, but one without days is over
  visit(Part::Sponsor, SponsorshipUpdatedBroadcast, sponsor ? *sponsor : ActiveSponsorDeal({.sponsorDealId = -1}));
  visit(Part::Quests, QuestBroadcast, *state.quests);
}

// The operator compares one byte after the other, which takes as long as to make them.
bool AreEqual(const Bytes& a, const Bytes& b) {
  // memcmp must not be given null, which data() may return for empty bytes.
  return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size()) == 0);
}

}  // namespace

int32_t Turn::Roll(int32_t from, int32_t to) const {
  // Both ends are included. The distribution requires from <= to, so an empty or reversed range
  // yields from.
  return from < to ? std::uniform_int_distribution(from, to)(random) : from;
}

bool Turn::Chance(double probability) const { return std::bernoulli_distribution(probability)(random); }

int32_t Turn::Times(double expected) const {
  // How often something happens that is expected that many times: 2.5 gives 0, 1, 2 or more, and
  // 2.5 on average. The distribution needs a mean above 0.
  return expected > 0 ? std::poisson_distribution<int32_t>(expected)(random) : 0;
}

void Turn::Push(int32_t handlerCode, const Record& message) const {
  // Remembering what was told keeps TellChanges from sending it a second time.
  Push(handlerCode, Serializer().Serialize(message));
  Remember(message);
}

void Turn::Push(int32_t handlerCode, Bytes message) const {
  account.isChanged = true;  // or there would be nothing to tell
  // Without sessions the message is dropped, but the account still counts as changed.
  if (sessions) sessions->Push(account.loginId, handlerCode, std::move(message));
}

void Turn::RememberAll() const {
  VisitParts(State(),
             [this](Part part, const auto&, const Record& now) { account.known[part] = Serializer().Serialize(now); });
}

// Stores the state as it is now, not the message, so handlers must change the state before they
// push it.
void Turn::Remember(const Record& message) const {
  const std::vector<Part> told = PartsToldBy(message);
  if (told.empty()) return;
  VisitParts(State(), [&](Part part, const auto&, const Record& now) {
    if (std::ranges::count(told, part)) account.known[part] = Serializer().Serialize(now);
  });
}

void Turn::TellChanges() const {
  VisitParts(State(), [this](Part part, const auto& push, const Record& content) {
    // Returns before known is touched, so the difference remains and is found by a later call.
    if (part == Part::League && IsPlaying(*this)) return;  // he hears of it when his match is over
    Bytes now = Serializer().Serialize(content);
    const auto known = account.known.find(part);
    // A part that was never remembered counts as changed and is sent.
    if (known != account.known.end() && AreEqual(known->second, now)) return;
    // Copied first, because the next line moves the bytes away. That Push takes bytes and doesn't
    // remember them itself.
    account.known[part] = now;
    Push(push.code, std::move(now));
  });
}

}  // namespace backend
