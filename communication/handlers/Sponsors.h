/*
 * Ties the sponsorship calls and the deal update to their codes and record types.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/Sponsors.h"

namespace communication::Handlers {

// Uses SimpleRequest and SimpleResponse where many other calls use EmptyMessage. They are
// different types, so code written for one doesn't fit the other.
inline constexpr HandlerDefinition<Communication::SimpleRequest, Communication::SimpleResponse> FinishDayForSponsorship(
    3048);
inline constexpr HandlerDefinition<Communication::ClaimSponsorRewardRequest, Communication::ClaimSponsorRewardResponse>
    ClaimSponsorship(3044);
inline constexpr HandlerDefinition<Communication::SignSponsorRequest, Communication::SignSponsorResponse>
    SignSponsorship(3045);
inline constexpr UnicastDefinition<Communication::ActiveSponsorDeal> SponsorshipUpdatedBroadcast(89);

// The update is listed beside the calls, so code walking the table meets both kinds.
inline constexpr const HandlerDefinitionBase* AllOfSponsors[] = {&FinishDayForSponsorship, &ClaimSponsorship,
                                                                 &SignSponsorship, &SponsorshipUpdatedBroadcast};

}  // namespace communication::Handlers
