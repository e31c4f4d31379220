/*
 * Keeps the user's training cards, sessions and idle training times, and answers what they allow
 * for a player. The login creates the data; later broadcasts and the answers to requests replace
 * its contents, and UpdateData then tells the listeners. Level questions are answered from the
 * requirement table in the settings, where a step is looked up by the rating it ends at. Requests
 * that train players also pass the new squad data on to SquadModel before they track the gains and
 * call back.
 */
#include "model/training/TrainingModel.h"

#include <algorithm>

#include "communication/handlers/Training.h"
#include "communication/handlers/User.h"
#include "core/QvLog.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/SquadModel.h"
#include "model/squad/SquadTracking.h"
#include "model/wallet/WalletModel.h"
#include "platform/device/Guid.h"
#include "wire/messages/Login.h"
#include "wire/messages/TrainingRequests.h"

namespace model {

namespace {

using TrainingXpType = TrainingXpWrapper::TrainingXpType;
using TrainingXpAmount = TrainingXpWrapper::TrainingXpAmount;

// The type of card for players who play there; cards of the general type are for all.
TrainingXpType CardsFor(Communication::PositionOnPitch position) {
  // Only the simplified position counts, and whatever isn't goalkeeper, defence or midfield takes
  // the attacking cards.
  switch (PositionOnPitchUtil::Simplify(position)) {
    case Communication::PositionOnPitch::GK: return TrainingXpType::Goalkeeper;
    case Communication::PositionOnPitch::DC: return TrainingXpType::Defending;
    case Communication::PositionOnPitch::MC: return TrainingXpType::Midfielder;
    default: return TrainingXpType::Attacking;
  }
}

bool IsFor(const TrainingXpWrapper& card, TrainingXpType type) {
  return card.type == type || card.type == TrainingXpType::General;
}

}  // namespace

void TrainingModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  // A new login replaces the whole object, so a pointer copied from Data() earlier keeps showing
  // the old state.
  data = std::make_shared<TrainingModelDataWrapper>(loginResponse);
  Hear(communication::Handlers::IdleTraininUpdatedBroadcast, &TrainingModel::OnIdleTrainingUpdated);
  Hear(communication::Handlers::StateBroadcast, &TrainingModel::OnStateChanged);
}

void TrainingModel::OnStateChanged(const std::shared_ptr<LoginResponse>& change) {
  // A state change may come without training data, and then the cards and sessions stay as they
  // were.
  if (change && change->trainingData && change->trainingData->modelData) UpdateData(*change->trainingData->modelData);
}

void TrainingModel::OnIdleTrainingUpdated(const std::shared_ptr<Communication::IdleTrainingInformation>& information) {
  // Returning here keeps the last known times. Passed on, a null would make the wrapper put
  // default times in their place.
  if (!information) return core::QvLog::Error("No data in IdleTrainingUpdatedBroadcast", "Models");
  base::Deref(data).UpdateIdleTrainingData(information);
  DispatchModelUpdated();
}

void TrainingModel::UpdateData(const Communication::TrainingModelData& trainingModelData) {
  base::Deref(data).UpdateData(trainingModelData);
  DispatchModelUpdated();
}

// Before the first login this gives an empty list, whereas IdleTrainingInformation needs the data
// to exist.
TrainingXpCards TrainingModel::TrainingXpCards() const {
  return data ? data->TrainingXpCards() : model::TrainingXpCards();
}

TrainingSessions TrainingModel::TrainingSessions() const {
  return data ? data->TrainingSessions() : model::TrainingSessions();
}

IdleTrainingInformationWrapper TrainingModel::IdleTrainingInformation() const {
  return base::Deref(data).IdleTrainingInformation();
}

TrainingXpCards TrainingModel::GetTrainingXpCards(PositionOnPitch position) const {
  auto cards = TrainingXpCards();
  // This filters a copy, so the model's own list keeps its cards of other types.
  std::erase_if(cards, [type = CardsFor(position)](const auto& card) { return !IsFor(*card, type); });
  // A stable sort leaves cards of the same amount in the order in which the data lists them.
  std::ranges::stable_sort(cards, {}, [](const auto& card) { return card->amount; });
  return cards;
}

// Reads the data directly, since a sum needs neither the copy nor the sorting of
// GetTrainingXpCards.
int64_t TrainingModel::UsableXp(PositionOnPitch position) const {
  if (!data) return 0;
  int64_t xp = 0;
  const TrainingXpType type = CardsFor(position);
  for (const auto& card : data->TrainingXpCards())
    if (IsFor(*card, type)) xp += int32_t(card->amount);
  return xp;
}

TrainingModel::LevelUps TrainingModel::CanBeLeveledUp(const PlayerDataWrapper& player,
                                                      const model::TrainingXpCards& trainingXpToBurn,
                                                      bool availableAtLeastOnce) const {
  // Experience left over from earlier training counts first. The cards are added whatever their
  // type, so the caller has to pass ones that suit the player.
  int32_t xp = player.currentTrainedXp;
  for (const auto& card : trainingXpToBurn) xp += int32_t(card->amount);
  return CanBeLeveledUp(xp, player.OvrWithoutModifiers(), availableAtLeastOnce);
}

// Pays for one step after the other until the experience no longer covers the next. If the steps
// to 71, 72 and 73 took 100, 120 and 140, then 250 at rating 70 would give two level-ups and
// trainingXp 220, with 30 left unused. The soft currency is only added up, not compared with the
// wallet.
TrainingModel::LevelUps TrainingModel::CanBeLeveledUp(int32_t totalAvailableXp, int32_t ovr, bool onceIsEnough) const {
  LevelUps result;
  while (totalAvailableXp > 0) {
    const auto step = GameSettings().training.GetRequirementForOvr(ovr + result.numberOfLevelUps + 1);
    // A rating without an entry in the table ends the climb, and so does a step without a positive
    // price, which would use up nothing.
    if (!step || step->trainingXp <= 0 || totalAvailableXp < step->trainingXp) break;
    ++result.numberOfLevelUps;
    result.trainingXp += step->trainingXp;
    result.softCurrencyNeeded += step->softCurrencyNeeded;
    totalAvailableXp -= step->trainingXp;
    if (onceIsEnough) break;
  }
  return result;
}

// Looks at the next step only, and counts all usable cards together with the experience the player
// already has. Missing settings or a missing step mean no.
bool TrainingModel::CanBeTrainedWithCard(int32_t ovr, PositionOnPitch position, int32_t currentTrainedXp) const {
  const auto* settings = TrainingSettings();
  const auto step = settings ? settings->GetRequirementForOvr(ovr + 1) : nullptr;
  return step && step->trainingXp > 0 && currentTrainedXp + UsableXp(position) >= step->trainingXp;
}

bool TrainingModel::CanBeTrained(const std::string& playerId) const {
  const auto player = SquadModel::Instance().GetPlayer(playerId);
  if (!player || player->HasReachedMaxOvr()) return false;
  // Without cards, this counts the steps that the stored experience already covers. A player at 73
  // with a maximum of 75 and enough for two steps comes to 75, so there is nothing left to train.
  return player->OvrWithoutModifiers() + CanBeLeveledUp(*player).numberOfLevelUps < player->stats.maxOvr;
}

// Adds the steps after startingOvr up to and including endingOvr: from 70 to 73 those ending at
// 71, 72 and 73. A gap in the table stops the sum, which then covers only the part before it; an
// end not above the start gives 0.
int32_t TrainingModel::GetRequiredPointsToReachOvr(int32_t startingOvr, int32_t endingOvr) const {
  int32_t xp = 0;
  for (int32_t ovr = startingOvr + 1; ovr <= endingOvr; ++ovr) {
    const auto step = GameSettings().training.GetRequirementForOvr(ovr);
    if (!step) break;
    xp += step->trainingXp;
  }
  return xp;
}

int32_t TrainingModel::GetRequirementForOvr(int32_t ovr) const {
  const auto step = GameSettings().training.GetRequirementForOvr(ovr);
  return step ? step->trainingXp : 0;
}

// Splits an amount into cards, going through the enum from its last member to its first and taking
// each as often as it fits. Were the members 10, 50 and 100, then 265 would give 100, 100, 50 and
// 10, and the remaining 5 would be dropped. The values must be positive for the inner loop to end.
std::vector<TrainingXpAmount> TrainingModel::CalculateAmounts(int32_t totalAmount) {
  std::vector<TrainingXpAmount> amounts;
  const auto members = EnumNames(TrainingXpAmount{});
  for (auto each = members.rbegin(); each != members.rend(); ++each)
    for (; totalAmount >= int32_t(each->value); totalAmount -= int32_t(each->value)) amounts.push_back(each->value);
  return amounts;
}

std::shared_ptr<TrainingSessionWrapper> TrainingModel::GetTrainingSessionByType(
    Communication::TrainingSession_Type type, int32_t nationality) const {
  return data ? data->GetTrainingSessionByType(type, nationality) : nullptr;
}

// Without data nothing is owned, so the answer is no.
bool TrainingModel::HasEnoughRequiredTrainingSessions(const model::TrainingSessions& requirements) const {
  return data && data->HasEnoughRequiredTrainingSessions(requirements);
}

void TrainingModel::TrainPlayer(const PlayerDataWrapper& player, const model::TrainingXpCards& selectedTrainingCards,
                                Done callback) {
  Communication::TrainPlayerRequest request = {.playerId = player.playerId};
  int32_t xp = 0;
  for (const auto& card : selectedTrainingCards) {
    request.trainingXpCards.push_back(card->ToProto());
    // The sum is taken now for the tracking later, as the answer's handler doesn't keep the cards.
    xp += int32_t(card->amount);
  }
  communication::Handlers::TrainPlayer.Send(
      request, [this, playerId = player.playerId, xp,
                callback = std::move(callback)](const std::shared_ptr<Communication::TrainPlayerResponse>& response) {
        if (response) {
          WalletModel::Instance().UpdateWallet(response->wallet);
          if (response->trainingData) UpdateData(*response->trainingData);
          if (response->squadData) SquadModel::Instance().UpdateData(*response->squadData);
          // Looked up after the squad update, so that the tracking sees the player as he is after
          // the training.
          const auto trained = SquadModel::Instance().GetPlayer(playerId);
          TrackPlayerTrainingExpChange(trained.get(), xp, "training_cards", platform::NewGuid());
        }
        // Called last, so the caller finds the models already updated; on failure they are
        // unchanged and it gets false.
        if (callback) callback(response != nullptr);
      });
}

void TrainingModel::IncreaseMaxOvr(const std::string& playerId, Done callback) {
  communication::Handlers::IncreaseMaxOvr.Send(
      {.playerId = playerId},
      [this, callback = std::move(callback)](const std::shared_ptr<Communication::IncreaseMaxOvrResponse>& response) {
        if (response) {
          if (response->squadData) SquadModel::Instance().UpdateData(*response->squadData);
          if (response->trainingData) UpdateData(*response->trainingData);
        }
        if (callback) callback(response != nullptr);
        // Listeners hear of it after the caller's own callback, and only on success.
        if (response) MaxOvrIncreased.Dispatch();
      });
}

void TrainingModel::ShowIdleTrainingProgress(Progress callback) {
  communication::Handlers::ShowIdleTrainingProgress.Send(
      {}, [this, callback = std::move(callback)](
              const std::shared_ptr<Communication::ShowIdleTrainingProgressResponse>& response) {
        if (!response) {
          if (callback) callback(nullptr);
          return;
        }
        if (data) data->UpdateIdleTrainingData(response->information);
        // Has to come before CanBeTrained is asked below, which reads the players from SquadModel.
        if (response->squadData) SquadModel::Instance().UpdateData(*response->squadData, true);

        // One id for the whole claim ties the tracked gains of its players together.
        const std::string group = platform::NewGuid();
        for (const auto& each : response->playerProgress) {
          if (each->xpGain <= 0) continue;
          const auto player = SquadModel::Instance().GetPlayer(each->playerId);
          TrackPlayerTrainingExpChange(player.get(), each->xpGain, "idle_training", group);
        }

        // Whoever can't be trained any more shows too, with nothing gained.
        std::vector<IdleTrainingPlayerProgressWrapper> progress;
        // With gains of 5 for one player and 0 for two others, of whom only one can still be
        // trained, the list holds the first player and the one who can't.
        for (const auto& each : response->playerProgress)
          if (each->xpGain > 0 || (each->xpGain == 0 && !CanBeTrained(each->playerId)))
            progress.push_back({each->playerId, each->xpGain});
        // The list lives only for the length of this call, so a receiver that needs it later must
        // copy it.
        if (callback) callback(&progress);
      });
}

// The card lasts until the next UpdateData, which rebuilds the list from the message. Listeners
// aren't told.
void TrainingModel::AddFakeTxpCard(TrainingXpType type, TrainingXpAmount amount) {
  base::Deref(data).AddCard(
      std::make_shared<TrainingXpWrapper>(Communication::TrainingXp{.type = type, .amount = amount}));
}

void TrainingModel::FillIdleTrainingBar() { communication::Handlers::FillIdleTraining.Send({}); }

void TrainingModel::AddSpecificTxpCard(TrainingXpType type, TrainingXpAmount amount, int32_t cardAmount) {
  const auto card = Communication::New<Communication::TrainingXp>({.type = type, .amount = amount});
  communication::Handlers::AddSpecificTxp.Send({.trainingXp = card, .amount = cardAmount},
                                               [](const std::shared_ptr<Communication::TrainingData>& response) {
                                                 // The method is static, so the answer goes to the
                                                 // model through Instance(). The card appears only
                                                 // with this data, not when the request is sent.
                                                 if (response && response->modelData)
                                                   Instance().UpdateData(*response->modelData);
                                               });
}

}  // namespace model
