/*
 * Makes the static methods of ReplayHistory and RoleMapper callable as commands, under a group
 * name and a command name.
 */
#include "core/commands/Commands.h"
#include "match/data/ReplayHistory.h"
#include "match/data/RoleMapper.h"

namespace match {

void RegisterDataTypes() {
  // The names in the inner braces stand for the method's parameters, so they must change along
  // with its signature.
  core::RegisterCommands("ReplayHistory",
                         {{"SaveLastReplaysToHistory", &ReplayHistory::SaveLastReplaysToHistory, {"numberToSave"}},
                          {"GetRecentReplaysJson", &ReplayHistory::GetRecentReplaysJson},
                          {"SaveReplaysToHistory", &ReplayHistory::SaveReplaysToHistory, {"replayListJson"}}});
  core::RegisterCommands("RoleMapper", {{"TestRoleToPositionMapping", &RoleMapper::TestRoleToPositionMapping}});
}

}  // namespace match
