#pragma once

#include "base/Routine.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// The card of something that the user has gained, which pops up shortly after those before it. Its data is a
// model::GainedRewardContentWrapper.
class SeasonalDealOpeningRewardListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<SeasonalDealOpeningRewardListItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  void OnDestroy() override;

 private:
  void Show(const std::string& picture, const std::string& icon, const std::string& header, const std::string& title,
            const std::string& amount);
  base::Routine DoShowAnimation();

  std::shared_ptr<ui::Image> backGround, backOutline, rewardImage, flagImage, rewardIcon, whiteOverlay;
  std::shared_ptr<ui::Label> headerLabel, titleLabel, amountLabel;
  base::Routine animation;
};

}  // namespace screens
