/*
 * Gives the idle action its one animation command, set on entry and not renewed afterwards.
 */
#include "football/decisions/DoNothingAction.h"

#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

namespace football {

void DoNothingAction::OnEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  // Body and look both take his present orientation, so he isn't told to turn.
  const float ahead = Player().Orientation();
  context.SetAnimationCommandManual(base::Deref(MatchContext().footballerCommandGenerator)
                                        .BuildMovementCommand({.orientation = ahead, .lookAtDirection = ahead}));
}

}  // namespace football
