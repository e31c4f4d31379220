#include "screens/contracts/ContractState.h"

#include "model/contracts/ContractNegotiationsModel.h"
#include "model/squad/PlayerDataWrapper.h"

namespace screens {

ContractState ContractStateOf(const model::PlayerDataWrapper& player) {
  using enum ContractState;
  const auto& contracts = model::ContractNegotiationsModel::Instance();
  if (!contracts.CanExtendContract(player.contractMatchesRemaining)) return Regular;  // even if he has talked before
  const auto negotiation = contracts.GetNegotiationInfo(player.playerId);
  if (!negotiation) return Alarming;
  return negotiation->IsCooldownActive() ? Cooldown : NegotiationInProgress;
}

}  // namespace screens
