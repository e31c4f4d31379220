#include "football/behaviours/SupportPlayerBaseMovementBehavior.h"

#include "football/ai/PlayerPredicate.h"
#include "football/ai/SupportPlayer.h"

namespace football {
namespace {

SpeedCategory GetSpeedCategory(float distance) {
  if (distance > 10) return SpeedCategory::Sprint;
  if (distance > 5) return SpeedCategory::Run;
  return distance > 2 ? SpeedCategory::Jog : SpeedCategory::Stop;
}

}  // namespace

SupportPlayerBaseMovementBehavior::SupportPlayerBaseMovementBehavior(Player& player,
                                                                     PlayerCommandResolverState& resolverState,
                                                                     FEStateCollector& collector)
    : CustomBaseMovementBehavior(player, resolverState),
      canActivate(
          Predicates::AllTrue({Predicates::SupportPlayerDesireGreaterThan(0), Predicates::TeamHasBallPossession()})),
      invariant(Predicates::AllTrue(
          {Predicates::Not(Predicates::SightLost(1, &collector)), Predicates::AngleSmallerThan(160)})) {}

SupportPlayerBaseMovementBehavior::~SupportPlayerBaseMovementBehavior() = default;

bool SupportPlayerBaseMovementBehavior::CanStart() { return canActivate->Evaluate(player); }
bool SupportPlayerBaseMovementBehavior::ShouldStop() { return !invariant->Evaluate(player); }

bool SupportPlayerBaseMovementBehavior::TryMovement(const InputVelocity&, PlayerCommand& command, bool) {
  if (player.IsGoalkeeper() || !IsInProgress()) return false;
  const Vector3 target = player.SupportPlayerCalculator().FindBestPosition();
  command = NewMovement();
  command.desiredDirection = RunAroundOthers(target);
  command.desiredSpeedCategory = GetSpeedCategory(Distance(player.Position(), target));
  command.desiredLookAt = TeamBallRetainer().Position();
  return true;
}

}  // namespace football
