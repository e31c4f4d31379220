/*
 * Keeps one wrapper for each player the user negotiates with, and sends the user's moves to the
 * server. An answer first updates the list, the squad and the wallet as far as it concerns them,
 * and only then reaches the caller's callback, which can therefore read the models at once. The
 * callback gets null where no negotiation came back. Login and UpdateData replace the whole list,
 * while single answers replace or remove one entry.
 */
#include "model/contracts/ContractNegotiationsModel.h"

#include <algorithm>

#include "communication/handlers/Contracts.h"
#include "model/squad/SquadModel.h"
#include "model/wallet/WalletModel.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

using Negotiation = ContractNegotiationsModel::Negotiation;
using Answered = ContractNegotiationsModel::Answered;

// The callback may be empty. It gets a wrapper of its own, not the one in the list.
void Tell(const Answered& callback, const std::shared_ptr<Communication::ContractNegotiation>& negotiation) {
  if (callback) callback(negotiation ? std::make_shared<ContractNegotiationPlayerInfoWrapper>(*negotiation) : nullptr);
}

// Looks through all messages, so an acceptance counts even when it isn't the last one.
bool IsSigned(const Communication::ContractNegotiation& negotiation) {
  return std::ranges::count(negotiation.messages, Communication::ContractNegotiationOfferMessage_Type::PlayerAccept,
                            &Communication::ContractNegotiationOfferMessage::type) > 0;
}

// Of the first player of the squad that is meant.
template <class IsMeant>
void SetContract(int32_t matches, IsMeant isMeant) {
  for (const auto& player : SquadModel::Instance().AllPlayers()) {
    if (!isMeant(*player)) continue;
    player->contractMatchesRemaining = matches;
    // Told after the change, so listeners read the new number. When nobody is meant, nothing
    // changes and nobody is told.
    return SquadModel::Instance().ModelUpdated.Dispatch();
  }
}

}  // namespace

// The limit itself is still allowed: with a maximum of 5, a player with 5 matches can extend and
// one with 6 can't. Without contractsInfo nobody can.
bool ContractNegotiationsModel::CanExtendContract(int32_t currentMatches) const {
  return contractsInfo && contractsInfo->maxNumberOfContractsToRenew >= currentMatches;
}

Negotiation ContractNegotiationsModel::GetNegotiationInfo(const std::string& playerId) const {
  const auto found = std::ranges::find(negotiations, playerId, &ContractNegotiationPlayerInfoWrapper::PlayerId);
  return found == negotiations.end() ? nullptr : *found;
}

void ContractNegotiationsModel::GetContractNegotiation(const std::string& playerId, Answered callback) {
  // The lambda copies playerId and the callback, since the caller's references may be gone when
  // the answer comes.
  communication::Handlers::GetContractNegotiation.Send({.playerId = playerId}, [=, this](const auto& response) {
    const auto negotiation = response ? response->negotiation : nullptr;
    // Without a negotiation in the answer the known entry stays as it was.
    if (negotiation) InsertUpdateContractNegotiation(*negotiation, playerId);
    Tell(callback, negotiation);
  });
}

void ContractNegotiationsModel::SendContractNegotiationCounterOffer(const std::string& playerId,
                                                                    const ContractNegotiationOfferWrapper& offer,
                                                                    Answered callback) {
  const auto counterOffer = Communication::New<Communication::ContractNegotiationOffer>(
      {.money = offer.money, .contractMatches = offer.contractMatches});
  communication::Handlers::SendContractNegotiationCounterOffer.Send(
      {.playerId = playerId, .counterOffer = counterOffer}, [=, this](const auto& response) {
        if (!response || !response->negotiation) return Tell(callback, nullptr);
        const auto negotiation = response->negotiation;
        InsertUpdateContractNegotiation(*negotiation, playerId);
        // A signed contract ends the negotiation, so GetNegotiationInfo gives null for this player
        // by the time the callback runs.
        if (IsSigned(*negotiation)) Remove(playerId);
        if (response->squadData) SquadModel::Instance().UpdateData(*response->squadData);
        WalletModel::Instance().UpdateWallet(response->wallet);
        Tell(callback, negotiation);
      });
}

void ContractNegotiationsModel::AcceptContractNegotiationOffer(const std::string& playerId, Answered callback) {
  communication::Handlers::AcceptContractNegotiationOffer.Send({.playerId = playerId}, [=, this](const auto& response) {
    if (!response || !response->negotiation) return Tell(callback, nullptr);
    // Squad and wallet come first, so that they are up to date when listeners hear of the removed
    // negotiation.
    if (response->squadData) SquadModel::Instance().UpdateData(*response->squadData);
    WalletModel::Instance().UpdateWallet(response->wallet);
    Remove(playerId);
    DispatchModelUpdated();
    Tell(callback, response->negotiation);
  });
}

void ContractNegotiationsModel::SkipContractNegotiationCooldown(const std::string& playerId, Answered callback) {
  const Negotiation negotiation = GetNegotiationInfo(playerId);
  // Nothing is sent unless a cooldown is running and the user can pay for skipping it. The order
  // matters: contractsInfo is checked before its price is read.
  const bool canSkip = negotiation && negotiation->IsCooldownActive() && contractsInfo &&
                       WalletModel::Instance().CanAfford(Communication::CurrencyType::Hard,
                                                         contractsInfo->skipNegotiationCooldownTokensPrice);
  if (!canSkip) return Tell(callback, nullptr);
  communication::Handlers::SkipContractNegotiationCooldown.Send(
      {.playerId = playerId}, [=, this](const auto& response) {
        // The wallet is updated even when the answer carries no negotiation.
        if (response) WalletModel::Instance().UpdateWallet(response->wallet);
        const auto answered = response ? response->negotiation : nullptr;
        if (answered) InsertUpdateContractNegotiation(*answered, playerId);
        Tell(callback, answered);
      });
}

void ContractNegotiationsModel::InsertUpdateContractNegotiation(const Communication::ContractNegotiation& negotiation,
                                                                const std::string& playerId) {
  // The entry is found by the id that was asked for. Replacing the pointer leaves wrappers that
  // were handed out earlier unchanged.
  const auto known = std::ranges::find(negotiations, playerId, &ContractNegotiationPlayerInfoWrapper::PlayerId);
  const auto wrapper = std::make_shared<ContractNegotiationPlayerInfoWrapper>(negotiation);
  if (known == negotiations.end())
    negotiations.push_back(wrapper);
  else
    *known = wrapper;
  DispatchModelUpdated();
}

// Doesn't tell the listeners; that is up to the caller. An unknown id is no error.
void ContractNegotiationsModel::Remove(const std::string& playerId) {
  std::erase_if(negotiations, [&](const Negotiation& each) { return each->PlayerId() == playerId; });
}

// Null empties the list. Telling the listeners is left to UpdateData, so the login can fill the
// list without it.
void ContractNegotiationsModel::Take(const std::shared_ptr<const Communication::ContractNegotiationData>& data) {
  negotiations.clear();
  if (!data) return;
  for (const auto& each : data->negotiationPlayerInfo)
    negotiations.push_back(std::make_shared<ContractNegotiationPlayerInfoWrapper>(*each));
}

void ContractNegotiationsModel::UpdateData(const std::shared_ptr<const Communication::ContractNegotiationData>& data) {
  Take(data);
  DispatchModelUpdated();
}

void ContractNegotiationsModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  const auto& info = loginResponse.contractsInfo;
  // Without the info, extending a contract and skipping a cooldown are both refused.
  contractsInfo = info ? std::make_shared<ContractsInfoWrapper>(*info) : nullptr;
  Take(loginResponse.contractsNegotiationData);
}

void ContractNegotiationsModel::SetPlayersContracts(const std::string& fullName, int32_t numMatches) {
  // Where players share a full name, only the first one in the squad is changed.
  SetContract(numMatches, [&](const PlayerDataWrapper& player) { return player.FullName() == fullName; });
}

void ContractNegotiationsModel::SetPlayersContractsById(const std::string& playerId, int32_t numMatches) {
  SetContract(numMatches, [&](const PlayerDataWrapper& player) { return player.playerId == playerId; });
}

}  // namespace model
