#pragma once

#include <array>

#include "model/packs/PackWrappers.h"
#include "model/state/GameModel.h"

namespace model {

// The user's free packs, which are ready after some time, and those that he scores for. The server decides about all of
// them; between its answers the model only makes them ready at the right moment.
class PackModel : public GameModel<PackModel> {
 public:
  // What happened to a pack, and its kind, as analytics name them.
  enum class PackActionType : int32_t {
    MATCH_REWARD,
    BUY,
    TR_REWARD,
    OPEN,
    SPEED_UP,
    OPEN_NOW,
    TIMER_STARTED,
    CLAIM_ON_LEAGUE_END,
    CLAIM_ON_CUP_END,
    CLAIM_ON_CL_END,
    CLAIM_CROWN,
    NOT_DEFINED
  };
  enum class AnalyticsPackType : int32_t {
    TRAINING_GREAT,
    PACK_TRAINING,
    PACK_TRAINING_SUPERB,
    PACK_FREE,
    PACK_GOAL,
    PACK_TUTORIAL,
    SHOP_PACK_1,
    SHOP_PACK_2,
    BUY_PACK_3,
    NOT_DEFINED,
    PACK_LEAGUE,
    PACK_LEAGUE_GREAT,
    PACK_LEAGUE_SUPERB,
    PACK_LEAGUE_WINNER,
    PACK_LEAGUE_RUNNER_UP,
    PACK_LEAGUE_POSITION_3,
    PACK_LEAGUE_POSITION_4,
    PACK_LEAGUE_POSITION_5,
    PACK_CUP,
    PACK_CUP_GREAT,
    PACK_CUP_SUPERB,
    PACK_CUP_WINNER,
    PACK_CUP_RUNNER_UP,
    PACK_CUP_SEMIFINAL,
    PACK_CUP_QUARTER_FINAL,
    PACK_CUP_LAST_16,
    PACK_CHAMPIONS_LEAGUE,
    PACK_CHAMPIONS_LEAGUE_GREAT,
    PACK_CHAMPIONS_LEAGUE_SUPERB,
    PACK_CHAMPIONS_LEAGUE_WINNER,
    PACK_CHAMPIONS_LEAGUE_RUNNER_UP,
    PACK_CHAMPIONS_LEAGUE_SEMIFINAL,
    PACK_CHAMPIONS_LEAGUE_QUARTER_FINAL,
    PACK_CHAMPIONS_LEAGUE_LAST_16,
    PACK_CHAMPIONS_LEAGUE_GROUP
  };

  // What the pack gave; null: it wasn't opened.
  using Opened = base::Callback<void(const std::shared_ptr<Communication::PackContentInfo>& content)>;

  const std::shared_ptr<const PackModelDataWrapper>& Data() const { return data; }  // null before the first login

  int32_t NumberOfMatchesWithPackRemaining() const { return numberOfMatchesWithPackRemaining; }
  void SetNumberOfMatchesWithPackRemaining(int32_t value) { numberOfMatchesWithPackRemaining = value; }

  int32_t GetNumberOfFreePacksReady() const;
  void OpenFreePack(const std::string& packId, Opened callback = {});
  void OpenGoalPack(const std::string& packId, Opened callback = {});
  void UpdateData(const std::shared_ptr<const Communication::PackModelData>& packData);  // null changes nothing

  // Events of one opening share their group's id.
  static void TrackPackAction(const Communication::PackContentInfo& pack, PackActionType actionType,
                              const std::string& groupId);
  static AnalyticsPackType ToAnalyticsPackType(Communication::PackInfo_PackType type);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;
  void OnTick() override;

  // For developers.
  static void UnlockFreePack();
  static void UnlockGoalsPack();
  static std::string OpenStadiumPack();

 private:
  void OpenPack(Communication::PackInfo_PackType type, const std::string& packId, Opened callback);
  void OnStateChanged(const std::shared_ptr<LoginResponse>& change);
  bool MakeFreePackReady();
  bool MakeGoalPacksReady();

  std::shared_ptr<const PackModelDataWrapper> data;
  int32_t numberOfMatchesWithPackRemaining = 0;
};

constexpr auto EnumNames(PackModel::PackActionType) {
  using enum PackModel::PackActionType;
  return std::to_array<base::EnumName<PackModel::PackActionType>>({
      {MATCH_REWARD, "MATCH_REWARD"},
      {BUY, "BUY"},
      {TR_REWARD, "TR_REWARD"},
      {OPEN, "OPEN"},
      {SPEED_UP, "SPEED_UP"},
      {OPEN_NOW, "OPEN_NOW"},
      {TIMER_STARTED, "TIMER_STARTED"},
      {CLAIM_ON_LEAGUE_END, "CLAIM_ON_LEAGUE_END"},
      {CLAIM_ON_CUP_END, "CLAIM_ON_CUP_END"},
      {CLAIM_ON_CL_END, "CLAIM_ON_CL_END"},
      {CLAIM_CROWN, "CLAIM_CROWN"},
      {NOT_DEFINED, "NOT_DEFINED"},
  });
}

constexpr auto EnumNames(PackModel::AnalyticsPackType) {
  using enum PackModel::AnalyticsPackType;
  return std::to_array<base::EnumName<PackModel::AnalyticsPackType>>({
      {TRAINING_GREAT, "TRAINING_GREAT"},
      {PACK_TRAINING, "PACK_TRAINING"},
      {PACK_TRAINING_SUPERB, "PACK_TRAINING_SUPERB"},
      {PACK_FREE, "PACK_FREE"},
      {PACK_GOAL, "PACK_GOAL"},
      {PACK_TUTORIAL, "PACK_TUTORIAL"},
      {SHOP_PACK_1, "SHOP_PACK_1"},
      {SHOP_PACK_2, "SHOP_PACK_2"},
      {BUY_PACK_3, "BUY_PACK_3"},
      {NOT_DEFINED, "NOT_DEFINED"},
      {PACK_LEAGUE, "PACK_LEAGUE"},
      {PACK_LEAGUE_GREAT, "PACK_LEAGUE_GREAT"},
      {PACK_LEAGUE_SUPERB, "PACK_LEAGUE_SUPERB"},
      {PACK_LEAGUE_WINNER, "PACK_LEAGUE_WINNER"},
      {PACK_LEAGUE_RUNNER_UP, "PACK_LEAGUE_RUNNER_UP"},
      {PACK_LEAGUE_POSITION_3, "PACK_LEAGUE_POSITION_3"},
      {PACK_LEAGUE_POSITION_4, "PACK_LEAGUE_POSITION_4"},
      {PACK_LEAGUE_POSITION_5, "PACK_LEAGUE_POSITION_5"},
      {PACK_CUP, "PACK_CUP"},
      {PACK_CUP_GREAT, "PACK_CUP_GREAT"},
      {PACK_CUP_SUPERB, "PACK_CUP_SUPERB"},
      {PACK_CUP_WINNER, "PACK_CUP_WINNER"},
      {PACK_CUP_RUNNER_UP, "PACK_CUP_RUNNER_UP"},
      {PACK_CUP_SEMIFINAL, "PACK_CUP_SEMIFINAL"},
      {PACK_CUP_QUARTER_FINAL, "PACK_CUP_QUARTER_FINAL"},
      {PACK_CUP_LAST_16, "PACK_CUP_LAST_16"},
      {PACK_CHAMPIONS_LEAGUE, "PACK_CHAMPIONS_LEAGUE"},
      {PACK_CHAMPIONS_LEAGUE_GREAT, "PACK_CHAMPIONS_LEAGUE_GREAT"},
      {PACK_CHAMPIONS_LEAGUE_SUPERB, "PACK_CHAMPIONS_LEAGUE_SUPERB"},
      {PACK_CHAMPIONS_LEAGUE_WINNER, "PACK_CHAMPIONS_LEAGUE_WINNER"},
      {PACK_CHAMPIONS_LEAGUE_RUNNER_UP, "PACK_CHAMPIONS_LEAGUE_RUNNER_UP"},
      {PACK_CHAMPIONS_LEAGUE_SEMIFINAL, "PACK_CHAMPIONS_LEAGUE_SEMIFINAL"},
      {PACK_CHAMPIONS_LEAGUE_QUARTER_FINAL, "PACK_CHAMPIONS_LEAGUE_QUARTER_FINAL"},
      {PACK_CHAMPIONS_LEAGUE_LAST_16, "PACK_CHAMPIONS_LEAGUE_LAST_16"},
      {PACK_CHAMPIONS_LEAGUE_GROUP, "PACK_CHAMPIONS_LEAGUE_GROUP"},
  });
}

}  // namespace model
