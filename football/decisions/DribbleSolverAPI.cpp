#include "football/decisions/DribbleSolverAPI.h"

#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

namespace football {

std::shared_ptr<DribbleOption> DribbleSolverAPI::SolveDribble(const AnimationTime&, Vector3, SpeedCategory, float,
                                                              std::optional<Vector3>, TrickType, bool) {
  lastAttemptTime = humanoid.MatchContext().CurrentTime().time;
  lastSolveResult = DribbleSolveResult::FailedToSolve;
  return nullptr;
}

float DribbleSolverAPI::GetDribbleTime() const {
  const DravelFootballerAnimationController& body = humanoid.FootballPlayer().AnimationController();
  const FootballerAnimationMetadata& clip = body.StateMachineContext().CurrentNode()->Metadata();
  return DravelPlayerConsts::GetDribbleTime(
      clip.inSpeed, humanoid.FootballPlayer().Orientation(), clip.outSpeed,
      base::Deref(base::Deref(body.CurrentCommand()).LastEntry()).parameters.orientation);
}

DribbleKickResult DribbleSolverAPI::GetDribbleKickDescriptor(const AnimationTime&, float) { return {}; }

}  // namespace football
