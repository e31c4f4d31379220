#pragma once

#include <map>
#include <string>

#include "base/Describe.h"
#include "base/Text.h"

namespace communication {

// A product of the store that is paid for with real money.
struct TokenOffer {
  std::string productId;
  std::map<std::string, int32_t> items;  // "Premium" is the amount of hard currency, "GameItem" the id of an item
  int32_t index = 0;                     // from 1 for those that the shop shows
  std::string price;                     // as the store writes it, with its currency

  bool HasPrice() const { return !base::Trim(price).empty(); }
};

inline void Describe(base::Description<TokenOffer>& type) {
  type.Name("TokenOffer").Field<&TokenOffer::productId>("ProductId").Field<&TokenOffer::items>("Items");
  type.Field<&TokenOffer::index>("Index").Field<&TokenOffer::price>("Price");
}

}  // namespace communication
