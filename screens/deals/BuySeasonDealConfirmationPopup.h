#pragma once

#include "base/DateTime.h"
#include "model/shop/SeasonDealWrapper.h"
#include "screens/popups/AutoSizeDrawerPopup.h"
#include "ui/lists/ListControl.h"

namespace model {
struct GainedRewardInfoWrapper;
}

namespace screens {

// Asks whether the user wants to buy a step of a season's deal, and shows him what it gives.
//
//   app->Popups().Open<BuySeasonDealConfirmationPopup>(step, dealId, numberOfStep, onBought);
//
// The callback runs when he has seen his rewards. It closes with the season.
class BuySeasonDealConfirmationPopup : public AutoSizeDrawerPopup {
 public:
  using Step = std::shared_ptr<model::SeasonDealStepWrapper>;

  static void Describe(base::Description<BuySeasonDealConfirmationPopup>& type);

 protected:
  void OnConstructed(const Step& stepToBuy = nullptr, const std::string& dealId = {}, int32_t offerNumber = 0,
                     base::Callback<void()> onBought = {});
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnClosingFinished() override;

 private:
  void ShowStep(const Step& stepToBuy, const std::string& dealId, int32_t offerNumber);
  void OnSeasonDealsUpdated();
  void OnBuyClicked();

  Step step;
  std::string seasonDealId;
  base::DateTime seasonEnd;  // the next season sells other stars under the same names
  base::Callback<void()> onBoughtCallback;
  base::Callback<void()> showRewards;  // once the drawer is gone, which would lie behind them
  std::shared_ptr<ui::Label> titleLabel;
  std::shared_ptr<ui::Group> guaranteedGroup, possibleGroup;
  std::shared_ptr<ui::ListControl> guaranteedList, possibleList;
  std::shared_ptr<ui::Image> splitImage;
  std::shared_ptr<ui::Button> buyButton;
};

}  // namespace screens
