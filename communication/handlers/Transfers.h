/*
 * Ties the messages of the transfer market to their numbers: listing, bidding, buying, selling,
 * claiming, the tutorial's calls and two one-message definitions. The definitions are inline
 * constants, so every source file that includes them sees the same objects, and the table at the
 * end can hold their addresses as base pointers.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/Transfers.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::GetTransfersRequest, Communication::GetTransfersResponse>
    GetTransfers(3046);
inline constexpr HandlerDefinition<Communication::AuctionBidRequest, Communication::AuctionBidResponse> AuctionBid(
    3047);
// The constant has the name of its message type, so the type must be written with Communication::
// in this namespace.
inline constexpr UnicastDefinition<Communication::AuctionStateBroadcast> AuctionStateBroadcast(83);
// The reply is the same type that the AuctionStateBroadcast definition carries, so code that reads
// an auction's state from one can read it from the other.
inline constexpr HandlerDefinition<Communication::AuctionChangeSubscriptionRequest,
                                   Communication::AuctionStateBroadcast>
    AuctionChangeSubscription(3049);
inline constexpr HandlerDefinition<Communication::BuyScoutPlayerRequest, Communication::BuyScoutPlayerResponse>
    BuyScoutPlayer(3050);
inline constexpr HandlerDefinition<Communication::SellPlayerRequest, Communication::SellPlayerResponse>
    PutPlayerOnAuction(3053);
inline constexpr HandlerDefinition<Communication::SellImmediatelyRequest, Communication::SellImmediatelyResponse>
    SellPlayerImmediately(3051);
inline constexpr HandlerDefinition<Communication::ClaimSoldPlayerRequest, Communication::ClaimSoldPlayerResponse>
    ClaimSoldPlayer(3055);
inline constexpr UnicastDefinition<Communication::PlayerSaleFinished> PlayerSaleFinished(85);
// It has the same request and reply types as GetTransfers; only the number, 3066 and not 3046,
// tells the two apart.
inline constexpr HandlerDefinition<Communication::GetTransfersRequest, Communication::GetTransfersResponse>
    GetTransfersInTransferCenterTutorial(3066);
inline constexpr HandlerDefinition<Communication::FinishTransferCenterTutorialRequest, Communication::SimpleResponse>
    FinishTransferCenterTutorial(3067);
// The request is empty, and the reply has the type that GetTransfers gives.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::GetTransfersResponse> ResetTransfersList(
    3104);

// A base pointer hides the message types, which is what lets definitions with different types
// share one array.
inline constexpr const HandlerDefinitionBase* AllOfTransfers[] = {&GetTransfers,
                                                                  &AuctionBid,
                                                                  &AuctionStateBroadcast,
                                                                  &AuctionChangeSubscription,
                                                                  &BuyScoutPlayer,
                                                                  &PutPlayerOnAuction,
                                                                  &SellPlayerImmediately,
                                                                  &ClaimSoldPlayer,
                                                                  &PlayerSaleFinished,
                                                                  &GetTransfersInTransferCenterTutorial,
                                                                  &FinishTransferCenterTutorial,
                                                                  &ResetTransfersList};

}  // namespace communication::Handlers
