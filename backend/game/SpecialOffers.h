#pragma once

#include <map>

#include "backend/game/Requests.h"
#include "core/json/JsonData.h"
#include "wire/messages/Rewards.h"

namespace backend {

// What is sold for money beside tokens. To add an offer, describe it in SpecialOffers.cpp; its pictures and texts are
// looked for by the names that it gives.
struct SpecialOffer {
  std::string name;       // its pieces are "name-period-number"
  int32_t id = 0;         // with the period; a hundred thousand apart
  std::string productId;  // of the store

  int64_t period = 0;  // how long it stays; then it comes anew
  int32_t pieces = 1;
  bool isOncePerSeason = false;  // until the next one begins it would be no better

  std::string viewType = "simple";
  std::vector<std::string> channels = {"shop"};
  std::string picture;
  std::string popupPicture;  // behind the cards of what it gives, if there are any
  std::string value = {};    // how many times its price it is worth; empty where that depends
  std::string texts;         // how the keys of its texts begin

  // What it promises to this user, as the client shows it, and the numbers that its texts name in braces.
  std::vector<core::JsonData> (*rewards)(const Turn& turn) = nullptr;
  std::map<std::string, int64_t> (*numbers)(const Turn& turn) = nullptr;  // null where there are none

  // Nobody pays for what he has. Null where everybody can use it.
  bool (*isOfUse)(const Turn& turn) = nullptr;
  std::shared_ptr<Communication::GainedRewardInfo> (*give)(const Turn& turn) = nullptr;
};

// The first ones show first.
const std::vector<SpecialOffer>& SpecialOffers();

}  // namespace backend
