#pragma once

#include "screens/contracts/ContractState.h"
#include "screens/players/PlayerPanels.h"
#include "ui/controls/Button.h"

namespace screens {

// The tile of the player popup that tells how many matches are left on his contract, and how talks about it go.
class ContractInfoControl : public ui::Control, public IPlayerTile {
 public:
  static void Describe(base::Description<ContractInfoControl>& type);

  void RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player) override;
  void SetSelectedState(bool isSelected) override;
  void SetBackgroundAlpha(float alpha) override;

 protected:
  void OnStartInIsolationMode() override;

 private:
  void SetState(ContractState newState);
  void ShowCooldown();
  void OnTick();

  std::shared_ptr<ui::Image> background, alarmingIndicator;
  std::shared_ptr<ui::Label> captionLabel, contractAmount, matchesLabel, cooldDownTimerLabel, messageLabel;
  std::shared_ptr<ui::Button> extendButton;
  std::shared_ptr<ui::Group> coolDownGroup;

  ContractState state = ContractState::Regular;
  bool isSelected = false;
  std::string playerId;
  std::shared_ptr<core::ITimer> timer;  // while he cools down
};

}  // namespace screens
