/*
 * Declares the card for one reward, which chooses its look from the data it is given, and a small
 * variant that behaves the same.
 */
#pragma once

#include "screens/cards/RewardCards.h"

namespace screens {

// One of the things that a special offer gives. Its data is a model::RewardItem.
class StandardOfferRewardRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<StandardOfferRewardRenderer>& type);

  // Lets the owner of the card reach its labels; the references are good only as long as the card
  // keeps its skin parts.
  ui::Label& RewardTitleLabel() const { return *rewardTitleLabel; }
  ui::Label& RewardLabel() const { return *rewardLabel; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void Show(const std::string& picture, const std::string& title, const std::string& amount);

  std::shared_ptr<ui::Group> normalRewardGroup, rewardGroup, contractsRewardGroup, rewardInfoGroup, playerGroup;
  std::shared_ptr<ui::Image> rewardImage;
  std::shared_ptr<ui::Label> contractTotalMatches, rewardTitleLabel, rewardLabel;
  std::shared_ptr<PlayerCardRewardControl> playerCardRewardControl;
};

// Adds only a registered name of its own; data and display are handled by the base class.
class StandardOfferRewardRendererSmall : public StandardOfferRewardRenderer {
 public:
  static void Describe(base::Description<StandardOfferRewardRendererSmall>& type) {
    type.Name("StandardOfferRewardRendererSmall").Base<StandardOfferRewardRenderer>();
  }
};

}  // namespace screens
