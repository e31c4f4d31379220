/*
 * Offers to pay with tokens for the boosters that are missing for a rest of the squad. The price
 * is read again on updates of the squad or the wallet, and the popup closes once the boosters
 * suffice. A purchase sets isResting, which holds those updates off until the answer comes to
 * OnSquadRested.
 */
#include "screens/squad/NotEnoughConditionBoostersPopup.h"

#include "content/text/QvLocalization.h"
#include "model/squad/SquadModel.h"
#include "model/texts/Emojis.h"
#include "model/wallet/WalletModel.h"
#include "ui/tree/Application.h"

namespace screens {

using Communication::CurrencyType;
using content::QvLocalization;
using model::Emojis;

void NotEnoughConditionBoostersPopup::Describe(base::Description<NotEnoughConditionBoostersPopup>& type) {
  using Self = NotEnoughConditionBoostersPopup;
  type.Name("NotEnoughConditionBoostersPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::descriptionLabel, &Self::buyButton>(type);
}

void NotEnoughConditionBoostersPopup::OnConstructed(base::Callback<void()> callback) {
  TellmarBlurFullscreenPopup::OnConstructed();
  onRested = std::move(callback);
  ShowPrice();
  SafeSubscribe(buyButton->Click(), {this, &NotEnoughConditionBoostersPopup::OnBuyClicked});
  SafeSubscribe(model::SquadModel::Instance().ModelUpdated, {this, &NotEnoughConditionBoostersPopup::OnModelUpdated});
  SafeSubscribe(model::WalletModel::Instance().ModelUpdated, {this, &NotEnoughConditionBoostersPopup::OnModelUpdated});
}

void NotEnoughConditionBoostersPopup::OnModelUpdated() {
  // The rest itself may change stamina and boosters. Without this check such an update could close
  // the popup before the answer has been handled.
  if (isResting) return;
  ShowPrice();
  if (price.IsEnough()) Close();
}

void NotEnoughConditionBoostersPopup::ShowPrice() {
  price = SquadRest::Now();
  descriptionLabel->SetText(
      QvLocalization::Get("NotEnoughConditionBoostersPopup_Description",
                          Emojis::WithAmount(CurrencyType::StaminaBooster, price.total - price.boosters)));
  buyButton->SetText(QvLocalization::Get("NotEnoughConditionBoostersPopup_Button",
                                         Emojis::WithAmount(CurrencyType::Hard, price.tokens)));
}

void NotEnoughConditionBoostersPopup::OnBuyClicked() {
  const base::Callback<void(bool)> onAnswer(this, &NotEnoughConditionBoostersPopup::OnSquadRested);
  // When Buy refuses, no answer will follow, so the button must stay enabled.
  isResting = price.Buy(base::WhileAlive<bool>(weak_from_this(), onAnswer));
  buyButton->SetEnabled(!isResting);
}

void NotEnoughConditionBoostersPopup::OnSquadRested(bool success) {
  isResting = false;
  buyButton->SetEnabled(true);
  // Shows the current price again, or closes the popup if the boosters suffice by now.
  if (!success) return OnModelUpdated();
  App()->Popups().CloseAll();
  if (onRested) onRested();
}

}  // namespace screens
