#pragma once

#include "screens/lineup/LineupListItem.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace model {
class StandardOfferInfo;
}

namespace screens {

// An offer has made the user's team stronger: his eleven, and what they are worth now.
class TeamUpgradedPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<TeamUpgradedPopup>& type);

 protected:
  void OnConstructed(const std::shared_ptr<const model::StandardOfferInfo>& offer = nullptr);
  void OnStartInIsolationMode() override;

 private:
  void ShowOffer(const model::StandardOfferInfo& offer);
  void GoToSquad();

  std::shared_ptr<ui::Label> offerTitleLabel, descriptionLabel;
  std::shared_ptr<LineupListItem> lineupListItem;
  std::shared_ptr<ui::Button> goToSquadButton;
};

}  // namespace screens
