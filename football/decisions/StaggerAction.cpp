/*
 * Decides how long a stumble holds the player against other commands.
 */
#include "football/decisions/StaggerAction.h"

#include "football/match/FootballMatchContext.h"

namespace football {

bool StaggerAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  const auto& stagger = context.stagger.staggerCommand;
  if (!stagger || stagger->entries.size() != 2) return true;
  if (stagger->entries[0].parameters.specialActionType == PlayerSpecialActionType::None) return true;
  // Only a two-part stagger that opens with a special action gets here; at exactly canLeaveTime it
  // still holds.
  return MatchContext().CurrentTime().time > context.stagger.canLeaveTime;
}

}  // namespace football
