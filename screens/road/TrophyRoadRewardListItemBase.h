#pragma once

#include "screens/road/TrophyRoadListItem.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// A milestone with a gift: a card beside the road, by turns on its right and on its left. A tap claims it. Derived rows
// fill the card.
class TrophyRoadRewardListItemBase : public TrophyRoadListItem {
 public:
  static void Describe(base::Description<TrophyRoadRewardListItemBase>& type);

  float ProgressHeight() const override;

 protected:
  using StateType = TrophyRoadListItemData::StateType;

  void OnConstructed();
  void OnDataChanged() override;

  virtual void ShowReward(const TrophyRoadListItemData& row) = 0;
  virtual bool OpensReward() const { return true; }  // when it is claimed, in a popup
  virtual bool AnswersTaps() const { return true; }
  virtual void ExplainReward(const TrophyRoadListItemData&) {}  // of one that can't be claimed

  std::shared_ptr<ui::Image> rewardImage;
  std::shared_ptr<ui::Label> rewardHeader, rewardSubheader, fansLabel, claimedLabel;

 private:
  void PlaceParts(bool isRight);
  void ShowLine(const TrophyRoadListItemData& row);
  void OnClaimButtonClicked();
  void OnClaimed(bool isSuccess);

  std::shared_ptr<ui::Group> progressBarGroup, stageGroup, rewardGroup;
  std::shared_ptr<ui::Image> maxProgressForeground, progressForeground, lineStart, lineBody, background;
  std::shared_ptr<ui::Label> nextRewardLabel, claimNowLabel;
  bool isClaiming = false;
};

}  // namespace screens
