#pragma once

#include "ui/controls/DataControl.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// The big picture of a reward that is no player. Its data is a model::CurrencyWrapper, a TrainingXpWrapper or fans, a
// TrophyRoadModel::TrophyRoadFansWrapper; only for fans it writes the amount.
class CurrencyRewardControl : public ui::DataControl {
 public:
  static void Describe(base::Description<CurrencyRewardControl>& type);

  ui::Label& TxpTitle() const { return *txpTitle; }
  ui::Label& TitleText() const { return *titleText; }
  ui::Label& AmountText() const { return *amountText; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void ShowCurrency(const std::string& source, bool withTexts);

  std::shared_ptr<ui::Group> txpGroup, currencyGroup;
  std::shared_ptr<ui::Image> txpImage, centerImage;
  std::shared_ptr<ui::Label> txpTitle, titleText, amountText;
};

}  // namespace screens
