#pragma once

#include "screens/deals/SponsorSignItemRenderer.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// The user chooses one of two sponsors.
//
//   app->Popups().Open<SponsorSignPopup>(model::SponsorsModel::Instance().SponsorDeals());
class SponsorSignPopup : public TellmarBlurFullscreenPopup {
 public:
  using Deals = std::vector<std::shared_ptr<model::SponsorsDealWrapper>>;

  static void Describe(base::Description<SponsorSignPopup>& type);

  // Each comes before the popup closes.
  base::Event<> Signed, Cancelled;

 protected:
  void OnConstructed(Deals offered = {});
  void OnStartInIsolationMode() override;

 private:
  void ShowDeals();
  void OnSignDeal(const SponsorSignItemRenderer& item);
  void OnExitButtonClick();

  Deals deals;
  std::shared_ptr<SponsorSignItemRenderer> sponsorItem1, sponsorItem2;
  std::shared_ptr<ui::Button> exitButton;
};

}  // namespace screens
