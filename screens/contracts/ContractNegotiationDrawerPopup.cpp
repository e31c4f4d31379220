#include "screens/contracts/ContractNegotiationDrawerPopup.h"

#include "content/text/QvLocalization.h"
#include "screens/kit/PriceText.h"
#include "screens/popups/Afford.h"

namespace screens {
namespace {

using Communication::CurrencyType;

constexpr int64_t MatchesStep = 5;

}  // namespace

void ContractNegotiationDrawerPopup::Describe(base::Description<ContractNegotiationDrawerPopup>& type) {
  using Self = ContractNegotiationDrawerPopup;
  type.Name("ContractNegotiationDrawerPopup").Base<DrawerPopup>();
  ui::SkinParts<&Self::currentOfferLabel, &Self::matchesSlider, &Self::moneySlider, &Self::checkbox,
                &Self::checkedImage, &Self::suggestButton>(type);
}

void ContractNegotiationDrawerPopup::OnConstructed() {
  DrawerPopup::OnConstructed();
  matchesSlider->OnProgressChanged += {this, &ContractNegotiationDrawerPopup::ShowMatches};
  moneySlider->OnProgressChanged += {this, &ContractNegotiationDrawerPopup::ShowMoney};
  SafeSubscribe(checkbox->Click(), {this, &ContractNegotiationDrawerPopup::OnCheckboxClicked});
  SafeSubscribe(suggestButton->Click(), {this, &ContractNegotiationDrawerPopup::OnSuggestButtonClicked});
}

void ContractNegotiationDrawerPopup::OnConstructed(const model::NegotiationPriceInfoWrapper& limits,
                                                   const std::shared_ptr<const Offer>& userOffer,
                                                   const std::shared_ptr<const Offer>& playerOffer,
                                                   base::Callback<void(const Offer&)> onSuggestOffer) {
  OnConstructed();
  onSuggest = std::move(onSuggestOffer);
  ShowOffers(limits, userOffer ? *userOffer : *playerOffer, *playerOffer);
}

void ContractNegotiationDrawerPopup::OnStartInIsolationMode() {
  DrawerPopup::OnStartInIsolationMode();
  const model::NegotiationPriceInfoWrapper limits(
      {.minMatches = 15, .maxMatches = 150, .minMoney = 1'000, .maxMoney = 20'000});
  if (!onSuggest) ShowOffers(limits, {40, 8'000}, {60, 12'500});
}

void ContractNegotiationDrawerPopup::ShowOffers(const model::NegotiationPriceInfoWrapper& limits, const Offer& start,
                                                const Offer& demand) {
  currentOfferLabel->SetText(content::QvLocalization::Get("ContractNegotitationDrawerPopup_OfferValue",
                                                          PriceText(CurrencyType::Soft, demand.money),
                                                          demand.contractMatches));
  moneySlider->SetData({limits.minMoney, limits.maxMoney, OfferSlider::StepFor(limits.maxMoney)}, start.money,
                       demand.money);
  matchesSlider->SetData({limits.minMatches, limits.maxMatches, MatchesStep}, start.contractMatches,
                         demand.contractMatches);
  ShowMatches();
  ShowMoney();
}

void ContractNegotiationDrawerPopup::ShowMatches() {
  matchesSlider->SetAmountString(std::to_string(matchesSlider->CurrentAmount()));
}

void ContractNegotiationDrawerPopup::ShowMoney() {
  moneySlider->SetAmountString(PriceText(CurrencyType::Soft, moneySlider->CurrentAmount(), 70));
}

// A promise that costs nothing and changes nothing.
void ContractNegotiationDrawerPopup::OnCheckboxClicked() { checkedImage->SetVisible(!checkedImage->Visible()); }

void ContractNegotiationDrawerPopup::OnSuggestButtonClicked() {
  const Offer offer(int32_t(matchesSlider->CurrentAmount()), moneySlider->CurrentAmount());
  if (!CanPay(CurrencyType::Soft, offer.money)) return;
  suggestButton->SetClickable(false);
  CollapseClose();
  if (onSuggest) onSuggest(offer);
}

}  // namespace screens
