#pragma once

#include "model/contracts/ContractNegotiationsModel.h"
#include "screens/players/PlayerPanels.h"
#include "ui/controls/Button.h"

namespace screens {

// The panel of the player popup that leads to the talks about his contract. It has one page for each state of it.
class ContractInfoControlBig : public ui::Control, public IPlayerPanel {
 public:
  static void Describe(base::Description<ContractInfoControlBig>& type);

  void RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player, IPlayerPopup& popup) override;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  using Negotiation = model::ContractNegotiationsModel::Negotiation;

  void Show(const std::shared_ptr<model::PlayerDataWrapper>& player);
  void ShowCooldown();
  void ShowOffer();

  void OnNegotiateClick();
  void OpenNegotiationPopup(const Negotiation& negotiation);
  void OnNegotiationPopupClose(bool hasContractChanged);
  void OnSkipClick();
  void OnCloseClick() { OnCloseClicked(); }

  std::shared_ptr<ui::Image> closeButton;
  std::shared_ptr<ui::Group> regularGroup, negotiationGroup, cooldownGroup, alarmingGroup;
  std::shared_ptr<ui::Label> regularHeader, offerValueLabel, timerLabel, alarmingHeader;
  std::shared_ptr<ui::Button> resumeButton, skipButton, negotiateButton;

  std::shared_ptr<model::PlayerDataWrapper> playerData;
  IPlayerPopup* playerPopup = nullptr;  // it holds this panel
  std::shared_ptr<core::ITimer> timer;  // while he cools down
};

}  // namespace screens
