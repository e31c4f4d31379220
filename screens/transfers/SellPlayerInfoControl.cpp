/*
 * Fills a tile with a player's market value or, while he is being sold, with the price asked for
 * him. RefreshUi takes that state from the player, and the button and the background then follow
 * it.
 */
#include "screens/transfers/SellPlayerInfoControl.h"

#include "model/squad/SquadModel.h"
#include "model/texts/NumbersUtil.h"
#include "screens/kit/Place.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

constexpr float AlphaWhileSold = 0.2f;
constexpr ui::ScaledPixels AmountAboveButton(-20), AmountBelowNote(20);  // from the tile's middle

}  // namespace

void SellPlayerInfoControl::Describe(base::Description<SellPlayerInfoControl>& type) {
  using Self = SellPlayerInfoControl;
  type.Name("SellPlayerInfoControl").Base<Control>();
  ui::SkinParts<&Self::background, &Self::playerValueLabel, &Self::auctionedForLabel, &Self::buttonRegular>(type);
}

void SellPlayerInfoControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  // Without a player to sample, the tile stays as it is.
  if (const auto player = Sample(model::SquadModel::Instance().AllPlayers())) RefreshUi(player);
}

void SellPlayerInfoControl::RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player) {
  isBeingSold = player->isBeingSold;
  SetClickable(!isBeingSold);
  auctionedForLabel->SetVisibleAndIncludeInLayout(isBeingSold);
  PlaceOf(*playerValueLabel).SetVerticalCenter(isBeingSold ? AmountBelowNote : AmountAboveButton);
  playerValueLabel->SetText(
      model::NumbersUtil::ConvertNumberToKMBString(isBeingSold ? player->beingSoldPrice : player->marketValue));
  // Passes the selection on unchanged, just to update the button, whose visibility also depends on
  // isBeingSold.
  SetSelectedState(isSelected);
}

void SellPlayerInfoControl::SetSelectedState(bool value) {
  isSelected = value;
  buttonRegular->SetVisible(!isSelected && !isBeingSold);
}

void SellPlayerInfoControl::SetBackgroundAlpha(float alpha) {
  // While he is being sold, the given alpha is ignored: 1 still becomes 0.2. The state is that of
  // the last RefreshUi, so that call has to come first.
  background->SetAlpha(isBeingSold ? AlphaWhileSold : alpha);
}

}  // namespace screens
