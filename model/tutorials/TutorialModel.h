#pragma once

#include <array>

#include "base/EnumNames.h"
#include "core/registry/SingletonDataAssetResources.h"
#include "model/state/GameModel.h"

namespace model {

// The lessons of a new user, in their order.
enum class TutorialType : int32_t {
  FirstTutorialMatch,
  TrainPlayer,
  SecondTutorialMatch,
  SwapPlayer,
  FullMatch,
  TrophyRoad,
  TransferCenter
};
constexpr auto EnumNames(TutorialType) {
  using enum TutorialType;
  return std::to_array<base::EnumName<TutorialType>>({{FirstTutorialMatch, "FirstTutorialMatch"},
                                                      {TrainPlayer, "TrainPlayer"},
                                                      {SecondTutorialMatch, "SecondTutorialMatch"},
                                                      {SwapPlayer, "SwapPlayer"},
                                                      {FullMatch, "FullMatch"},
                                                      {TrophyRoad, "TrophyRoad"},
                                                      {TransferCenter, "TransferCenter"}});
}

struct TutorialSettings : core::SingletonDataAssetResources<TutorialSettings> {
  int32_t auctionTutorialBidDuration = 5;  // seconds that auctions last until the user has learned to bid
  TutorialType initialTutorialType = TutorialType::FirstTutorialMatch;  // developers' builds skip those before it
  int32_t initialTutorialPhase = 0;  // of the tutorial match, as developers' tools begin it
};
void Describe(base::Description<TutorialSettings>& type);

struct TutorialData {
  std::vector<TutorialType> finished;
};

// Which lessons the user has had.
class TutorialModel : public GameModel<TutorialModel> {
 public:
  static constexpr float WaitDurationAfterHighlightStart = 1.5f;  // seconds, in tutorial matches

  // The last lesson is over. Keeps its handlers from one login to the next.
  inline static core::QvDelegate<> AllInitialTutorialStepsFinished{"AllInitialTutorialStepsFinished"};

  const TutorialData& Data() const { return data; }

  bool IsFinished(TutorialType type) const;
  bool IsInProgress(TutorialType type) const;  // the one after the last that was finished
  bool IsTutorialInProgress() const { return !IsFinished(TutorialType::TrophyRoad); }
  bool IsEverythingFinished() const;  // transfers count once the user may use them

  void Finish(TutorialType type);
  void FinishAll();
  void RewindTutorialsIfNeeded();  // to where the settings say that developers begin

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Clear() override;

  // For developers.
  static std::string FinishTutorial(TutorialType type);
  static std::string ResetFinishedTutorial(TutorialType type);  // the server isn't told

 private:
  TutorialData data;
};

}  // namespace model
