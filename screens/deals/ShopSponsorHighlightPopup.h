#pragma once

#include "base/Routine.h"
#include "screens/deals/SponsorShopControl.h"
#include "ui/overlays/Popup.h"

namespace screens {

// Shows a new user where sponsors pay: all is dark but a copy of the shop's panel, to which a hand points. It leads to
// the sponsors' offers and goes when the user comes back from there.
//
//   app->Popups().Open<ShopSponsorHighlightPopup>(panel);
class ShopSponsorHighlightPopup : public ui::Popup {
 public:
  static void Describe(base::Description<ShopSponsorHighlightPopup>& type);

  ui::Group& HandPointingGroup() const { return *handPointingGroup; }
  ui::Image& HandImage() const { return *handImage; }

 protected:
  void OnConstructed(ui::Control* shopPanel = nullptr);
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void ShowPanel();
  void OnDealSigned();
  void OnDealCanceled();
  base::Routine AnimateBackground();

  std::shared_ptr<SponsorShopControl> sponsorShopControl;
  std::shared_ptr<ui::Group> panelGroup, handPointingGroup;
  std::shared_ptr<ui::Image> handImage;
  base::Routine fade;
};

}  // namespace screens
