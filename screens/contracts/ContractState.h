#pragma once

namespace model {
class PlayerDataWrapper;
}

namespace screens {

// How a player's contract stands.
enum class ContractState { Regular, Alarming, Cooldown, NegotiationInProgress };  // Alarming: it can be extended

ContractState ContractStateOf(const model::PlayerDataWrapper& player);

}  // namespace screens
