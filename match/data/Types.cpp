#include "core/commands/Commands.h"
#include "match/data/ReplayHistory.h"

namespace match {

void RegisterDataTypes() {
  core::RegisterCommands("ReplayHistory",
                         {{"SaveLastReplaysToHistory", &ReplayHistory::SaveLastReplaysToHistory, {"numberToSave"}},
                          {"GetRecentReplaysJson", &ReplayHistory::GetRecentReplaysJson},
                          {"SaveReplaysToHistory", &ReplayHistory::SaveReplaysToHistory, {"replayListJson"}}});
}

}  // namespace match
