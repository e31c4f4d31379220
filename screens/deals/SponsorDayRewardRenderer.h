#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A day of a sponsor's deal and what it pays.
class SponsorDayRewardRenderer : public ui::ListItem {
 public:
  struct SponsorDayRewardRendererData {
    bool isClaimed = false;
    bool isNext = false;   // it can be claimed tomorrow
    bool toClaim = false;  // it can be claimed now
    int32_t amount = 0;
    bool isBonusDay = false;
    std::string dayName;
  };

  static void Describe(base::Description<SponsorDayRewardRenderer>& type);

  base::Event<ui::Control&> OnRewardClicked;  // the day can be claimed

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void ClaimReward();

  std::shared_ptr<ui::Image> bg;
  std::shared_ptr<ui::Label> dayLabel, amountLabel, statusLabel;
};

}  // namespace screens
