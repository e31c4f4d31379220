#include "model/shop/ShopModel.h"

#include <algorithm>

#include "communication/handlers/Shop.h"
#include "communication/handlers/User.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/packs/PackWrappers.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/wallet/WalletModel.h"
#include "wire/messages/Login.h"

namespace model {

using Communication::New;

namespace {

ShopModel::Offers Wrap(const std::vector<std::shared_ptr<Communication::ShopOffer>>& offers,
                       ShopOfferWrapper::OfferType type) {
  ShopModel::Offers wrapped;
  for (const auto& offer : offers)
    if (offer) wrapped.push_back(std::make_shared<ShopOfferWrapper>(offer, type));
  return wrapped;
}

void UpdateSquad(const std::shared_ptr<Communication::SquadData>& squad) {
  if (squad) SquadModel::Instance().UpdateData(*squad);
}

void UpdateTraining(const std::shared_ptr<Communication::TrainingModelData>& training) {
  if (training) TrainingModel::Instance().UpdateData(*training);
}

}  // namespace

Communication::CurrencyType ShopOfferWrapper::PriceCurrency() const { return base::Deref(offer->price).currency; }

int64_t ShopOfferWrapper::Price() const { return base::Deref(offer->price).amount; }

std::shared_ptr<PackInfoWrapper> ShopOfferWrapper::Pack() const {
  if (offer->content.empty() || !offer->content[0]->packReward) return nullptr;
  return std::make_shared<PackInfoWrapper>(*offer->content[0]->packReward);
}

std::vector<std::shared_ptr<Communication::TrainingXp>> ShopOfferWrapper::TrainingXp() const {
  std::vector<std::shared_ptr<Communication::TrainingXp>> cards;
  for (const auto& content : offer->content)
    if (content->type == Communication::RewardContent::RewardType::TrainingXp && content->trainingXpReward)
      cards.push_back(content->trainingXpReward);
  return cards;
}

std::shared_ptr<Communication::RewardInfo> ShopOfferWrapper::TrainingSessionsRewardInfo() const {
  return offer->content.empty() ? nullptr : New<Communication::RewardInfo>({.contents = offer->content});
}

int64_t ShopOfferWrapper::Amount() const {
  const auto amountOf = [this](const Communication::RewardContent& content) -> int64_t {
    switch (type) {
      case OfferType::Pack: return content.packReward ? 1 : 0;
      case OfferType::TrainingXp: return content.trainingXpReward ? int64_t(content.trainingXpReward->amount) : 0;
      case OfferType::Money: return content.wallet ? content.wallet->softCurrency : 0;
      case OfferType::Stamina: return content.wallet ? content.wallet->staminaBoosterCurrency : 0;
      case OfferType::ContractItem: return 1;
      case OfferType::TrainingSession:
        if (const auto& random = content.randomTrainingSessions) return random->amount;
        return content.trainingSession ? content.trainingSession->amount : 0;
      case OfferType::Invalid: return 0;
    }
    return 0;
  };
  int64_t amount = 0;
  for (const auto& content : offer->content) amount += amountOf(*content);
  return amount;
}

void ShopModel::BuyOffer(const std::shared_ptr<ShopOfferWrapper>& offer, OnBought callback) {
  const OfferType type = offer->type;
  const auto price = New<Communication::Price>({.currency = offer->PriceCurrency(), .amount = offer->Price()});
  const auto end = [type, callback](const std::optional<BoughtContent>& content) {
    if (callback) callback(type, content ? std::make_shared<const BoughtContent>(*content) : nullptr);
  };
  if (!WalletModel::Instance().CanAfford(price->currency, price->amount)) return end({});

  switch (type) {
    case OfferType::Pack: {
      const auto pack = offer->Pack();
      if (!pack) return end({});
      return communication::Handlers::ShopBuyPack.Send({.packInfo = pack->ToProto(), .price = price},
                                                       [end](const auto& response) {
                                                         if (!response) return end({});
                                                         WalletModel::Instance().UpdateWallet(response->wallet);
                                                         UpdateTraining(response->trainingData);
                                                         UpdateSquad(response->squadData);
                                                         if (!response->packContent) return end({});
                                                         end(BoughtContent{.pack = response->packContent});
                                                       });
    }
    case OfferType::TrainingXp:
      return communication::Handlers::ShopBuyTxp.Send({.trainingXp = offer->TrainingXp(), .price = price},
                                                      [end](const auto& response) {
                                                        if (!response) return end({});
                                                        WalletModel::Instance().UpdateWallet(response->wallet);
                                                        UpdateTraining(response->trainingData);
                                                        if (response->trainingXp.empty()) return end({});
                                                        end(BoughtContent{.trainingXp = response->trainingXp});
                                                      });
    case OfferType::TrainingSession:
      return communication::Handlers::ShopBuyTrainingSessions.Send(
          {.trainingSessions = offer->TrainingSessionsRewardInfo(), .price = price}, [end](const auto& response) {
            if (!response) return end({});
            WalletModel::Instance().UpdateWallet(response->wallet);
            UpdateTraining(response->trainingData);
            if (!response->boughtTrainingSessions) return end({});
            end(BoughtContent{.trainingSessions = response->boughtTrainingSessions});
          });
    case OfferType::Money:
      return communication::Handlers::ShopBuyCurrency.Send(
          {.wallet = New<Communication::Wallet>({.softCurrency = offer->Amount()}), .price = price},
          [end](const auto& response) {
            if (!response) return end({});
            WalletModel::Instance().UpdateWallet(response->wallet);
            if (!response->change) return end({});
            end(BoughtContent{.amount = response->change->softCurrency});
          });
    case OfferType::Stamina:
      return communication::Handlers::ShopBuyStaminaBoosters.Send(
          {.wallet = New<Communication::Wallet>({.staminaBoosterCurrency = offer->Amount()}), .price = price},
          [end](const auto& response) {
            if (!response) return end({});
            WalletModel::Instance().UpdateWallet(response->wallet);
            if (!response->change) return end({});
            end(BoughtContent{.amount = response->change->staminaBoosterCurrency});
          });
    case OfferType::ContractItem:
    case OfferType::Invalid: return end({});
  }
}

void ShopModel::BuySeasonDealStep(const std::string& seasonDealId, const std::string& seasonDealStepId,
                                  OnStepBought callback) {
  communication::Handlers::BuySeasonDealStep.Send(
      {.id = seasonDealId, .stepId = seasonDealStepId}, [callback](const auto& response) {
        if (response) {
          Instance().UpdateSeasonDeals(response->seasonDeal);
          WalletModel::Instance().UpdateWallet(response->wallet);
          UpdateSquad(response->squadData);
          UpdateTraining(response->trainingModelData);
        }
        if (!callback) return;
        const bool isBought = response && response->reward;
        callback(isBought ? std::make_shared<GainedRewardInfoWrapper>(response->reward) : nullptr);
      });
}

void ShopModel::UpdatePackOffers(const std::vector<std::shared_ptr<Communication::ShopOffer>>& offers) {
  packOffers = Wrap(offers, OfferType::Pack);
  DispatchModelUpdated();
}

void ShopModel::UpdateSeasonDeals(const std::vector<std::shared_ptr<Communication::SeasonDeal>>& deals) {
  toldDeals = deals;
  seasonDeals.clear();
  for (const auto& deal : deals) seasonDeals.push_back(std::make_shared<SeasonDealWrapper>(base::Deref(deal)));
  SeasonDealsUpdated.Dispatch();
}

void ShopModel::Subscribe() {
  WeeklyBuffsModel::Instance().ModelUpdated += {this, &ShopModel::OnSeasonUpdated};
  Hear(communication::Handlers::StateBroadcast, &ShopModel::OnStateChanged);
}
void ShopModel::Unsubscribe() { WeeklyBuffsModel::Instance().ModelUpdated -= {this, &ShopModel::OnSeasonUpdated}; }

void ShopModel::OnStateChanged(const std::shared_ptr<LoginResponse>& change) {
  if (!change || !change->shopData) return;
  Fill(*change->shopData);
  DispatchModelUpdated();
}

// Its bonus may be for other players.
void ShopModel::OnSeasonUpdated() { UpdateSeasonDeals(std::vector(toldDeals)); }

bool ShopModel::HaveSeasonDealAvailableForPurchase() const {
  return std::ranges::any_of(seasonDeals, [](const auto& deal) { return deal->HaveAvailableStepForPurchase(); });
}

void ShopModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  Fill(loginResponse.shopData ? *loginResponse.shopData : Communication::ShopData());
}

void ShopModel::Fill(const Communication::ShopData& shop) {
  moneyOffers = Wrap(shop.moneyOffers, OfferType::Money);
  txpOffers = Wrap(shop.trainingXpOffers, OfferType::TrainingXp);
  packOffers = Wrap(shop.packOffers, OfferType::Pack);
  staminaOffers = Wrap(shop.staminaOffers, OfferType::Stamina);
  trainingSessionOffers = Wrap(shop.trainingSessionOffers, OfferType::TrainingSession);
  shopHelperData = {};
  if (shop.shopHelperData)
    shopHelperData = {.bestPlayerOvrAtSeasonStart = shop.shopHelperData->bestPlayerOvrAtSeasonStart,
                      .bestElevenOvrAtSeasonStart = shop.shopHelperData->bestElevenOvrAtSeasonStart};
  UpdateSeasonDeals(shop.seasonDeal);
}

}  // namespace model
