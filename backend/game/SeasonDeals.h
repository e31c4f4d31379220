#pragma once

#include "wire/messages/Login.h"

namespace backend {

// Today's deals of the season, with what the user has bought of them. They promise no star whom he has.
void OfferSeasonDeals(Communication::CleanLoginResponse& state);

// For accounts of earlier versions, whose last purchases could leave out a star: whom the user never had, he can win.
void ReopenSeasonDeals(Communication::CleanLoginResponse& state);

}  // namespace backend
