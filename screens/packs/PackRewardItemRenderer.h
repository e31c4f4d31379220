#pragma once

#include "screens/cards/PlayerCardControl.h"
#include "screens/cards/RewardCards.h"
#include "screens/packs/CurrencyRewardControl.h"

namespace screens {

// One reward, whatever it is: a model::PlayerDataWrapper, CurrencyWrapper, TrainingXpWrapper, TrainingSessionWrapper,
// SpecificPlayerTrainingXpWrapper or TrophyRoadFansWrapper, a Communication::SpecificPlayerTrainingXp or
// PackContentInfo, or league points as an int32_t. Of anything else it shows nothing.
class PackRewardItemRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<PackRewardItemRenderer>& type);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void ShowAmount(const std::string& text, const std::string& picture);
  void ShowPack(const Communication::PackContentInfo& pack);
  void ShowExperienceOf(const std::string& playerId, int32_t amount);

  std::shared_ptr<PlayerCardControl> playerCardControl;
  std::shared_ptr<CurrencyRewardControl> currencyRewardControl;
  std::shared_ptr<SpecificPlayerXpCardControl> specificPlayerXpCardControl;
  std::shared_ptr<ui::Group> trainingXpGroup, packRewardGroup, trainingSessionGroup;
  std::shared_ptr<ui::Image> trainingXpImage, packIcon, newPlayerLabel, sessionImage, sessionFlag;
  std::shared_ptr<ui::Label> trainingXpLabel, packType, packStadiumName, leaguePointsLabel, sessionTitle;
};

// For lists.
class PackRewardItemRendererSmall : public PackRewardItemRenderer {
 public:
  static void Describe(base::Description<PackRewardItemRendererSmall>& type) {
    type.Name("PackRewardItemRendererSmall").Base<PackRewardItemRenderer>();
  }
};

}  // namespace screens
