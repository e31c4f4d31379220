/*
 * Decides whether the player goes for a ball that is on its way or lying free, and adds the
 * command to trap it. The active kick is asked first and may say yes, no or nothing; only when it
 * says nothing do the rules for a loose ball decide. The dribble movement that goes into the
 * command is worked out last.
 */
#include "football/behaviours/InterceptBehaviour.h"

#include "football/ai/AISystem.h"
#include "football/ai/Line.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

constexpr float LooseBallReach = 10;        // metres
constexpr float AttackerHesitation = 0.2f;  // of the time that he needs

}  // namespace

void InterceptBehaviour::HandleIntercept(PlayerCommandQueue& queue) {
  const auto [isThere, kick] = TryGetInterceptionTarget();
  if (!isThere) return;
  // Asked for only now, as it clears and refills the player's force spots.
  const InputVelocity input = player.DribbleMovementBehaviour().GetBestDribbleMovement();
  const bool isLoose = !AISystem().PlayerWithBall() && !MatchContext().passContext->IsPassInProgress();
  queue.Add(CreateTrapCommand(input, kick, isLoose));
}

std::pair<bool, std::shared_ptr<IKickData>> InterceptBehaviour::TryGetInterceptionTarget() {
  const auto kick = MatchContext().passContext->ActiveBallKick();
  // This tests whether there is an answer, not what it is: a no ends the matter too, and the loose
  // ball isn't looked at.
  if (const std::optional<bool> answer = ShouldTrap(kick.get())) return {*answer, kick};
  return {ShouldTakeLooseBall(), nullptr};
}

bool InterceptBehaviour::ShouldTakeLooseBall() const {
  if (AISystem().PlayerWithBall()) return false;
  // The match's designated player goes from any distance, the team's only within reach.
  if (player.IsMatchDesignatedPlayer()) return true;
  const Vector3 ball = MatchContext().ballController->GetPredictedBallPosition(0.2f);
  return Distance(ball, player.Position()) <= LooseBallReach && player.IsTeamDesignatedPlayer();
}

std::optional<bool> InterceptBehaviour::ShouldTrap(const IKickData* kick) const {
  if (!kick || !kick->IsValid()) return std::nullopt;
  if (const auto* pass = dynamic_cast<const PassData*>(kick)) return ShouldTrapPass(*pass);
  if (const auto* shot = dynamic_cast<const ShootData*>(kick)) return ShouldTrapShoot(*shot);
  return std::nullopt;
}

std::optional<bool> InterceptBehaviour::ShouldTrapPass(const PassData& pass) const {
  const float now = MatchContext().CurrentTime().time;
  // The receiver goes even before the ball is kicked; for everyone else in his team the answer
  // below is no.
  if (pass.receiver->Id() == player.Id()) return true;
  if (pass.receiver->Id().TeamId() == player.GetTeamID() || pass.KickTime() > now) return false;

  const ai::Line way = {pass.passOption->BallKickPosition(), pass.passOption->BallRecievePosition()};
  const float speed = FootballPlayer().Stats().sprintSpeed;
  float where = 0;
  // The ball is taken at its mean speed over the pass: 20 m in 1.25 s is 16 m/s.
  const float distance =
      way.GetDistanceToPointImproved(player.Position(), where, way.GetLength() / pass.PassDuration(), speed);
  float duration = distance / speed;
  // With a mindset of 1 he reckons with 1.2 s where he needs 1, and so leaves close calls alone.
  // The rigging context can switch this off.
  if (!RiggingContext().NextPassMustBeIntercepted())
    duration *= 1 + AttackerHesitation * base::Clamp01(player.GetDynamicRoleMindset());
  const NextContactAnimationInfo contact = pass.receiver->GetNextContactAnimation();
  if (!contact.IsValid()) return std::nullopt;
  // He must be there before the receiver's contact: at 10 s on the clock, 1.2 s is enough for a
  // contact at 11.5 s but not for one at 11.2 s.
  return now + duration < contact.time;
}

std::optional<bool> InterceptBehaviour::ShouldTrapShoot(const ShootData& shot) const {
  if (shot.TeamId() == player.GetTeamID()) return false;
  // Stands before the check of the kick time, so that the goalkeeper reacts to a shot not yet
  // struck. The others wait for the kick and then treat it as a loose ball.
  if (player.IsGoalkeeper()) return true;
  if (shot.KickTime() > MatchContext().CurrentTime().time) return false;
  return std::nullopt;
}

}  // namespace football
