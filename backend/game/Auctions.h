#pragma once

#include "backend/game/Requests.h"
#include "wire/messages/Transfers.h"

// The auctions that a user sees. Each user has a market of his own, in which other clubs bid against him.
namespace backend {

std::shared_ptr<Communication::AuctionPlayer> FindAuction(const Turn& turn, int64_t auctionId);

// Whether the highest bid is the user's.
bool IsLeading(const Turn& turn, const Communication::AuctionState& auction);

// The money of the highest bid is reserved until somebody offers more or the auction ends.
void AddBid(const Turn& turn, Communication::AuctionState& auction, std::shared_ptr<Communication::AuctionUser> bidder,
            std::shared_ptr<Communication::AuctionOffer> offer);

// What has happened since the last time: other clubs bid, and auctions end.
void AdvanceAuctions(const Turn& turn);

// Takes what has ended off the list and fills it up.
void RenewTransferList(const Turn& turn);

// Has the list begin with a player who is better than all whom the user has for his position, for little money.
void OfferFirstBargain(const Turn& turn);

// The player joins the user's squad, and is worth less to others than he has cost.
void TakeOver(const Turn& turn, const Communication::TransferPlayerInfo& bought, int64_t price);

}  // namespace backend
