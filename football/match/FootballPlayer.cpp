#include "football/match/FootballPlayer.h"

#include "base/Checked.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballMatchContext.h"

namespace football {

SpeedCategory FootballPlayer::CurrentDesiredOutspeed() const {
  auto& command = base::Deref(AnimationController().CurrentCommand());
  return base::Deref(command.GetParametersForTime(MatchContext().CurrentTime().time)).speed;
}

bool FootballPlayer::IsPassingOrShooting() const {
  return BaseHumanoid() && (BaseHumanoid()->IsPassing() || BaseHumanoid()->IsShooting());
}

NextContactAnimationInfo FootballPlayer::GetNextContactAnimation() const {
  const auto& command = AnimationController().CurrentCommand();
  if (!command || !(command->completionTime > 0)) return {};
  if (command->isBallContactAborted || !command->IsBallContactCommand()) return {};
  return {command->reachedPosition, command->completionTime};
}

}  // namespace football
