#include "screens/popups/Afford.h"

#include "model/wallet/WalletModel.h"
#include "screens/popups/NotEnoughGemsPopup.h"
#include "ui/tree/Application.h"

namespace screens {

bool CanPay(Communication::CurrencyType currency, int64_t amount) {
  if (model::WalletModel::Instance().CanAfford(currency, amount)) return true;
  if (ui::Application* app = ui::Application::CurrentApp())
    app->Popups().Open<NotEnoughGemsPopup>(currency, true, amount);
  return false;
}

}  // namespace screens
