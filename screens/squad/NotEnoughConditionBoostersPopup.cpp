#include "screens/squad/NotEnoughConditionBoostersPopup.h"

#include "content/text/QvLocalization.h"
#include "model/texts/Emojis.h"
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
  price = SquadRest::Now();
  descriptionLabel->SetText(
      QvLocalization::Get("NotEnoughConditionBoostersPopup_Description",
                          Emojis::WithAmount(CurrencyType::StaminaBooster, price.total - price.boosters)));
  buyButton->SetText(QvLocalization::Get("NotEnoughConditionBoostersPopup_Button",
                                         Emojis::WithAmount(CurrencyType::Hard, price.tokens)));
  SafeSubscribe(buyButton->Click(), {this, &NotEnoughConditionBoostersPopup::OnBuyClicked});
}

void NotEnoughConditionBoostersPopup::OnBuyClicked() {
  const base::Callback<void(bool)> onAnswer(this, &NotEnoughConditionBoostersPopup::OnSquadRested);
  buyButton->SetEnabled(!price.Buy(base::WhileAlive<bool>(weak_from_this(), onAnswer)));
}

void NotEnoughConditionBoostersPopup::OnSquadRested(bool success) {
  buyButton->SetEnabled(true);
  if (!success) return;
  App()->Popups().CloseAll();
  if (onRested) onRested();
}

}  // namespace screens
