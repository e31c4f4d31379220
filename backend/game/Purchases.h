#pragma once

#include "backend/game/Requests.h"
#include "communication/settings/TokenOffer.h"

// What users buy with real money.
namespace backend {

// A payment that the store has confirmed.
struct PaidPurchase {
  std::string transactionId;
  int64_t loginId = 0;
  communication::TokenOffer product;
  std::string itemService = {};  // "dv2" for special offers
  std::string itemId = {};       // then the piece of the offer
};

// See GameWorld::Credit.
bool Credit(const Turn& turn, const PaidPurchase& purchase);

// Sends the special offers when they have changed since the user was told. Their pictures lie below that address.
void TellOffers(const Turn& turn, const std::string& contentAddress);

}  // namespace backend
