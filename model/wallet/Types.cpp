#include "core/commands/Commands.h"
#include "model/wallet/WalletModel.h"

namespace model {

void RegisterWalletTypes() {
  core::RegisterCommands("WalletModel", {{"AddCurrency", &WalletModel::AddCurrency, {"type", "amount"}},
                                         {"SetCurrency", &WalletModel::SetCurrency, {"type", "amount"}}});
}

}  // namespace model
