#include "screens/popups/NotEnoughGemsPopup.h"

#include "content/text/QvLocalization.h"
#include "model/wallet/Currencies.h"
#include "screens/home/IShop.h"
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
  mainText->SetText(content::QvLocalization::Get("NotEnoughCurrenciesPopup_Message", icon, Texts::GetName(missing)));
  SafeSubscribe(openShopButton->Click(), {this, &NotEnoughGemsPopup::OnOpenShopClick});
}

void NotEnoughGemsPopup::OnOpenShopClick() {
  if (openShopPopup) Close();
  OpenShop(missingCurrencyType, openShopPopup);
}

}  // namespace screens
