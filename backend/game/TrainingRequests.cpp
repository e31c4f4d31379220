/*
 * Turns training cards, idle time and training sessions into better players. Cards and idle time
 * add to a player's currentTrainedXp; TrainPlayer then spends it, together with soft currency, on
 * rating steps through RaiseRating. A rating can't pass the player's maximum, which IncreaseMaxOvr
 * raises in exchange for sessions. Claiming idle time only stores experience, so the ratings wait
 * for the next TrainPlayer.
 */
#include <algorithm>

#include "backend/game/Quests.h"
#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "base/Exception.h"
#include "communication/handlers/Training.h"
#include "wire/messages/TrainingRequests.h"
#include "world/Training.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

using world::Minute;

TrainingModelData& Owned(const Turn& turn) { return *turn.State().trainingData->modelData; }

// As far as experience, money and his talent carry him.
void RaiseRating(const Turn& turn, PlayerData& player) {
  // One pass can raise him several times, provided that the steps are sorted by rating: at 60 he
  // takes step 61, after which step 62 fits. The first step that he can't afford ends it.
  for (const auto& step : turn.State().trainingData->trainingRequirements) {
    if (step->ovr != player.stats->currentOVR + 1 || step->ovr > player.stats->maxOvr) continue;
    if (player.currentTrainedXp < step->trainingXp) return;
    // Experience is taken only after the payment succeeded, so a refused step costs him none.
    if (!Pay(turn, CurrencyType::Soft, step->softCurrencyNeeded)) return;
    player.currentTrainedXp -= step->trainingXp;
    SetRating(turn, player, step->ovr);
  }
}

TrainPlayerResponse TrainPlayer(Turn& turn, const TrainPlayerRequest& request) {
  PlayerData& player = PlayerOf(turn, request.playerId);
  auto& cards = Owned(turn).trainingXpCards;
  for (const auto& card : request.trainingXpCards) {
    // Cards have no ids; type and amount identify them. Each is erased once used, so naming two
    // equal cards requires owning two.
    const auto owned = std::ranges::find_if(
        cards, [&](const auto& each) { return each->type == card->type && each->amount == card->amount; });
    if (owned == cards.end()) throw base::InvalidOperationException("He has no such card");
    player.currentTrainedXp += int32_t(card->amount);
    cards.erase(owned);
  }
  // A request without cards is valid when experience stored earlier is enough for a step. It fails
  // only if the rating stays the same.
  const int32_t before = player.stats->currentOVR;
  RaiseRating(turn, player);
  if (request.trainingXpCards.empty() && player.stats->currentOVR == before)
    throw base::InvalidOperationException("He has nothing to learn from");
  AdvanceQuests(turn, "Quest_TrainPlayers");
  return {.squadData = turn.State().squadData,
          .wallet = turn.State().wallet,
          .trainingData = turn.State().trainingData->modelData};
}

// The lineup trains while the user is away, up to a limit. Asking for it too early changes nothing.
ShowIdleTrainingProgressResponse ClaimIdleTraining(Turn& turn, const SimpleRequest&) {
  IdleTrainingInformation& idle = *turn.State().idleTrainingInformation;
  ShowIdleTrainingProgressResponse response = {.information = turn.State().idleTrainingInformation,
                                               .squadData = turn.State().squadData};
  // Timestamps are in milliseconds, the waiting time is in seconds.
  const int64_t passed = turn.now - idle.lastClaimTimestamp;
  if (passed < idle.claimPossibleAfterSeconds * int64_t(1000)) return response;

  // Counts whole minutes up to the limit: after 90 minutes with a limit of 60, he gets 60 times
  // the experience of a minute.
  const int32_t gain = int32_t(std::min<int64_t>(passed / Minute, idle.maxIdleTimeMinutes)) * world::XpOfIdleMinute;
  for (const std::string& id : turn.Squad().currentLineup->playersOnPitch) {
    PlayerData& player = PlayerOf(turn, id);
    // Whoever has reached his maximum gains nothing but is still listed, with 0.
    const int32_t xpGain = player.stats->currentOVR < player.stats->maxOvr ? gain : 0;
    player.currentTrainedXp += xpGain;
    response.playerProgress.push_back(New<IdleTrainingPlayerProgress>({.playerId = id, .xpGain = xpGain}));
  }
  // Restarts the clock, so minutes beyond the limit are lost. The early return above leaves it
  // alone, and waiting goes on.
  idle.lastClaimTimestamp = turn.now;
  return response;
}

EmptyMessage FillIdleTraining(Turn& turn, const EmptyMessage&) {
  IdleTrainingInformation& idle = *turn.State().idleTrainingInformation;
  // Sets the last claim back by exactly the limit, as if the user had been away long enough for
  // the full gain.
  idle.lastClaimTimestamp = turn.now - idle.maxIdleTimeMinutes * Minute;
  return {};
}

IncreaseMaxOvrResponse IncreaseMaxOvr(Turn& turn, const IncreaseMaxOvrRequest& request) {
  PlayerData& player = PlayerOf(turn, request.playerId);
  PlayerStats& stats = *player.stats;
  // The order matters: sessions are spent only if there is a next maximum to buy.
  if (!stats.nextMaxOvrInfo || !SpendSessions(turn, stats.nextMaxOvrInfo->nextMaxOvrRequirements))
    throw base::InvalidOperationException("He has too few training sessions");
  stats.maxOvr = stats.nextMaxOvrInfo->nextMaxOvr;
  Appraise(turn.account, player);
  return {.squadData = turn.State().squadData, .trainingData = turn.State().trainingData->modelData};
}

TrainingData AddTxp(Turn& turn, const AddSpecificTxpRequest& request) {
  if (request.trainingXp) AddCards(turn, *request.trainingXp, request.amount);
  return *turn.State().trainingData;
}

}  // namespace

void AddTrainingRequests(Requests& requests) {
  requests.On(Handlers::TrainPlayer, &TrainPlayer);
  requests.On(Handlers::ShowIdleTrainingProgress, &ClaimIdleTraining);
  requests.On(Handlers::FillIdleTraining, &FillIdleTraining);
  requests.On(Handlers::IncreaseMaxOvr, &IncreaseMaxOvr);
  requests.On(Handlers::AddSpecificTxp, &AddTxp);
  requests.On(Handlers::GetTxpCards, [](Turn& turn, const EmptyMessage&) { return TrainingModelData(Owned(turn)); });
}

}  // namespace backend
