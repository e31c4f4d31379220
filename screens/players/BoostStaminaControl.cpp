#include "screens/players/BoostStaminaControl.h"

#include "content/text/QvLocalization.h"
#include "model/shop/ShopModel.h"
#include "model/squad/SquadModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "screens/preview/Sample.h"
#include "screens/shop/ShopConfirmPopup.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using model::CurrencyTypeExtensions;

void ShowPrice(ui::Control& group, ui::Label& label, int32_t price) {
  label.SetText(std::to_string(price));
  group.SetVisibleAndIncludeInLayout(price > 0);
}

}  // namespace

void BoostStaminaControl::Describe(base::Description<BoostStaminaControl>& type) {
  using Self = BoostStaminaControl;
  type.Name("BoostStaminaControl").Base<Control>();
  ui::SkinParts<&Self::noBoostGroup, &Self::offersList, &Self::boostGroup, &Self::reduceStaminaButton,
                &Self::currentStaminaLabel, &Self::nextStaminaProgress, &Self::currentStaminaProgress,
                &Self::addStaminaButton, &Self::priceInBoostersGroup, &Self::priceInBoostersLabel,
                &Self::priceInTokensGroup, &Self::priceInTokensLabel, &Self::boostButton,
                &Self::staminaBoostersAvailableLabel, &Self::closeButton>(type);
}

void BoostStaminaControl::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(addStaminaButton->Click(), {this, &BoostStaminaControl::OnAddStaminaButtonClicked});
  SafeSubscribe(reduceStaminaButton->Click(), {this, &BoostStaminaControl::OnReduceStaminaButtonClicked});
  SafeSubscribe(boostButton->Click(), {this, &BoostStaminaControl::OnBuyClicked});
  SafeSubscribe(closeButton->Click(), [this] { OnCloseClicked(); });
  SafeSubscribe(*offersList, offersList->ItemClicked, {this, &BoostStaminaControl::OnOfferItemClicked});
  SafeSubscribe(model::WalletModel::Instance().ModelUpdated, {this, &BoostStaminaControl::OnWalletUpdated});
}

void BoostStaminaControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (const auto sample = Sample(model::SquadModel::Instance().AllPlayers())) Show(sample);
}

void BoostStaminaControl::Show(const std::shared_ptr<model::PlayerDataWrapper>& shownPlayer) {
  player = shownPlayer;
  boost = StaminaBoost::For(*player);
  offersList->SetDataProvider(ui::MakeDataList(model::ShopModel::Instance().StaminaOffers()));
  boostButton->SetEnabled(true);
  ShowBoost();
}

void BoostStaminaControl::Follow(const std::shared_ptr<model::PlayerDataWrapper>& shownPlayer, IPlayerPopup&) {
  player = shownPlayer;
  if (player->IsFullyRested()) return OnCloseClicked();
  boost.Follow(*player);
  ShowBoost();
}

void BoostStaminaControl::ShowBoost() {
  boostGroup->SetVisible(boost.HasBoosters());
  noBoostGroup->SetVisible(!boost.HasBoosters());
  currentStaminaProgress->SetProgress(player->StaminaNormalized());
  nextStaminaProgress->SetProgress(float(boost.After()) / float(player->MaxStamina));
  currentStaminaLabel->SetText(content::QvLocalization::Get("percentage", boost.After()));
  addStaminaButton->SetEnabled(boost.CanAdd());
  reduceStaminaButton->SetEnabled(boost.CanReduce());
  ShowPrice(*priceInBoostersGroup, *priceInBoostersLabel, boost.Boosters());
  ShowPrice(*priceInTokensGroup, *priceInTokensLabel, boost.Tokens());
  staminaBoostersAvailableLabel->SetText(content::QvLocalization::Get(
      "BoostStaminaControl_Available", CurrencyTypeExtensions::ToFormattedCurrency(boost.BoostersLeft())));
}

// The first boosters that he buys lead him on to what they are for.
void BoostStaminaControl::OnWalletUpdated() {
  if (!player) return;
  boost.Follow(*player);
  ShowBoost();
}

void BoostStaminaControl::OnAddStaminaButtonClicked() {
  boost.Add();
  ShowBoost();
}

void BoostStaminaControl::OnReduceStaminaButtonClicked() {
  boost.Reduce();
  ShowBoost();
}

void BoostStaminaControl::OnBuyClicked() {
  const base::Callback<void(bool)> onRested(this, &BoostStaminaControl::OnRested);
  boostButton->SetEnabled(!boost.Buy(*player, base::WhileAlive<bool>(weak_from_this(), onRested)));
}

void BoostStaminaControl::OnRested(bool success) {
  boostButton->SetEnabled(true);
  if (success) OnCloseClicked();
}

void BoostStaminaControl::OnOfferItemClicked(ui::ListItem& item) {
  const auto offer = item.Data().As<std::shared_ptr<model::ShopOfferWrapper>>();
  if (model::WalletModel::Instance().CanAfford(offer->PriceCurrency(), offer->Price(), true))
    App()->Popups().Open<ShopConfirmPopup>(offer);
}

void BoostStaminaOfferListItem::Describe(base::Description<BoostStaminaOfferListItem>& type) {
  using Self = BoostStaminaOfferListItem;
  type.Name("BoostStaminaOfferListItem").Base<ListItem>();
  ui::SkinParts<&Self::rewardAmountLabel, &Self::currencyImage, &Self::currencyPriceLabel>(type);
}

void BoostStaminaOfferListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  const auto offers = model::ShopModel::Instance().StaminaOffers();
  if (!Data() && !offers.empty()) SetData(Sample(offers));
}

void BoostStaminaOfferListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& offer = ui::GetData<model::ShopOfferWrapper>(Data());
  rewardAmountLabel->SetText(CurrencyTypeExtensions::ToFormattedCurrency(offer.Amount()));
  currencyPriceLabel->SetText(CurrencyTypeExtensions::ToFormattedCurrency(offer.Price()));
  currencyImage->SetSource(model::VisualSettings::I().GetCurrencySpriteData(offer.PriceCurrency()).spriteSource);
}

}  // namespace screens
