#include "core/commands/Commands.h"
#include "model/contracts/ContractNegotiationsModel.h"

namespace model {

void RegisterContractsTypes() {
  using Contracts = ContractNegotiationsModel;
  core::RegisterCommands(
      "ContractNegotiationsModel",
      {{"SetPlayersContracts", &Contracts::SetPlayersContracts, {"fullName", "numMatches"}},
       {"SetPlayersContractsById", &Contracts::SetPlayersContractsById, {"playerId", "numMatches"}}});
}

}  // namespace model
