/*
 * Shows the average stamina of the players on the pitch as a bar, with the price of a full rest,
 * and sells that rest. ShowRest reads the squad and the wallet afresh at the start and after their
 * updates, and the price it keeps is the one that OnBuyClicked pays. While a purchase runs,
 * isResting shuts those updates out. Then a success fills the bar and closes the popup, and a
 * failure goes back to following the models.
 */
#include "screens/squad/BoostSquadStaminaPopupV2.h"

#include <cmath>

#include "content/text/QvLocalization.h"
#include "model/squad/SquadModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "screens/kit/Place.h"
#include "screens/kit/Tween.h"
#include "ui/overlays/FollowControlAddon.h"
#include "ui/render/StructConversion.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using model::SquadModel;

constexpr float DistanceFromButton = 34;
constexpr ui::UiColor TooMuchColor = ui::UiColor::FromRgb(0xFB246C);

void ShowAmount(ui::Label& label, int32_t price) {
  label.SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(price));
}

}  // namespace

void BoostSquadStaminaPopupV2::Describe(base::Description<BoostSquadStaminaPopupV2>& type) {
  using Self = BoostSquadStaminaPopupV2;
  type.Name("BoostSquadStaminaPopupV2").Base<Popup>();
  ui::SkinParts<&Self::fullScreenBg, &Self::contentHolder, &Self::currentStaminaLabel, &Self::progressBarFill,
                &Self::totalPriceLabel, &Self::notEnoughBoostersGroup, &Self::priceInBoostersGroup,
                &Self::priceInBoostersLabel, &Self::priceInTokensGroup, &Self::priceInTokensLabel, &Self::buyButton,
                &Self::crossButton>(type);
}

void BoostSquadStaminaPopupV2::OnConstructed(ui::Control* button) {
  Popup::OnConstructed();
  if (button)
    AddComponent<ui::FollowControlAddon>()->SetReferenceControl(*button, {this, &BoostSquadStaminaPopupV2::HangBelow});
  const base::Callback<void()> close(static_cast<DisplayableControl*>(this), &DisplayableControl::Close);
  SafeSubscribe(fullScreenBg->Click(), close);
  SafeSubscribe(crossButton->Click(), close);
  SafeSubscribe(buyButton->Click(), {this, &BoostSquadStaminaPopupV2::OnBuyClicked});
}

void BoostSquadStaminaPopupV2::OnStart() {
  Popup::OnStart();
  ShowRest();
  SafeSubscribe(SquadModel::Instance().ModelUpdated, {this, &BoostSquadStaminaPopupV2::OnModelUpdated});
  SafeSubscribe(model::WalletModel::Instance().ModelUpdated, {this, &BoostSquadStaminaPopupV2::OnModelUpdated});
}

void BoostSquadStaminaPopupV2::HangBelow(const ui::Control& button) {
  // The distance is in scaled pixels while the bounds are in real ones, so it is converted before
  // the two are added.
  PlaceOf(*contentHolder)
      .SetTop(BoundsOf(button).Bottom() + App()->Settings()->ConvertScaledPixelsToPixels(DistanceFromButton));
}

void BoostSquadStaminaPopupV2::OnDestroy() {
  Popup::OnDestroy();
  // The tween's lambda holds a bare `this`, so it must not run on after the popup is gone.
  if (staminaAnimation) staminaAnimation->Stop();
}

void BoostSquadStaminaPopupV2::OnModelUpdated() {
  // An update during the purchase would move the bar to the new average, and could close the popup
  // before the fill has played.
  if (isResting) return;
  ShowRest();
  if (price.total == 0) Close();
}

void BoostSquadStaminaPopupV2::ShowRest() {
  avgStamina = SquadModel::Instance().GetPlayersOnThePitchAvgStamina();
  currentStaminaLabel->SetText(content::QvLocalization::Get("percentage", avgStamina));
  ShowStamina(float(avgStamina));
  price = SquadRest::Now();
  ShowAmount(*totalPriceLabel, price.total);
  ShowAmount(*priceInBoostersLabel, price.boosters);
  ShowAmount(*priceInTokensLabel, price.tokens);
  totalPriceLabel->SetColor(price.IsEnough() ? ui::UiColor::White : TooMuchColor);
  // With a total of 10 and 4 boosters owned the total turns red, and both the boosters and the
  // tokens are listed. With 10 or more owned, the token group takes no room.
  notEnoughBoostersGroup->SetVisibleAndIncludeInLayout(!price.IsEnough());
  priceInBoostersGroup->SetVisibleAndIncludeInLayout(price.boosters > 0);
  priceInTokensGroup->SetVisibleAndIncludeInLayout(price.tokens > 0);
}

void BoostSquadStaminaPopupV2::ShowStamina(float percent) {
  progressBarFill->SetWidth(ui::Percents(percent));
  progressBarFill->SetColor(ui::ToUiColor(model::VisualSettings::I().staminaGradient.Evaluate(percent / 100)));
}

void BoostSquadStaminaPopupV2::OnBuyClicked() {
  const base::Callback<void(bool)> onRested(this, &BoostSquadStaminaPopupV2::OnSquadRested);
  // False means that nothing was started: the button then stays enabled and updates are still
  // followed.
  isResting = price.Buy(base::WhileAlive<bool>(weak_from_this(), onRested));
  buyButton->SetEnabled(!isResting);
}

void BoostSquadStaminaPopupV2::OnSquadRested(bool success) {
  if (!success) {
    isResting = false;
    buyButton->SetEnabled(true);
    // Catches up with the updates that were ignored. isResting has to be false by now, or this
    // would return at once.
    return OnModelUpdated();
  }
  staminaAnimation = Tween(0, 1, 0.5f, [this](float progress) {
    // avgStamina is still the value from before the rest, as isResting stays true after a success.
    // From 60, an eased progress of 0.5 shows 80.
    ShowStamina(std::lerp(float(avgStamina), 100.0f, SmoothStep(progress)));
    if (progress == 1) Close();
  });
}

}  // namespace screens
