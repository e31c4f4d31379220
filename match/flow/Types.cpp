#include "core/commands/Commands.h"
#include "match/flow/MatchModel.h"

namespace match {

void RegisterFlowTypes() {
  core::RegisterCommands("MatchModel", {{"SendDebugGoalAction", &MatchModel::SendDebugGoalAction, {"tag", "count"}}});
}

}  // namespace match
