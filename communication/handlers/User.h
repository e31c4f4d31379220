/*
 * Ties messages about the user's account, settings, tracking and tutorial steps to their numbers,
 * each request with its reply type, and adds one definition that carries user state without a
 * request. A table of base pointers gathers them all.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/Login.h"
#include "wire/messages/Tutorials.h"
#include "wire/messages/Users.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::SimpleRequest, Communication::SimpleResponse> SuicideRequest(902);
// The reply is an EmptyMessage, so it has no result to read, unlike the SimpleResponse of its
// neighbours.
inline constexpr HandlerDefinition<Communication::TrackingThroughServerRequest, Communication::EmptyMessage>
    TrackThroughServer(3108);
inline constexpr HandlerDefinition<Communication::ChangeUsernameRequest, Communication::ChangeUsernameResponse>
    ChangeUsername(39);
inline constexpr HandlerDefinition<Communication::ChangeLanguageRequest, Communication::SimpleResponse> ChangeLanguage(
    40);
inline constexpr HandlerDefinition<Communication::UpdateUserDataRequest, Communication::UpdateUserDataResponse>
    UpdateUserData(3013);
inline constexpr HandlerDefinition<Communication::FinishTutorialStepRequest, Communication::SimpleResponse>
    FinishTutorialStep(33);

// What has changed of the user's state and has no push of its own. What is missing stays as it was.
inline constexpr UnicastDefinition<Communication::CleanLoginResponse> StateBroadcast(92);

// The table points at the constants themselves, which are inline and so have one address
// throughout the program.
inline constexpr const HandlerDefinitionBase* AllOfUser[] = {&SuicideRequest, &TrackThroughServer, &ChangeUsername,
                                                             &ChangeLanguage, &UpdateUserData,     &FinishTutorialStep,
                                                             &StateBroadcast};

}  // namespace communication::Handlers
