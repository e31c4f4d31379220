/*
 * Leads to the shop as a popup or as a tab, then scrolls it to one currency through IShop.
 */
#include "screens/home/IShop.h"

#include "screens/app/PopupByName.h"
#include "screens/home/MainScreen.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr const char* Popup = "ShopPopup";
constexpr const char* Tab = "ShopSubScreen";

void Scroll(ui::Control* control, Communication::CurrencyType currency) {
  if (auto* shop = dynamic_cast<IShop*>(control)) shop->ScrollToCurrencyOffers(currency);
}

}  // namespace

void OpenShop(Communication::CurrencyType currency, bool inPopup) {
  if (inPopup && HasPopup(Popup)) return Scroll(&OpenPopup(Popup), currency);
  MainScreen* main = MainScreen::Instance();
  if (!main) return;
  main->App()->Popups().CloseAll();
  // The scroll waits in the callback, since SubScreen() is the shop only after the tab has opened.
  main->OpenSubScreen(Tab, [main, currency] { Scroll(main->SubScreen(), currency); });
}

}  // namespace screens
