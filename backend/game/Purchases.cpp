#include "backend/game/Purchases.h"

#include <algorithm>

#include "backend/game/Ratings.h"
#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "backend/game/Texts.h"
#include "base/Text.h"
#include "communication/handlers/Shop.h"
#include "core/json/MakeJson.h"
#include "platform/storage/File.h"
#include "platform/storage/Folders.h"
#include "wire/messages/League.h"
#include "wire/messages/Payments.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"
#include "world/Calendar.h"
#include "world/Deals.h"
#include "world/Players.h"
#include "world/Rewards.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;
using core::JsonArray;
using core::JsonData;
using core::JsonObject;

namespace {

constexpr const char* OfferService = "dv2";

struct SpecialOffer {
  const char* name;       // its pieces are "name-period-number"
  int32_t id;             // with the period
  const char* productId;  // of the store
  int64_t period;         // how long it stays; then it comes anew
  int32_t pieces;
  bool isOncePerSeason;  // until the next one begins it would be no better
  const char* viewType;
  std::vector<std::string> channels;
  const char* picture;
  const char* popupPicture;  // behind the cards of what it gives, if there are any
  const char* value;         // how many times its price it is worth; empty where that depends
  std::string texts;         // how the keys of its texts begin
};

// The first ones show first.
const std::vector<SpecialOffer>& Offers() {
  static const std::vector<SpecialOffer> offers = {
      {"bundle",
       100'000,
       "offer_bundle",
       world::Day,
       1,
       true,
       "simple",
       {"popup", "shop", "home-screen"},
       "Striker.png",
       "NewStriker.png",
       "x2",
       "SpecialOffer_Striker_"},
      {"team",
       200'000,
       "offer_team",
       7 * world::Day,
       1,
       true,
       "team-upgrade",
       {"popup", "shop"},
       "Team.png",
       "Team.png",
       "",  // for a weak club it is worth less than for a strong one
       "SpecialOffer_Team_"},
      {"tokens",
       300'000,
       "offer_tokens",
       7 * world::Day,
       3,
       false,
       "simple",
       {"shop"},
       "Tokens.png",
       "NewTokens.png",
       "x2",
       "SpecialOffer_Tokens_"},
  };
  return offers;
}

int32_t StrikerRating(const Turn& turn) {
  return std::min(turn.State().shopData->shopHelperData->bestElevenOvrAtSeasonStart + world::StrikerEdge, 99);
}
int32_t TeamRating(const Turn& turn) {
  return std::min(turn.State().shopData->shopHelperData->bestElevenOvrAtSeasonStart + world::TeamEdge, 99);
}

// As the offer shows them.
JsonData PromisedRewards(const Turn& turn, const std::string& name) {
  std::vector<JsonData> rewards;
  if (name == "bundle") {
    const int32_t ovr = StrikerRating(turn);
    const int32_t reach = ovr + 4;  // at least
    rewards = {
        JsonObject({{"Player",
                     JsonObject({{"StartOvr", ovr}, {"EndOvr", reach}, {"Position", int32_t(PositionOnPitch::ST)}})}}),
        JsonObject({{"Txp", JsonObject({{"Type", int32_t(TrainingXp::TrainingXpType::General)},
                                        {"Amount", world::StrikerXp}})}}),
        JsonObject(
            {{"Currency", JsonObject({{"Type", int32_t(CurrencyType::Hard)}, {"Amount", world::StrikerTokens}})}})};
  }
  if (name == "team") rewards = {JsonObject({{"TeamOvr", JsonObject({{"Value", TeamRating(turn)}})}})};
  if (name == "tokens")
    rewards = {JsonObject(
        {{"Currency", JsonObject({{"Type", int32_t(CurrencyType::Hard)}, {"Amount", world::ChestTokens}})}})};
  return JsonArray(rewards);
}

// The eleven with the ratings that make the team as good as promised: the weakest get better. Empty where it is so good
// already, or where too many stand out of place: to line them up costs nothing.
std::vector<PlayerData> StrongerTeam(const Turn& turn) {
  const int32_t highest = std::min(TeamRating(turn) + world::TeamEdge, world::HighestOvr);
  std::vector<PlayerData> eleven;
  int32_t missing = 0;
  for (const std::string& id : turn.Squad().currentLineup->playersOnPitch) {
    PlayerData& player = eleven.emplace_back(PlayerOf(turn, id));
    player.stats = New<PlayerStats>(*player.stats);
    player.stats->attributes = New<PlayerAttributes>(*player.stats->attributes);
    missing += TeamRating(turn) - RatingOnPitch(turn.account, player);
  }
  if (missing <= 0) return {};

  const auto rating = [](const PlayerData& player) { return player.stats->currentOVR; };
  while (missing > 0) {
    PlayerData& weakest = *std::ranges::min_element(eleven, {}, rating);
    if (rating(weakest) >= highest) return {};
    missing += RatingOnPitch(turn.account, weakest);
    SetRating(*weakest.stats, rating(weakest) + 1);
    missing -= RatingOnPitch(turn.account, weakest);
  }
  return eleven;
}

// Nobody pays for what he has.
bool IsOfUse(const Turn& turn, const std::string& name) {
  if (name == "team") return !StrongerTeam(turn).empty();
  if (name == "bundle") return StrikerRating(turn) > turn.State().shopData->shopHelperData->bestElevenOvrAtSeasonStart;
  return true;
}

std::shared_ptr<GainedRewardInfo> GiveOffer(const Turn& turn, const std::string& name) {
  if (name == "team") {
    for (const PlayerData& better : StrongerTeam(turn))
      SetRating(turn, PlayerOf(turn, better.playerId), better.stats->currentOVR);
    return New<GainedRewardInfo>();
  }
  if (name == "tokens") return Give(turn, {world::HardCurrency(world::ChestTokens)});
  const int32_t ovr = StrikerRating(turn);
  const auto striker =
      New<RandomPlayerReward>({.fromOvr = ovr, .toOvr = ovr, .position = PositionOnPitch::ST, .isPositionSet = true});
  return Give(turn, {world::HardCurrency(world::StrikerTokens),
                     world::XpCard(TrainingXp::TrainingXpType::General, TrainingXp::TrainingXpAmount(world::StrikerXp)),
                     New<RewardContent>({.type = RewardContent::RewardType::Player, .randomPlayerReward = striker})});
}

std::string PieceId(const SpecialOffer& offer, int64_t period, int32_t number) {
  return std::string(offer.name) + '-' + std::to_string(period) + '-' + std::to_string(number);
}

// He bought it in this season, before today. By the time alone: its period may be one of a date that was wrong.
bool HasItAlready(const Turn& turn, const SpecialOffer& offer) {
  if (!offer.isOncePerSeason) return false;
  const int64_t seasonBeganAt = turn.account.league->expiresAt - world::RoundsOfASeason * world::RoundTime;
  return std::ranges::any_of(turn.account.economy.soldOfferPieces, [&](const auto& sold) {
    const auto& [piece, boughtAt] = sold;
    return piece.starts_with(std::string(offer.name) + '-') && piece.ends_with('-' + std::to_string(offer.pieces)) &&
           boughtAt >= seasonBeganAt && boughtAt / world::Day < turn.now / world::Day;
  });
}

bool OpensItself(const SpecialOffer& offer) { return std::ranges::count(offer.channels, "popup") > 0; }

// Those that open by themselves take turns, a day each, so that nobody is greeted by two.
std::vector<SpecialOffer> OffersOfToday(const Turn& turn) {
  std::vector<SpecialOffer> offers = Offers();
  std::erase_if(offers, [&turn](const SpecialOffer& offer) { return HasItAlready(turn, offer); });
  const int64_t count = std::max<int64_t>(std::ranges::count_if(offers, &OpensItself), 1);
  int64_t place = 0;
  std::erase_if(offers, [&](const SpecialOffer& offer) {
    return OpensItself(offer) && place++ != (turn.now / world::Day + 1) % count;
  });
  std::erase_if(offers, [&turn](const SpecialOffer& offer) {
    const std::string last = PieceId(offer, turn.now / offer.period, offer.pieces);
    return !turn.account.economy.soldOfferPieces.contains(last) && !IsOfUse(turn, offer.name);
  });
  return offers;
}

int64_t EndOf(const SpecialOffer& offer, int64_t now) {
  const int64_t period = OpensItself(offer) ? world::Day : offer.period;
  return (now / period + 1) * period;
}

JsonData Describe(const Turn& turn, const SpecialOffer& offer, int32_t priority, const content::TextTable& words,
                  const std::string& contentAddress) {
  const int64_t period = turn.now / offer.period;
  std::vector<JsonData> pieces;
  for (int32_t number = 1; number <= offer.pieces; ++number) {
    const std::string id = PieceId(offer, period, number);
    pieces.push_back(JsonObject({{"DealItemId", id}, {"IsBought", turn.account.economy.soldOfferPieces.contains(id)}}));
  }
  const auto say = [&](const char* text) {
    const std::string told = base::Replace(words.at(offer.texts + text), "{team}", std::to_string(TeamRating(turn)));
    return base::Replace(told, "{tokens}", std::to_string(world::ChestTokens));
  };
  const JsonData texts = JsonObject({{"PopupTitle", say("Title")},
                                     {"ShopTitle", say("Title")},
                                     {"HomeScreenTitle", say("ShortTitle")},
                                     {"PopupDescription", say("Description")},
                                     {"ShopDescription", say("Description")},
                                     {"PopupOfferValue", offer.value},
                                     {"ShopOfferValue", offer.value}});
  const auto picture = [&](const char* file) { return JsonObject({{"path", contentAddress + "Offers/" + file}}); };
  return JsonObject({
      {"CampaignId", offer.id},
      {"OfferId", int32_t(offer.id + period % 100'000)},
      {"Reason", "calendar"},
      {"SecondsUntilEnd", (EndOf(offer, turn.now) - turn.now) / world::Second},
      {"PurchaseItemList", JsonArray(pieces)},
      {"Localizations", texts},
      {"TrackingData", JsonObject({{"campaign", offer.name}, {"period", period}})},
      {"ClientConfig", JsonObject({{"OrderPriority", priority},
                                   {"ViewType", offer.viewType},
                                   {"VisibilityChannels", JsonArray(offer.channels)},
                                   {"ProductId", offer.productId},
                                   {"Rewards", PromisedRewards(turn, offer.name)},
                                   {"Images", JsonObject({{"PopupBackground", picture(offer.popupPicture)},
                                                          {"ShopBackground", picture(offer.picture)},
                                                          {"HomeScreenBackground", picture(offer.picture)}})}})},
  });
}

// Also of a piece that is not offered any more: the payment may come late. The store gives it back where it would
// change nothing by now.
bool CreditOffer(const Turn& turn, const std::string& piece) {
  const std::string name = piece.substr(0, piece.find('-'));
  if (!std::ranges::count(Offers(), name, [](const SpecialOffer& offer) { return std::string(offer.name); }))
    return false;
  if (!IsOfUse(turn, name)) return false;
  const auto reward = GiveOffer(turn, name);
  turn.account.economy.soldOfferPieces[piece] = turn.now;
  turn.Push(Handlers::PaymenOfferBoughtBroadcast,
            PaymentRewards({.dealItemId = piece,
                            .wallet = turn.State().wallet,
                            .reward = reward,
                            .squadData = turn.State().squadData,
                            .trainingData = turn.State().trainingData->modelData}));
  return true;
}

}  // namespace

bool Credit(const Turn& turn, const PaidPurchase& purchase) {
  auto& credited = turn.account.economy.creditedPurchases;
  if (std::ranges::count(credited, purchase.transactionId)) return true;

  if (purchase.itemService == OfferService) {
    if (!CreditOffer(turn, purchase.itemId)) return false;
  } else {
    const auto tokens = purchase.product.items.find("Premium");
    if (tokens == purchase.product.items.end()) return false;  // nobody knows what it was for: the store gives it back
    turn.Wallet().hardCurrency += std::max(tokens->second, 0);
  }
  credited.push_back(purchase.transactionId);
  turn.account.isChanged = true;
  return true;
}

void TellOffers(const Turn& turn, const std::string& contentAddress) {
  const std::vector<SpecialOffer> offersOfToday = OffersOfToday(turn);
  std::string offered = turn.account.languageCode + ' ' + std::to_string(TeamRating(turn)) + ' ';
  for (const SpecialOffer& offer : offersOfToday) {
    offered += std::to_string(EndOf(offer, turn.now)) + ' ';
    for (int32_t number = 1; number <= offer.pieces; ++number) {
      const std::string id = PieceId(offer, turn.now / offer.period, number);
      offered += id + (turn.account.economy.soldOfferPieces.contains(id) ? " sold " : " ");
    }
  }
  if (std::exchange(turn.account.toldOffers, offered) == offered) return;

  const content::TextTable words = TextsFor(turn.account.languageCode);
  std::vector<JsonData> offers;
  for (const SpecialOffer& offer : offersOfToday)
    offers.push_back(Describe(turn, offer, int32_t(offers.size()), words, contentAddress));
  turn.Push(Handlers::PaymentOfferBroadcast,
            PaymentOffer({.offer = JsonObject({{"SimpleOffers", JsonArray(offers)}}).ToJson()}));
}

}  // namespace backend
