/*
 * Ties the quest calls and the quest broadcast to their codes. QuestData is both what the
 * broadcast delivers and what two of the calls return, so one routine can take in all three.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/Quests.h"
#include "wire/messages/Squad.h"

namespace communication::Handlers {

// Replies with nothing, unlike the other progress calls below, which return the quests.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> NextQuestSequence(3107);
inline constexpr HandlerDefinition<Communication::ClaimQuestRequest, Communication::ClaimQuestResponse> ClaimQuest(
    3071);
inline constexpr HandlerDefinition<Communication::ClaimQuestMilestoneRequest,
                                   Communication::ClaimQuestMilestoneResponse>
    ClaimQuestMilestone(3072);
inline constexpr UnicastDefinition<Communication::QuestData> QuestBroadcast(88);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::QuestData> ClearUserQuestProgress(3074);
inline constexpr HandlerDefinition<Communication::FillAllQuestsProgressRequest, Communication::QuestData>
    FillProgressForAllQuests(3109);
// Returns the squad instead of the quests, so its reply belongs with the squad's data.
inline constexpr HandlerDefinition<Communication::AddFeaturedPlayerRequest, Communication::SquadData> AddFeaturedPlayer(
    3086);

// Mixes calls and the broadcast, which is possible because both kinds share a base.
inline constexpr const HandlerDefinitionBase* AllOfQuests[] = {
    &NextQuestSequence,        &ClaimQuest,       &ClaimQuestMilestone, &QuestBroadcast, &ClearUserQuestProgress,
    &FillProgressForAllQuests, &AddFeaturedPlayer};

}  // namespace communication::Handlers
