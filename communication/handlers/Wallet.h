/*
 * Ties the wallet messages to their numbers and lists the three that have a request and a reply.
 */
#pragma once

#include "communication/session/HandlerCode.h"
#include "communication/session/HandlerDefinition.h"
#include "wire/messages/Wallet.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::UpdateWalletRequest, Communication::UpdateWalletResponse>
    UpdateWallet(3000);
inline constexpr HandlerDefinition<Communication::AddCurrencyHandlerRequest, Communication::AddCurrencyHandlerResponse>
    AddCurrency(3087);
inline constexpr HandlerDefinition<Communication::SetCurrencyHandlerRequest, Communication::SetCurrencyHandlerResponse>
    SetCurrency(3088);

// The number comes from the MessageCode enumeration and not from a literal, and this definition
// stays out of AllOfWallet below.
inline constexpr UnicastDefinition<Communication::Wallet> WalletBroadcast(MessageCode::WALLET_BROADCAST);

// The broadcast's code is known from the start.
inline constexpr const HandlerDefinitionBase* AllOfWallet[] = {&UpdateWallet, &AddCurrency, &SetCurrency};

}  // namespace communication::Handlers
