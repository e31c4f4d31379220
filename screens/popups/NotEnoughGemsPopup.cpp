#include "screens/popups/NotEnoughGemsPopup.h"

#include "content/text/QvLocalization.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "screens/shop/OpenShop.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void NotEnoughGemsPopup::Describe(base::Description<NotEnoughGemsPopup>& type) {
  using Self = NotEnoughGemsPopup;
  type.Name("NotEnoughGemsPopup").Base<DrawerPopup>();
  ui::SkinParts<&Self::titleLabel, &Self::mainText, &Self::openShopButton>(type);
}

void NotEnoughGemsPopup::OnConstructed(Communication::CurrencyType missing, bool shopPopup) {
  DrawerPopup::OnConstructed();
  missingCurrencyType = missing;
  openShopPopup = shopPopup;
  using Texts = model::CurrencyExtensions;
  const std::string icon = Texts::GetIconString(missing, 100);
  titleLabel->SetText(
      content::QvLocalization::Get("NotEnoughCurrenciesPopup_Title", icon, Texts::GetNameCaps(missing)));
  // The header counts what is bid, too.
  const int64_t bid = model::WalletModel::Instance().GetCurrency(missing).ReservedAmount();
  mainText->SetText(
      bid > 0 ? content::QvLocalization::Get("NotEnoughCurrenciesPopup_Reserved", icon,
                                             model::CurrencyTypeExtensions::ToFormattedCurrency(bid))
              : content::QvLocalization::Get("NotEnoughCurrenciesPopup_Message", icon, Texts::GetName(missing)));
  SafeSubscribe(openShopButton->Click(), {this, &NotEnoughGemsPopup::OnOpenShopClick});
}

void NotEnoughGemsPopup::OnOpenShopClick() {
  if (openShopPopup) Close();
  OpenShop(missingCurrencyType, openShopPopup);
}

}  // namespace screens
