#include "screens/popups/NotEnoughGemsPopup.h"

#include "content/text/QvLocalization.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "screens/shop/OpenShop.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

using content::QvLocalization;

void NotEnoughGemsPopup::Describe(base::Description<NotEnoughGemsPopup>& type) {
  using Self = NotEnoughGemsPopup;
  type.Name("NotEnoughGemsPopup").Base<DrawerPopup>();
  ui::SkinParts<&Self::titleLabel, &Self::mainText, &Self::openShopButton>(type);
}

void NotEnoughGemsPopup::OnConstructed(Communication::CurrencyType missing, bool shopPopup, int64_t price) {
  DrawerPopup::OnConstructed();
  missingCurrencyType = missing;
  openShopPopup = shopPopup;
  using Texts = model::CurrencyExtensions;
  const std::string icon = Texts::GetIconString(missing, 100);
  titleLabel->SetText(QvLocalization::Get("NotEnoughCurrenciesPopup_Title", icon, Texts::GetNameCaps(missing)));
  // The header counts what is bid, too.
  const auto& wallet = model::WalletModel::Instance().GetCurrency(missing);
  const int64_t bid = wallet.ReservedAmount();
  const int64_t missingAmount = price - wallet.AmountWithReservations();
  const auto amountText = [](int64_t amount) { return model::CurrencyTypeExtensions::ToFormattedCurrency(amount); };
  const std::string lack =
      price > 0 && missingAmount > 0
          ? QvLocalization::Get("NotEnoughCurrenciesPopup_Missing", icon, amountText(missingAmount)) + "\n"
          : "";
  mainText->SetText(lack +
                    (bid > 0 ? QvLocalization::Get("NotEnoughCurrenciesPopup_Reserved", icon, amountText(bid))
                             : QvLocalization::Get("NotEnoughCurrenciesPopup_Message", icon, Texts::GetName(missing))));
  SafeSubscribe(openShopButton->Click(), {this, &NotEnoughGemsPopup::OnOpenShopClick});
}

void NotEnoughGemsPopup::OnOpenShopClick() {
  if (openShopPopup) Close();
  OpenShop(missingCurrencyType, openShopPopup);
}

}  // namespace screens
