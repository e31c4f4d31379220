#pragma once

#include "model/shop/SeasonDealWrapper.h"
#include "model/state/GameModel.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Training.h"

namespace model {

class GainedRewardInfoWrapper;
class PackInfoWrapper;

// Something that the shop sells for one of the game's own currencies.
class ShopOfferWrapper {
 public:
  enum class OfferType : int32_t { Pack, TrainingXp, Money, Stamina, ContractItem, TrainingSession, Invalid };

  ShopOfferWrapper(std::shared_ptr<Communication::ShopOffer> offer, OfferType type)
      : offer(std::move(offer)), type(type) {}

  std::shared_ptr<Communication::ShopOffer> offer;
  OfferType type;
  int32_t offerIndex = -1;  // its place in the list that shows it, which chooses the picture

  Communication::CurrencyType PriceCurrency() const;
  int64_t Price() const;
  bool IsPopular() const { return offer->isPopular; }

  // None, or empty, where the offer is of another type.
  std::shared_ptr<PackInfoWrapper> Pack() const;
  std::vector<std::shared_ptr<Communication::TrainingXp>> TrainingXp() const;
  std::shared_ptr<Communication::RewardInfo> TrainingSessionsRewardInfo() const;
  int64_t Amount() const;  // of what its type names
};

constexpr auto EnumNames(ShopOfferWrapper::OfferType) {
  using enum ShopOfferWrapper::OfferType;
  return std::to_array<base::EnumName<ShopOfferWrapper::OfferType>>({{Pack, "Pack"},
                                                                     {TrainingXp, "TrainingXp"},
                                                                     {Money, "Money"},
                                                                     {Stamina, "Stamina"},
                                                                     {ContractItem, "ContractItem"},
                                                                     {TrainingSession, "TrainingSession"},
                                                                     {Invalid, "Invalid"}});
}

// What a purchase gave. The offer's type says which of them counts.
struct BoughtContent {
  std::shared_ptr<Communication::PackContentInfo> pack = {};
  std::vector<std::shared_ptr<Communication::TrainingXp>> trainingXp = {};
  int64_t amount = 0;  // of money or stamina boosters
  std::shared_ptr<Communication::GainedRewardInfo> trainingSessions = {};
};

// The user's ratings when the season began, to which those of offered players are relative.
struct ShopHelperDataWrapper {
  int32_t bestPlayerOvrAtSeasonStart = 0;
  int32_t bestElevenOvrAtSeasonStart = 0;
};

// The shop of the game's own currencies. What costs real money is in OffersModel and services::StoreModel.
//
// The callbacks run once; without content where nothing was bought. Lists are copies, good for as long as they are
// held.
class ShopModel : public GameModel<ShopModel> {
 public:
  using Offers = std::vector<std::shared_ptr<ShopOfferWrapper>>;
  using OfferType = ShopOfferWrapper::OfferType;
  using OnBought = base::Callback<void(OfferType type, const std::shared_ptr<const BoughtContent>& content)>;
  using OnStepBought = base::Callback<void(const std::shared_ptr<GainedRewardInfoWrapper>& reward)>;

  core::QvDelegate<> SeasonDealsUpdated{"SeasonDealsUpdated"};  // stays subscribed when the user logs out

  Offers MoneyOffers() const { return moneyOffers; }
  Offers TxpOffers() const { return txpOffers; }
  Offers PackOffers() const { return packOffers; }
  Offers StaminaOffers() const { return staminaOffers; }
  Offers TrainingSessionOffers() const { return trainingSessionOffers; }
  const model::ShopHelperDataWrapper& ShopHelperDataWrapper() const { return shopHelperData; }
  std::vector<std::shared_ptr<SeasonDealWrapper>> SeasonDeals() const { return seasonDeals; }
  bool HaveSeasonDealAvailableForPurchase() const;

  void BuyOffer(const std::shared_ptr<ShopOfferWrapper>& offer, OnBought callback = {});
  void BuySeasonDealStep(const std::string& seasonDealId, const std::string& seasonDealStepId,
                         OnStepBought callback = {});
  void UpdatePackOffers(const std::vector<std::shared_ptr<Communication::ShopOffer>>& offers);
  void UpdateSeasonDeals(const std::vector<std::shared_ptr<Communication::SeasonDeal>>& deals);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;
  void Unsubscribe() override;

 private:
  void Fill(const Communication::ShopData& shop);
  void OnStateChanged(const std::shared_ptr<LoginResponse>& change);
  void OnSeasonUpdated();

  Offers moneyOffers;
  Offers txpOffers;
  Offers packOffers;
  Offers staminaOffers;
  Offers trainingSessionOffers;
  model::ShopHelperDataWrapper shopHelperData;
  std::vector<std::shared_ptr<Communication::SeasonDeal>> toldDeals;
  std::vector<std::shared_ptr<SeasonDealWrapper>> seasonDeals;
};

}  // namespace model
