#include "world/Shop.h"

#include <algorithm>

#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"
#include "wire/messages/Wallet.h"
#include "world/Packs.h"
#include "world/Rewards.h"

namespace Communication::world {
namespace {

using Xp = TrainingXp::TrainingXpType;
using XpAmount = TrainingXp::TrainingXpAmount;

std::shared_ptr<ShopOffer> Offer(std::shared_ptr<RewardContent> content, int64_t tokens, bool isPopular = false) {
  return New<ShopOffer>({.content = {std::move(content)},
                         .isPopular = isPopular,
                         .price = New<Price>({.currency = CurrencyType::Hard, .amount = tokens})});
}

}  // namespace

std::vector<std::shared_ptr<ShopOffer>> PackOffers(int32_t division) {
  using enum PackInfo::PackType;
  return {Offer(Pack(ShopGold, std::max(division - 1, 1)), 60), Offer(Pack(ShopPlatinum, division), 120, true),
          Offer(Pack(ShopMegaPlatinum, division + 1), 500)};
}

// What is marked as popular is called the best value, and has to be.
std::shared_ptr<ShopData> Shop(int32_t division) {
  constexpr int32_t Italy = 3;
  return New<ShopData>({
      .moneyOffers = {Offer(SoftCurrency(5'000), 20), Offer(SoftCurrency(30'000), 100, true),
                      Offer(SoftCurrency(100'000), 350)},
      .trainingXpOffers = {Offer(XpCard(Xp::General, XpAmount::Xp500), 15),
                           Offer(XpCard(Xp::General, XpAmount::Xp2000), 50, true),
                           Offer(XpCard(Xp::General, XpAmount::Xp5000), 130)},
      .packOffers = PackOffers(division),
      .staminaOffers = {Offer(StaminaBoosters(5), 20), Offer(StaminaBoosters(20), 70, true)},
      .trainingSessionOffers = {Offer(Sessions(TrainingSession::Type::Basic, 5), 40),
                                Offer(Sessions(TrainingSession::Type::WorldClass, 1), 90),
                                Offer(Sessions(TrainingSession::Type::Nationality, 1, Italy), 60)},
  });
}

}  // namespace Communication::world
