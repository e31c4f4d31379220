/*
 * Makes ResetTransfersList callable as a command by name, under "AuctionsModel".
 */
#include "core/commands/Commands.h"
#include "model/market/AuctionsModel.h"

namespace model {

void RegisterMarketTypes() {
  core::RegisterCommands("AuctionsModel", {{"ResetTransfersList", &AuctionsModel::ResetTransfersList}});
}

}  // namespace model
