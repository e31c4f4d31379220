#pragma once

#include "screens/cards/PlayerRows.h"

namespace screens {

// The name of a player who has just joined, how rare he is, and the rest in short. Its data is a
// model::PlayerDataWrapper.
class PackOpeningPlayerInfoControl : public ui::DataControl {
 public:
  static void Describe(base::Description<PackOpeningPlayerInfoControl>& type);

  void SetHideIndicators(bool value) { playerAdditionalInfo->HideIndicators = value; }  // from the next data on
  void SetAlphaToAllControls(float alpha);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Group> playerNameGroup;
  std::shared_ptr<ui::Label> playerFirstNameLabel, playerNameLabel, rarityLabelPlaceholder, rarityLabel;
  std::shared_ptr<ui::Image> rarityLabelBg;
  std::shared_ptr<PlayerAdditionalInfo> playerAdditionalInfo;
};

}  // namespace screens
