#pragma once

#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace model {
class PlayerDataWrapper;
class TransferPlayerInfoWrapper;
}  // namespace model

namespace screens {

// Who a player is, above popups that buy or sell him. Its data is a model::TransferPlayerInfoWrapper or a
// model::PlayerDataWrapper.
class PlayerDetailControl : public ui::DataControl {
 public:
  static void Describe(base::Description<PlayerDetailControl>& type);

  void SetLabelsColor(ui::UiColor color);  // of all that stands on the stripe

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  struct Details;
  void RefreshData(const model::TransferPlayerInfoWrapper& player);
  void RefreshData(const model::PlayerDataWrapper& player);
  void Show(const Details& details);

  std::shared_ptr<ui::Image> background, playerHead, flagImage, greatTransfer;
  std::shared_ptr<ui::Label> playerRarity, playerLastName, playerFirstName, playerPositions, ageTitleLabel, ageLabel,
      countryTitleLabel, countryLabel, ovrLabel, slashLabel, maxOvrLabel;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
};

}  // namespace screens
