/*
 * Ties the shop's purchases, offers and season messages to their codes. Purchases are calls with a
 * request and a response, while offers, bought rewards and season information arrive as single
 * messages.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/Payments.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Shop.h"

namespace communication::Handlers {

inline constexpr UnicastDefinition<Communication::PaymentOffer> PaymentOfferBroadcast(76);
inline constexpr UnicastDefinition<Communication::PaymentRewards> PaymenOfferBoughtBroadcast(77);
inline constexpr HandlerDefinition<Communication::ShopBuyPackRequest, Communication::ShopBuyPackResponse> ShopBuyPack(
    3006);
inline constexpr HandlerDefinition<Communication::ShopBuyTxpRequest, Communication::ShopBuyTxpResponse> ShopBuyTxp(
    3007);
inline constexpr HandlerDefinition<Communication::ShopBuyCurrencyRequest, Communication::ShopBuyCurrencyResponse>
    ShopBuyCurrency(3005);
// Has the same record types as ShopBuyCurrency, so the compiler can't tell the two apart: only
// 3059 instead of 3005 makes it a purchase of boosters.
inline constexpr HandlerDefinition<Communication::ShopBuyCurrencyRequest, Communication::ShopBuyCurrencyResponse>
    ShopBuyStaminaBoosters(3059);
inline constexpr HandlerDefinition<Communication::ShopBuyTrainingSessionsRequest,
                                   Communication::ShopBuyTrainingSessionsResponse>
    ShopBuyTrainingSessions(3078);
inline constexpr HandlerDefinition<Communication::BuySeasonDealStepRequest, Communication::BuySeasonDealStepResponse>
    BuySeasonDealStep(3085);
inline constexpr UnicastDefinition<Communication::SeasonInformation> SeasonInfoBroadcast(86);

// Holds addresses, not copies, so each entry is the very object that callers name.
inline constexpr const HandlerDefinitionBase* AllOfShop[] = {
    &PaymentOfferBroadcast,  &PaymenOfferBoughtBroadcast, &ShopBuyPack,       &ShopBuyTxp,         &ShopBuyCurrency,
    &ShopBuyStaminaBoosters, &ShopBuyTrainingSessions,    &BuySeasonDealStep, &SeasonInfoBroadcast};

}  // namespace communication::Handlers
