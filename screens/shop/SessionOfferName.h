#pragma once

#include <string>

#include "model/shop/ShopModel.h"

namespace screens {

// Which texts and which picture belong to an offer of training sessions: one for all countries.
int32_t SessionOfferKind(const model::ShopOfferWrapper& offer);

// What an offer of training sessions is called in the user's language. Those for a country say for which one.
std::string SessionOfferName(const model::ShopOfferWrapper& offer);

}  // namespace screens
