/*
 * Chooses the special offers of the day, describes them to the client as JSON and books what was
 * paid for. TellOffers sends them only when they differ from what was told last. Credit takes a
 * confirmed payment once, and passes special offers to CreditOffer, which notes the piece in
 * soldOfferPieces. Those notes decide what OffersOfToday still shows and what Describe marks as
 * bought. The ids from PieceId tie both sides together.
 */
#include "backend/game/Purchases.h"

#include <algorithm>

#include "backend/game/SpecialOffers.h"
#include "backend/game/Texts.h"
#include "base/Text.h"
#include "communication/handlers/Shop.h"
#include "core/json/MakeJson.h"
#include "wire/messages/League.h"
#include "wire/messages/Payments.h"
#include "world/Calendar.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;
using core::JsonArray;
using core::JsonData;
using core::JsonObject;

namespace {

constexpr const char* OfferService = "dv2";

// An offer without a test is of use to everybody.
bool IsOfUse(const Turn& turn, const SpecialOffer& offer) { return !offer.isOfUse || offer.isOfUse(turn); }

// The second piece in period 57 is "name-57-2". The name itself must not contain a dash, because
// CreditOffer cuts the id at the first one.
std::string PieceId(const SpecialOffer& offer, int64_t period, int32_t number) {
  return offer.name + '-' + std::to_string(period) + '-' + std::to_string(number);
}

// He bought it in this season, before today. By the time alone: its period may be one of a date that was wrong.
bool HasItAlready(const Turn& turn, const SpecialOffer& offer) {
  if (!offer.isOncePerSeason) return false;
  // Only the end of the season is stored, so its start is counted back from there.
  const int64_t seasonBeganAt = turn.account.league->expiresAt - world::RoundsOfASeason * world::RoundTime;
  // Only the last piece tells that the offer was bought as a whole. The dashes belong to both
  // parts: "-3" doesn't match a piece 13, nor a name that merely begins alike.
  const std::string start = offer.name + '-', end = '-' + std::to_string(offer.pieces);
  // What was bought today doesn't count yet, so it stays in view as bought until midnight.
  return std::ranges::any_of(turn.account.economy.soldOfferPieces, [&](const auto& sold) {
    const auto& [piece, boughtAt] = sold;
    return piece.starts_with(start) && piece.ends_with(end) && boughtAt >= seasonBeganAt &&
           boughtAt / world::Day < turn.now / world::Day;
  });
}

bool OpensItself(const SpecialOffer& offer) { return std::ranges::count(offer.channels, "popup") > 0; }

// Those that open by themselves take turns, a day each, so that nobody is greeted by two.
std::vector<SpecialOffer> OffersOfToday(const Turn& turn) {
  std::vector<SpecialOffer> offers = SpecialOffers();
  std::erase_if(offers, [&turn](const SpecialOffer& offer) { return HasItAlready(turn, offer); });
  // Counted after the bought ones have gone, so those take no turn.
  const int64_t count = std::max<int64_t>(std::ranges::count_if(offers, &OpensItself), 1);
  int64_t place = 0;
  // Only offers that open themselves raise place, as the others stop at the first test. With three
  // of them on day 20000, 20001 % 3 is 0 and the first one stays.
  std::erase_if(offers, [&](const SpecialOffer& offer) {
    return OpensItself(offer) && place++ != (turn.now / world::Day + 1) % count;
  });
  // Comes after the turns: if today's offer is of no use, its day isn't handed to another. One
  // that is sold out in this period stays, though the purchase may have made it useless.
  std::erase_if(offers, [&turn](const SpecialOffer& offer) {
    const std::string last = PieceId(offer, turn.now / offer.period, offer.pieces);
    return !turn.account.economy.soldOfferPieces.contains(last) && !IsOfUse(turn, offer);
  });
  return offers;
}

// Periods are counted from time 0, not from when the user first saw the offer. One of three days
// ends on day 102 if it is day 100. Offers that open themselves end at midnight, when the next has
// its turn.
int64_t EndOf(const SpecialOffer& offer, int64_t now) {
  const int64_t period = OpensItself(offer) ? world::Day : offer.period;
  return (now / period + 1) * period;
}

JsonData Describe(const Turn& turn, const SpecialOffer& offer, int32_t priority, const content::TextTable& words,
                  const std::string& contentAddress) {
  // Must be the period that PieceId gets in TellOffers and OffersOfToday, or the ids wouldn't
  // match the pieces sold.
  const int64_t period = turn.now / offer.period;
  std::vector<JsonData> pieces;
  for (int32_t number = 1; number <= offer.pieces; ++number) {
    const std::string id = PieceId(offer, period, number);
    pieces.push_back(JsonObject({{"DealItemId", id}, {"IsBought", turn.account.economy.soldOfferPieces.contains(id)}}));
  }
  const auto numbers = offer.numbers ? offer.numbers(turn) : std::map<std::string, int64_t>();
  // Puts the offer's numbers in place of their names in the text.
  const auto say = [&](const char* text) {
    std::string told = words.at(offer.texts + text);
    for (const auto& [name, number] : numbers) told = base::Replace(told, name, std::to_string(number));
    return told;
  };
  const JsonData texts = JsonObject({{"PopupTitle", say("Title")},
                                     {"ShopTitle", say("Title")},
                                     {"HomeScreenTitle", say("ShortTitle")},
                                     {"PopupDescription", say("Description")},
                                     {"ShopDescription", say("Description")},
                                     {"PopupOfferValue", offer.value},
                                     {"ShopOfferValue", offer.value}});
  const auto picture = [&](const std::string& file) {
    return JsonObject({{"path", contentAddress + "Offers/" + file}});
  };
  // OfferId changes with each period: 300000 in period 20650 gives 320650. Campaign ids at least
  // 100000 apart can't meet. SecondsUntilEnd counts from now, so it is right only at the moment of
  // sending.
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
                                   {"Rewards", JsonArray(offer.rewards(turn))},
                                   {"Images", JsonObject({{"PopupBackground", picture(offer.popupPicture)},
                                                          {"ShopBackground", picture(offer.picture)},
                                                          {"HomeScreenBackground", picture(offer.picture)}})}})},
  });
}

// Also of a piece that is not offered any more: the payment may come late. The store gives it back where it would
// change nothing by now.
bool CreditOffer(const Turn& turn, const std::string& piece) {
  // The period in the id is not compared with today's, which lets a late payment through.
  const std::string name = piece.substr(0, piece.find('-'));
  const auto offer = std::ranges::find(SpecialOffers(), name, &SpecialOffer::name);
  // Tested before anything is given or noted, so a refused payment leaves no trace.
  if (offer == SpecialOffers().end() || !IsOfUse(turn, *offer)) return false;
  const auto reward = offer->give(turn);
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
  // A payment confirmed twice is answered with true, as it is settled, but gives nothing more.
  if (std::ranges::count(credited, purchase.transactionId)) return true;

  if (purchase.itemService == OfferService) {
    if (!CreditOffer(turn, purchase.itemId)) return false;
  } else {
    const auto tokens = purchase.product.items.find("Premium");
    if (tokens == purchase.product.items.end()) return false;  // nobody knows what it was for: the store gives it back
    // A negative number in the product takes no tokens away.
    turn.Wallet().hardCurrency += std::max(tokens->second, 0);
  }
  // Noted only after it was given. A refused purchase isn't in the list, and would be tried afresh
  // if it came again.
  credited.push_back(purchase.transactionId);
  turn.account.isChanged = true;
  return true;
}

void TellOffers(const Turn& turn, const std::string& contentAddress) {
  const std::vector<SpecialOffer> offersOfToday = OffersOfToday(turn);
  const int32_t promisesBuildOn = turn.State().shopData->shopHelperData->bestElevenOvrAtSeasonStart;
  // A text of what the client's view depends on. Another language, rating, end or sold piece makes
  // it differ, and then the whole list is sent again.
  std::string offered = turn.account.languageCode + ' ' + std::to_string(promisesBuildOn) + ' ';
  for (const SpecialOffer& offer : offersOfToday) {
    offered += std::to_string(EndOf(offer, turn.now)) + ' ';
    for (int32_t number = 1; number <= offer.pieces; ++number) {
      const std::string id = PieceId(offer, turn.now / offer.period, number);
      offered += id + (turn.account.economy.soldOfferPieces.contains(id) ? " sold " : " ");
    }
  }
  // Stores the new text and compares the old one in the same step. When the last offer goes, the
  // text differs too, and the empty list that follows clears the client's.
  if (std::exchange(turn.account.toldOffers, offered) == offered) return;

  const content::TextTable words = TextsFor(turn.account.languageCode);
  std::vector<JsonData> offers;
  // The priority is the number of offers already in the list: 0, 1, 2 and so on.
  for (const SpecialOffer& offer : offersOfToday)
    offers.push_back(Describe(turn, offer, int32_t(offers.size()), words, contentAddress));
  turn.Push(Handlers::PaymentOfferBroadcast,
            PaymentOffer({.offer = JsonObject({{"SimpleOffers", JsonArray(offers)}}).ToJson()}));
}

}  // namespace backend
