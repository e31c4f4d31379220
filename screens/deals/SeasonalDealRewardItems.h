#pragma once

#include "screens/cards/PlayerCardControl.h"
#include "screens/cards/RewardCards.h"

// Rewards that a step of a deal promises. Their data is a model::RewardContentWrapper.
namespace model {
struct RewardContentWrapper;
}

namespace screens {

// A framed card with name and amount, or a player.
class SeasonalDealStepRewardItemRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<SeasonalDealStepRewardItemRenderer>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void ShowPlayer(const model::RandomPlayerRewardWrapper& player);
  void Show(const std::string& picture, const std::string& name, const std::string& amount, int32_t nationality = -1);

  std::shared_ptr<ui::Image> backGround, image, flagImage;
  std::shared_ptr<ui::Group> regularGroup, boostedPlayerGroup, featuredPlayerGroup, regularPlayerGroup;
  std::shared_ptr<ui::Label> nameLabel, amountLabel, boostedPlayerLabel;
  std::shared_ptr<RandomPlayerCardControl> boostedPlayerCardControl, regularPlayerCardControl;
  std::shared_ptr<PlayerCardControl> featuredPlayerCard;
};

// The same without a frame for what a deal is about: a certain player, or training sessions. All others show as the
// plain card.
class SeasonalDealStepFeaturedRewardItemRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<SeasonalDealStepFeaturedRewardItemRenderer>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Group> playerCardGroup, trainingSessionGroup;
  std::shared_ptr<PlayerCardControl> playerCard;
  std::shared_ptr<ui::Image> trainingSessionImage, flagImage;
  std::shared_ptr<ui::Label> trainingSessionAmountLabel;
  std::shared_ptr<SeasonalDealStepRewardItemRenderer> plainCard;
};

}  // namespace screens
