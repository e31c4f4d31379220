/*
 * Shows the amount of one currency and follows its changes. Initialize chooses the currency and
 * subscribes to its events, which lead to RefreshView; that reads the amount afresh from the
 * wallet. A tap passes the same currency and the stored shop flag to OpenShop.
 */
#include "screens/home/ResourceControl.h"

#include "model/texts/NumbersUtil.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "screens/shop/OpenShop.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void ResourceControl::Describe(base::Description<ResourceControl>& type) {
  using Self = ResourceControl;
  type.Name("ResourceControl").Base<Control>().Field<&Self::ShowShorterLength>("ShowShorterLength");
  ui::SkinParts<&Self::currencyIcon, &Self::currencyLabel>(type);
}

void ResourceControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  Click() += {this, &ResourceControl::OnBuyButtonClick};
}

void ResourceControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (currencyType == Communication::CurrencyType::UndefinedCurrency)
    Initialize(Communication::CurrencyType::Soft, false);
}

void ResourceControl::Initialize(Communication::CurrencyType type, bool fastShop) {
  openFastShop = fastShop;
  currencyType = type;
  auto& currency = model::WalletModel::Instance().GetCurrency(type);
  // A new subscriber replaces the previous one, so calling Initialize again doesn't pile up
  // handlers for an earlier currency.
  subscriptions = std::make_unique<core::SafeSubscriber>();
  for (const core::EventType* event :
       {&core::UserResourceEvent::AmountUpdated, &core::UserResourceEvent::ReservationUpdated})
    subscriptions->SafeSubscribe(currency, *event, [this] { RefreshView(); });
  currencyIcon->SetSource(model::VisualSettings::I().GetCurrencySpriteData(type).spriteSource);
  // Shows the present amount at once, without waiting for an event.
  RefreshView();
}

void ResourceControl::RefreshView() {
  const int64_t amount = model::WalletModel::Instance().GetCurrency(currencyType).Amount();
  // The flag is read at each refresh, so changing it later shows only with the next event or
  // Initialize.
  currencyLabel->SetText(ShowShorterLength ? model::NumbersUtil::ConvertNumberToKMBString(amount)
                                           : model::CurrencyTypeExtensions::ToFormattedCurrency(amount));
}

void ResourceControl::OnBuyButtonClick() {
  // Clicks are connected at the start, perhaps before Initialize; until a currency is set, a tap
  // does nothing.
  if (currencyType != Communication::CurrencyType::UndefinedCurrency) OpenShop(currencyType, openFastShop);
}

}  // namespace screens
