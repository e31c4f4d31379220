#pragma once

#include "model/state/GameModel.h"
#include "model/training/TrainingWrappers.h"

namespace model {

class PlayerDataWrapper;

// How players get better: by cards of experience, by sessions that raise the rating they can reach, and by training
// that goes on while the user is away.
//
//   const auto steps = TrainingModel::Instance().CanBeLeveledUp(*player, chosenCards);
//   if (steps.numberOfLevelUps > 0) TrainingModel::Instance().TrainPlayer(*player, chosenCards, {this, &Popup::Show});
//
// A cards list is a copy, good for as long as it is held.
class TrainingModel : public GameModel<TrainingModel> {
 public:
  using PositionOnPitch = Communication::PositionOnPitch;
  using TrainingXpType = TrainingXpWrapper::TrainingXpType;
  using TrainingXpAmount = TrainingXpWrapper::TrainingXpAmount;
  using Done = base::Callback<void(bool success)>;
  // Null: it failed. Nobody is in it when nobody learned anything.
  using Progress = base::Callback<void(const std::vector<IdleTrainingPlayerProgressWrapper>* progress)>;

  core::QvDelegate<> MaxOvrIncreased{"MaxOvrIncreased"};

  const std::shared_ptr<TrainingModelDataWrapper>& Data() const { return data; }  // null before the first login
  model::TrainingXpCards TrainingXpCards() const;
  model::TrainingSessions TrainingSessions() const;
  IdleTrainingInformationWrapper IdleTrainingInformation() const;

  // Those that a player of that position can use, the smallest first.
  model::TrainingXpCards GetTrainingXpCards(PositionOnPitch position) const;
  int64_t UsableXp(PositionOnPitch position) const;  // of all those together

  struct LevelUps {
    int32_t numberOfLevelUps = 0;
    int32_t trainingXp = 0;  // that all of them take
    int64_t softCurrencyNeeded = 0;
  };
  // How far his experience and the cards bring him. The rating that he can reach is no limit here.
  LevelUps CanBeLeveledUp(const PlayerDataWrapper& player, const model::TrainingXpCards& trainingXpToBurn = {},
                          bool availableAtLeastOnce = false) const;
  LevelUps CanBeLeveledUp(int32_t totalAvailableXp, int32_t ovr, bool onceIsEnough) const;
  bool CanBeTrainedWithCard(int32_t ovr, PositionOnPitch position, int32_t currentTrainedXp) const;
  bool CanBeTrained(const std::string& playerId) const;

  int32_t GetRequiredPointsToReachOvr(int32_t startingOvr, int32_t endingOvr) const;
  int32_t GetRequirementForOvr(int32_t ovr) const;  // of the step that ends there
  static std::vector<TrainingXpAmount> CalculateAmounts(int32_t totalAmount);

  std::shared_ptr<TrainingSessionWrapper> GetTrainingSessionByType(Communication::TrainingSession_Type type,
                                                                   int32_t nationality) const;  // or null
  bool HasEnoughRequiredTrainingSessions(const model::TrainingSessions& requirements) const;

  void TrainPlayer(const PlayerDataWrapper& player, const model::TrainingXpCards& selectedTrainingCards,
                   Done callback = {});
  void IncreaseMaxOvr(const std::string& playerId, Done callback = {});
  void ShowIdleTrainingProgress(Progress callback = {});  // claims it

  // What other models' answers bring.
  void UpdateData(const Communication::TrainingModelData& trainingModelData);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;

  // For developers.
  void AddFakeTxpCard(TrainingXpType type, TrainingXpAmount amount);  // on the client only
  static void FillIdleTrainingBar();
  static void AddSpecificTxpCard(TrainingXpType type, TrainingXpAmount amount, int32_t cardAmount);

 private:
  void OnStateChanged(const std::shared_ptr<LoginResponse>& change);
  void OnIdleTrainingUpdated(const std::shared_ptr<Communication::IdleTrainingInformation>& information);

  std::shared_ptr<TrainingModelDataWrapper> data;
};

}  // namespace model
