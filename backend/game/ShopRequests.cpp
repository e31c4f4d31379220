/*
 * Answers the shop's purchase requests for currencies, training and packs. A client describes the
 * offer it saw by price and content; FindOffer looks for its equal among the server's offers, Buy
 * takes the payment and hands out the content, and the response carries the resulting state. Where
 * no offer matches or the payment fails, the user gets nothing, and the response still shows his
 * current wallet.
 */
#include <algorithm>

#include "backend/game/Rewards.h"
#include "base/Checked.h"
#include "communication/handlers/Shop.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

// The offer that the client means, if it is on sale at that price. Prices are the shop's, never the client's.
template <class Matches>
const ShopOffer* FindOffer(const std::vector<std::shared_ptr<ShopOffer>>& offers, const std::shared_ptr<Price>& price,
                           Matches matches) {
  // The checks before `matches` ensure that there is a price and a first item to compare. Further
  // items of an offer aren't compared, though Buy gives them too, so offers of one list must
  // differ in price or first item.
  const auto found = std::ranges::find_if(offers, [&](const auto& offer) {
    return price && offer->price && *offer->price == *price && !offer->content.empty() && matches(*offer->content[0]);
  });
  // The list still owns the offer, so the pointer is valid no longer than the list keeps it.
  return found == offers.end() ? nullptr : found->get();
}

// Accepts null from FindOffer, so handlers can pass its result straight on. Price and content are
// both taken from the server's offer, and nothing is given before the payment has succeeded. Null
// means that nothing was bought.
std::shared_ptr<GainedRewardInfo> Buy(const Turn& turn, const ShopOffer* offer) {
  if (!offer || !Pay(turn, offer->price->currency, offer->price->amount)) return nullptr;
  return Give(turn, offer->content);
}

// The list of offers is a template argument, so one handler serves money and stamina boosters
// alike.
template <auto Offers>
ShopBuyCurrencyResponse BuyCurrency(Turn& turn, const ShopBuyCurrencyRequest& request) {
  const auto gained = Buy(turn, FindOffer((*turn.State().shopData).*Offers, request.price, [&](const auto& content) {
                            return content.wallet && request.wallet && *content.wallet == *request.wallet;
                          }));
  // The requested wallet can serve as the change, because it was found equal to the one in the
  // offer.
  return {.wallet = turn.State().wallet, .change = gained ? request.wallet : nullptr};
}

ShopBuyTxpResponse BuyTrainingXp(Turn& turn, const ShopBuyTxpRequest& request) {
  const auto gained =
      Buy(turn, FindOffer(turn.State().shopData->trainingXpOffers, request.price, [&](const auto& content) {
            return content.trainingXpReward && !request.trainingXp.empty() &&
                   *content.trainingXpReward == *request.trainingXp[0];
          }));
  ShopBuyTxpResponse response = {.trainingData = turn.State().trainingData->modelData, .wallet = turn.State().wallet};
  // Stays empty after a failed purchase, which tells the client that nothing was gained.
  if (gained) response.trainingXp = {gained->contents.at(0)->trainingXp};
  return response;
}

// An open shop goes on showing its countries, also when others have come to need theirs more.
ShopBuyTrainingSessionsResponse BuyTrainingSessions(Turn& turn, const ShopBuyTrainingSessionsRequest& request) {
  // These offers are worked out for the turn, unlike the others here, which are read from the
  // shop's data. The local list keeps the found offer alive until Buy is done.
  const auto offers = SessionOffers(turn);
  const auto gained = Buy(turn, FindOffer(offers, request.price, [&](const auto& content) {
                            return request.trainingSessions && !request.trainingSessions->contents.empty() &&
                                   content == *request.trainingSessions->contents[0];
                          }));
  return {.wallet = turn.State().wallet,
          .trainingData = turn.State().trainingData->modelData,
          .boughtTrainingSessions = gained};
}

// After a season's end packs of the same price hold others: what the client still shows is over then.
ShopBuyPackResponse BuyPack(Turn& turn, const ShopBuyPackRequest& request) {
  const auto gained = Buy(turn, FindOffer(turn.State().shopData->packOffers, request.price, [&](const auto& content) {
                            // Type and level identify a pack along with its price; other
                            // differences between the client's pack and the shop's don't matter.
                            return content.packReward && request.packInfo &&
                                   content.packReward->type == request.packInfo->type &&
                                   content.packReward->level == request.packInfo->level;
                          }));
  return {.squadData = turn.State().squadData,
          .trainingData = turn.State().trainingData->modelData,
          .wallet = turn.State().wallet,
          .packContent = gained ? gained->contents.at(0)->pack : nullptr};
}

}  // namespace

void AddShopRequests(Requests& requests) {
  // Both requests have the same messages and differ in the list that is searched.
  requests.On(Handlers::ShopBuyCurrency, &BuyCurrency<&ShopData::moneyOffers>);
  requests.On(Handlers::ShopBuyStaminaBoosters, &BuyCurrency<&ShopData::staminaOffers>);
  requests.On(Handlers::ShopBuyTxp, &BuyTrainingXp);
  requests.On(Handlers::ShopBuyTrainingSessions, &BuyTrainingSessions);
  requests.On(Handlers::ShopBuyPack, &BuyPack);
}

}  // namespace backend
