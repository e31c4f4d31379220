#pragma once

#include "model/shop/SeasonDealWrapper.h"
#include "screens/deals/SeasonalDealRewardItems.h"
#include "ui/controls/Button.h"
#include "ui/lists/ListControl.h"

namespace screens {

// A step on the ladder of a season's deal: what it gives, what it costs, and how far the user has come. A tap leads to
// its purchase, or says what has to be bought first.
class SeasonalDealStepListItem : public ui::ListItem {
 public:
  // What its rewards are chooses the class that shows it.
  struct SeasonalDealStepListItemData {
    std::string seasonalDealId;
    std::shared_ptr<model::SeasonDealStepWrapper> seasonalDealStep;
    int32_t index = 0;
    bool isFirst = false, isLast = false;
    bool isCurrent = false;                   // it can be bought now
    base::Callback<void()> onBoughtCallback;  // when the user has seen what he got

    bool IsLocked() const { return seasonalDealStep->purchases <= 0 && !isCurrent; }
  };

  static void Describe(base::Description<SeasonalDealStepListItem>& type);

  ui::UiColor ActiveColor, InactiveColor;  // of the line that joins the steps

  ui::Group& RewardGroup() const { return *rewardGroup; }
  ui::Button& InfoButton() const { return *infoButton; }

 protected:
  void OnStartInRuntime() override;
  void OnDataChanged() override;
  virtual void OnInfoButtonClicked(ui::EventArgument& /*argument*/) {}
  const SeasonalDealStepListItemData* StepData() const;

 private:
  void OnMainGroupClick(ui::EventArgument& argument);

  std::shared_ptr<ui::Group> lockedGroup, currentGroup, purchasedGroup, mainGroup, rewardGroup;
  std::shared_ptr<ui::Image> topLineImage, bottomLineImage, lockedOverlay;
  std::shared_ptr<ui::Button> infoButton;
  std::shared_ptr<ui::Label> infoLabel, offerTitleLabel, offerSubtitleLabel, priceLabel;
};

// A single reward, which is what the deal is about.
class SeasonalDealStepFeaturedListItem : public SeasonalDealStepListItem {
 public:
  struct SeasonalDealStepFeaturedListItemData : SeasonalDealStepListItemData {
    static void Describe(base::Description<SeasonalDealStepFeaturedListItemData>& type);
  };
  static void Describe(base::Description<SeasonalDealStepFeaturedListItem>& type);

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> titleLabel, descriptionLabel;
  std::shared_ptr<SeasonalDealStepFeaturedRewardItemRenderer> rewardRenderer;
};

// Several rewards, all of them certain.
class SeasonalDealStepOnlyGuaranteedListItem : public SeasonalDealStepListItem {
 public:
  struct SeasonalDealStepOnlyGuaranteedListItemData : SeasonalDealStepListItemData {
    static void Describe(base::Description<SeasonalDealStepOnlyGuaranteedListItemData>& type);
  };
  static void Describe(base::Description<SeasonalDealStepOnlyGuaranteedListItem>& type);

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::ListControl> rewardsList;
};

// Certain rewards, and others with luck.
class SeasonalDealStepRewardsListItem : public SeasonalDealStepListItem {
 public:
  struct SeasonalDealStepRewardsListItemData : SeasonalDealStepListItemData {
    static void Describe(base::Description<SeasonalDealStepRewardsListItemData>& type);
  };
  static void Describe(base::Description<SeasonalDealStepRewardsListItem>& type);

 protected:
  void OnDataChanged() override;
  void OnInfoButtonClicked(ui::EventArgument& argument) override;

 private:
  std::shared_ptr<ui::ListControl> rewardsList;
  std::shared_ptr<ui::Group> oneRewardGroup, twoRewardsGroup, threeRewardsGroup;
  std::shared_ptr<SeasonalDealStepFeaturedRewardItemRenderer> featuredItem, featuredItem0, featuredItem1,
      featuredItem00, featuredItem01, featuredItem02;
};

// A step as a mark only. Its data is a model::SeasonDealStepWrapper.
class SeasonalDealStepPurchasedListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<SeasonalDealStepPurchasedListItem>& type);

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> purchasedImage, notPurchasedImage;
};

// Of the deals' tooltips, one shows at a time.
constexpr const char* SeasonalDealTooltip = "SeasonalDealPopup";

}  // namespace screens
