/*
 * Ties the codes for opening and unlocking packs to their record types, and lists them in one
 * table.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/Packs.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::OpenPackRequest, Communication::OpenPackResponse> OpenPack(3008);
// Both unlock calls send nothing and return the same type, so only the code tells the free pack
// from the goals pack.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::PackModelData> UnlockFreePack(3075);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::PackModelData> UnlockGoalsPack(3076);

inline constexpr const HandlerDefinitionBase* AllOfPacks[] = {&OpenPack, &UnlockFreePack, &UnlockGoalsPack};

}  // namespace communication::Handlers
