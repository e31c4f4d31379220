#pragma once

#include "screens/road/TrophyRoadRewardListItemBase.h"

namespace screens {

// A pack or a player, which opens when it is claimed. Until then, a tap tells what the pack holds.
class TrophyRoadRewardListItem : public TrophyRoadRewardListItemBase {
 public:
  static void Describe(base::Description<TrophyRoadRewardListItem>& type);

 protected:
  void ShowReward(const TrophyRoadListItemData& row) override;
  void ExplainReward(const TrophyRoadListItemData& row) override;

 private:
  std::shared_ptr<ui::Image> playerImage;
  std::shared_ptr<ui::Label> playerOvrLabel;
};

// Money, experience or training sessions, which are just added.
class TrophyRoadCurrencyRewardListItem : public TrophyRoadRewardListItemBase {
 public:
  static void Describe(base::Description<TrophyRoadCurrencyRewardListItem>& type);
  static bool Shows(const model::TrophyRoadMilestoneWrapper& milestone);

 protected:
  void ShowReward(const TrophyRoadListItemData& row) override;
  bool OpensReward() const override { return false; }
};

// A part of the game that opens by itself.
class TrophyRoadRewardNewFeatureListItem : public TrophyRoadRewardListItemBase {
 public:
  static void Describe(base::Description<TrophyRoadRewardNewFeatureListItem>& type);

 protected:
  void ShowReward(const TrophyRoadListItemData& row) override;
  bool AnswersTaps() const override { return false; }  // it comes by itself
};

}  // namespace screens
