/*
 * Queues a trap for the player when the active pass is meant for him.
 */
#include "football/behaviours/PassReceiveBehaviour.h"

#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {

void PassReceiveBehaviour::HandleTrap(PlayerCommandQueue& queue) {
  const float now = MatchContext().CurrentTime().time;
  if (now < resolverState.nextTrapResolveTime) return;
  const auto pass = MatchContext().passContext->ActivePass();
  if (!pass || pass->receiver->Id() != player.Id()) return;
  // The dribble is chosen for the time left until the ball arrives and the place where he meets
  // it, not for where he stands now.
  const InputVelocity movement = player.DribbleMovementBehaviour().GetBestDribbleMovement(
      pass->ReceiveTime() - now, pass->ReceiverResult()->ReachedPosition());
  queue.Add(CreateTrapCommand(movement, pass, false));
}

}  // namespace football
