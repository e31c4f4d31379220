#pragma once

#include "base/DateTime.h"
#include "wire/messages/Contracts.h"

namespace model {

class PlayerDataWrapper;

struct ContractsInfoWrapper {
  explicit ContractsInfoWrapper(const Communication::ContractsInfo& info);

  int32_t maxNumberOfContractsToRenew;           // matches left from which a contract can be extended
  int32_t maxNumberOfContractsToShowIndication;  // matches left from which the player's card shows it
  int32_t skipNegotiationCooldownTokensPrice;
};

struct ContractNegotiationOfferWrapper {
  explicit ContractNegotiationOfferWrapper(const Communication::ContractNegotiationOffer& offer);
  ContractNegotiationOfferWrapper(int32_t contractMatches, int64_t money)
      : money(money), contractMatches(contractMatches) {}

  int64_t money;
  int32_t contractMatches;
};

// What the user may offer.
struct NegotiationPriceInfoWrapper {
  explicit NegotiationPriceInfoWrapper(const Communication::ContractNegotiationPriceInfo& info);

  int64_t minMoney;
  int64_t maxMoney;
  int32_t minMatches;
  int32_t maxMatches;
};

// A line of the talk.
struct ContractNegotiationOfferMessageWrapper {
  using MessageType = Communication::ContractNegotiationOfferMessage_Type;
  explicit ContractNegotiationOfferMessageWrapper(const Communication::ContractNegotiationOfferMessage& message);

  MessageType type;
  Communication::PlayerNegotiationMood playerNegotiationMood;
  std::string localizationKey;
  std::shared_ptr<const ContractNegotiationOfferWrapper> contractNegotiationOffer;  // null where it has none

  bool IsUserMessage() const { return type == MessageType::UserOffer || type == MessageType::UserAccept; }
};

// The talk with one player about his contract.
class ContractNegotiationPlayerInfoWrapper {
 public:
  using Message = std::shared_ptr<const ContractNegotiationOfferMessageWrapper>;

  // As a login tells of it: without lines and prices.
  explicit ContractNegotiationPlayerInfoWrapper(const Communication::ContractNegotiationPlayerInfo& info);
  explicit ContractNegotiationPlayerInfoWrapper(const Communication::ContractNegotiation& negotiation);

  const std::string& PlayerId() const { return playerId; }
  bool IsCooldownActive() const { return cooldownEnd != 0; }  // until the server ends it
  base::DateTime CooldownEndsAt() const { return base::DateTime::FromUnixMilliseconds(cooldownEnd); }
  const std::shared_ptr<const ContractNegotiationOfferWrapper>& LastOffer() const { return lastOffer; }
  const std::shared_ptr<const NegotiationPriceInfoWrapper>& NegotiationPriceInfo() const { return priceInfo; }
  const std::shared_ptr<PlayerDataWrapper>& PlayerData() const { return playerData; }  // null once he has left

  std::vector<Message> negotiationOfferMessages;  // the oldest first

  // All null where there is none.
  Message LastMessage() const;
  Message LastOfferMessage() const;  // of either side
  Message LastPlayerOffer() const;
  Message LastUserOffer() const;

 private:
  using Types = std::initializer_list<ContractNegotiationOfferMessageWrapper::MessageType>;
  Message LastOf(Types types) const;

  std::string playerId;
  int64_t cooldownEnd = 0;  // milliseconds since 1970
  std::shared_ptr<const ContractNegotiationOfferWrapper> lastOffer;
  std::shared_ptr<const NegotiationPriceInfoWrapper> priceInfo;
  std::shared_ptr<PlayerDataWrapper> playerData;
};

}  // namespace model
