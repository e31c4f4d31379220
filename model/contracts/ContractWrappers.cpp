#include "model/contracts/ContractWrappers.h"

#include <algorithm>

#include "model/squad/SquadModel.h"

namespace model {
namespace {

using Communication::ContractNegotiationOffer;

std::shared_ptr<const ContractNegotiationOfferWrapper> Wrap(const std::shared_ptr<ContractNegotiationOffer>& offer) {
  return offer ? std::make_shared<ContractNegotiationOfferWrapper>(*offer) : nullptr;
}

}  // namespace

ContractsInfoWrapper::ContractsInfoWrapper(const Communication::ContractsInfo& info)
    : maxNumberOfContractsToRenew(info.maxNumberOfContractsToRenew),
      maxNumberOfContractsToShowIndication(info.maxNumberOfContractsToShowIndication),
      skipNegotiationCooldownTokensPrice(info.skipNegotiationCooldownTokensPrice) {}

ContractNegotiationOfferWrapper::ContractNegotiationOfferWrapper(const ContractNegotiationOffer& offer)
    : money(offer.money), contractMatches(offer.contractMatches) {}

NegotiationPriceInfoWrapper::NegotiationPriceInfoWrapper(const Communication::ContractNegotiationPriceInfo& info)
    : minMoney(info.minMoney), maxMoney(info.maxMoney), minMatches(info.minMatches), maxMatches(info.maxMatches) {}

ContractNegotiationOfferMessageWrapper::ContractNegotiationOfferMessageWrapper(
    const Communication::ContractNegotiationOfferMessage& message)
    : type(message.type),
      playerNegotiationMood(message.playerNegotiationMood),
      localizationKey(message.localizationKey),
      contractNegotiationOffer(Wrap(message.negotiationOffer)) {}

ContractNegotiationPlayerInfoWrapper::ContractNegotiationPlayerInfoWrapper(
    const Communication::ContractNegotiationPlayerInfo& info)
    : playerId(info.playerId),
      cooldownEnd(info.cooldownEndsAt),
      lastOffer(Wrap(info.lastOffer)),
      playerData(playerId.empty() ? nullptr : SquadModel::Instance().GetPlayer(playerId)) {}

ContractNegotiationPlayerInfoWrapper::ContractNegotiationPlayerInfoWrapper(
    const Communication::ContractNegotiation& negotiation)
    : ContractNegotiationPlayerInfoWrapper(negotiation.negotiationPlayerInfo
                                               ? *negotiation.negotiationPlayerInfo
                                               : Communication::ContractNegotiationPlayerInfo()) {
  for (const auto& message : negotiation.messages)
    negotiationOfferMessages.push_back(std::make_shared<ContractNegotiationOfferMessageWrapper>(*message));
  if (negotiation.negotiationPriceInfo)
    priceInfo = std::make_shared<NegotiationPriceInfoWrapper>(*negotiation.negotiationPriceInfo);
}

using MessageType = ContractNegotiationOfferMessageWrapper::MessageType;
using Message = ContractNegotiationPlayerInfoWrapper::Message;

Message ContractNegotiationPlayerInfoWrapper::LastOf(std::initializer_list<MessageType> types) const {
  for (auto message = negotiationOfferMessages.rbegin(); message != negotiationOfferMessages.rend(); ++message)
    if (std::ranges::count(types, (*message)->type)) return *message;
  return nullptr;
}

Message ContractNegotiationPlayerInfoWrapper::LastMessage() const {
  return negotiationOfferMessages.empty() ? nullptr : negotiationOfferMessages.back();
}
Message ContractNegotiationPlayerInfoWrapper::LastOfferMessage() const {
  return LastOf({MessageType::PlayerOffer, MessageType::UserOffer, MessageType::AfterCooldown});
}
Message ContractNegotiationPlayerInfoWrapper::LastPlayerOffer() const {
  return LastOf({MessageType::PlayerOffer, MessageType::AfterCooldown});
}
Message ContractNegotiationPlayerInfoWrapper::LastUserOffer() const { return LastOf({MessageType::UserOffer}); }

}  // namespace model
