/*
 * Ties the four contract negotiation calls to their codes, each with a request and response type
 * of its own, so that passing the wrong record to a typed call can be caught by the compiler.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/Contracts.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::GetContractNegotiationRequest,
                                   Communication::GetContractNegotiationResponse>
    GetContractNegotiation(3081);
inline constexpr HandlerDefinition<Communication::SendContractNegotiationCounterOfferRequest,
                                   Communication::SendContractNegotiationCounterOfferResponse>
    SendContractNegotiationCounterOffer(3083);
// The codes run from 3081 to 3084, but not in the order written here: accepting is 3082 and the
// counter-offer above is 3083.
inline constexpr HandlerDefinition<Communication::AcceptContractNegotiationOfferRequest,
                                   Communication::AcceptContractNegotiationOfferResponse>
    AcceptContractNegotiationOffer(3082);
inline constexpr HandlerDefinition<Communication::SkipContractNegotiationCooldownRequest,
                                   Communication::SkipContractNegotiationCooldownResponse>
    SkipContractNegotiationCooldown(3084);

// A new negotiation call needs its entry here as well.
inline constexpr const HandlerDefinitionBase* AllOfContracts[] = {
    &GetContractNegotiation, &SendContractNegotiationCounterOffer, &AcceptContractNegotiationOffer,
    &SkipContractNegotiationCooldown};

}  // namespace communication::Handlers
