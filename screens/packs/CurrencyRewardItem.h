#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// An amount under its picture, as matches and competitions reward it. Its data is money or tokens in a
// model::CurrencyWrapper, a TrainingXpWrapper, a TrophyRoadFansWrapper or a LeaguePointsWrapper; of anything else it
// shows nothing.
class CurrencyRewardItem : public ui::ListItem {
 public:
  static void Describe(base::Description<CurrencyRewardItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void Show(ui::Group& group, ui::Label& label, int64_t amount);

  std::shared_ptr<ui::Group> soft, hard, fans, txp, points;
  std::shared_ptr<ui::Label> amountSoft, amountHard, amountFans, amountTxp, pointsAmount;
  std::shared_ptr<ui::Image> iconTxp;
};

}  // namespace screens
