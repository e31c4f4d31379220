/*
 * Ties the training messages to their numbers: a HandlerDefinition names a request type with its
 * reply type, a UnicastDefinition names one message type alone, and a table gathers the addresses
 * of them all as base pointers.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrainingRequests.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FillIdleTraining(3103);
inline constexpr HandlerDefinition<Communication::TrainPlayerRequest, Communication::TrainPlayerResponse> TrainPlayer(
    3004);
inline constexpr HandlerDefinition<Communication::SimpleRequest, Communication::ShowIdleTrainingProgressResponse>
    ShowIdleTrainingProgress(3056);
inline constexpr HandlerDefinition<Communication::IncreaseMaxOvrRequest, Communication::IncreaseMaxOvrResponse>
    IncreaseMaxOvr(3079);
// The reply is a bare TrainingData, not a response type made for this call.
inline constexpr HandlerDefinition<Communication::AddSpecificTxpRequest, Communication::TrainingData> AddSpecificTxp(
    3105);
inline constexpr UnicastDefinition<Communication::IdleTrainingInformation> IdleTraininUpdatedBroadcast(90);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::TrainingModelData> GetTxpCards(3080);

// The table is written by hand, so a definition added above is not in it until its address is
// added here too.
inline constexpr const HandlerDefinitionBase* AllOfTraining[] = {
    &FillIdleTraining, &TrainPlayer,    &ShowIdleTrainingProgress,
    &IncreaseMaxOvr,   &AddSpecificTxp, &IdleTraininUpdatedBroadcast,
    &GetTxpCards};

}  // namespace communication::Handlers
