#include "screens/shop/OpenShop.h"

#include "screens/home/MainScreen.h"
#include "screens/shop/ShopPopup.h"
#include "ui/tree/Application.h"

namespace screens {

void OpenShop(Communication::CurrencyType currency, bool inPopup) {
  if (inPopup)
    return base::Deref(ui::Application::CurrentApp()).Popups().Open<ShopPopup>()->ScrollToCurrencyOffers(currency);
  MainScreen* main = MainScreen::Instance();
  if (!main) return;
  main->App()->Popups().CloseAll();
  main->OpenSubScreen("ShopSubScreen", [main, currency] {
    if (auto* shop = dynamic_cast<ShopSubScreen*>(main->SubScreen())) shop->ScrollToCurrencyOffers(currency);
  });
}

}  // namespace screens
