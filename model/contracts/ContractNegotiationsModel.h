#pragma once

#include "model/contracts/ContractWrappers.h"
#include "model/state/GameModel.h"

namespace model {

// Talks with players whose contracts run out. The server decides what a player answers.
//
//   auto& contracts = ContractNegotiationsModel::Instance();
//   if (contracts.CanExtendContract(matchesLeft)) contracts.GetContractNegotiation(playerId, {this, &Popup::Show});
class ContractNegotiationsModel : public GameModel<ContractNegotiationsModel> {
 public:
  using Negotiation = std::shared_ptr<ContractNegotiationPlayerInfoWrapper>;
  using Answered = base::Callback<void(const Negotiation& negotiation)>;  // null: it failed

  const std::shared_ptr<const ContractsInfoWrapper>& ContractsInfo() const { return contractsInfo; }
  const std::vector<Negotiation>& ContractNegotiationData() const { return negotiations; }

  bool CanExtendContract(int32_t currentMatches) const;
  bool HasActiveNegotiation(const std::string& playerId) const { return GetNegotiationInfo(playerId) != nullptr; }
  Negotiation GetNegotiationInfo(const std::string& playerId) const;  // null where there is none
  Negotiation GetContractNegotiationForPlayer(const std::string& playerId) const {
    return GetNegotiationInfo(playerId);
  }

  void GetContractNegotiation(const std::string& playerId, Answered callback = {});  // with all its lines
  void SendContractNegotiationCounterOffer(const std::string& playerId, const ContractNegotiationOfferWrapper& offer,
                                           Answered callback = {});
  void AcceptContractNegotiationOffer(const std::string& playerId, Answered callback = {});
  void SkipContractNegotiationCooldown(const std::string& playerId, Answered callback = {});  // costs tokens

  void InsertUpdateContractNegotiation(const Communication::ContractNegotiation& negotiation,
                                       const std::string& playerId);
  void UpdateData(const std::shared_ptr<const Communication::ContractNegotiationData>& data);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;

  // For developers; the server isn't told.
  static void SetPlayersContracts(const std::string& fullName, int32_t numMatches);
  static void SetPlayersContractsById(const std::string& playerId, int32_t numMatches);

 private:
  void Take(const std::shared_ptr<const Communication::ContractNegotiationData>& data);
  void Remove(const std::string& playerId);

  std::shared_ptr<const ContractsInfoWrapper> contractsInfo;  // null where the server sent none
  std::vector<Negotiation> negotiations;
};

}  // namespace model
