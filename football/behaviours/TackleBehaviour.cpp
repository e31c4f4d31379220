#include "football/behaviours/TackleBehaviour.h"

#include "football/ai/AIDifficulty.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/ball/BallController.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/decisions/TackleSolverAPI.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

bool IsBallInReach(const Player& player, bool isSlidingTackle) {
  const FootballMatchContext& match = player.MatchContext();
  const ProxyAiSettings& settings = *match.proxyAiSettings;
  const float ahead = settings.tackleExtrapolationTime;
  const float reach = (isSlidingTackle ? settings.slidingTackleMaxDistance : settings.standingTackleMaxDistance) +
                      ahead * player.FootballPlayer().Stats().runSpeed;
  return Distance(player.Position(), match.ballController->GetPredictedBallPosition(ahead)) <= reach;
}

}  // namespace

void TackleBehaviour::HandleTackle(PlayerCommandQueue& queue) {
  const AIDifficulty& difficulty = Team().AiDifficulty();
  const float sinceLostPossession = MatchContext().CurrentTime().time - Team().LastPossessionTime();
  const TacklingTableRow row =
      difficulty.GetTacklingTable(difficulty.tacklingStyle).GetTacklingData(sinceLostPossession);
  RandomGenerator& random = MatchContext().randomGenerator;
  const bool isSliding = RiggingContext().ForceSlidingTackle() || random.Range(0, 1) < row.chanceToSlide;
  const TackleOutcome outcome = DetermineTackleOutcome(random.Range(0, 1) < row.chanceToForceSuccess);
  // Defenders reach further than attackers.
  const float sliding =
      (isSliding ? row.slidingTackleSlide : row.standingTackleSlide) * player.GetDynamicRoleMindsetInverted();
  HandleTackle(queue, isSliding, sliding, outcome);
}

void TackleBehaviour::HandleTackle(PlayerCommandQueue& queue, bool isSlidingTackle, float slidingThreshold,
                                   TackleOutcome desiredOutcome) {
  football::TackleSolverAPI& solver = base::Deref(player.Humanoid().TackleSolverAPI());
  const bool hasToFail = RiggingContext().ShouldPlayerAttemptFailedTackle(player);
  const RigTackle rigged = RiggingContext().RigTackle();
  if (!solver.EnteringTackleAllowed() || rigged == RigTackle::AttemptNot ||
      (rigged == RigTackle::TackleFail && !hasToFail))
    return;

  football::FootballPlayer* victim = MatchContext().PlayerWithBall();
  if (!victim || victim->Id().TeamId() == player.GetTeamID()) return;
  if (!IsBallInReach(player, isSlidingTackle)) return;

  auto option = solver.SolveTackle(victim, isSlidingTackle, desiredOutcome, slidingThreshold);
  if (!option && hasToFail) option = solver.SolveTackle(victim, !isSlidingTackle, desiredOutcome, slidingThreshold);
  queue.Add(option);
}

// Unless the game wants something else, he goes only into tackles that win the ball.
TackleOutcome TackleBehaviour::DetermineTackleOutcome(bool forceSuccess) const {
  const RigTackle rigged = RiggingContext().RigTackle();
  if (forceSuccess || rigged == RigTackle::TackleSuccess) return TackleOutcome::ForceSuccess;
  if (rigged == RigTackle::TackleFail || RiggingContext().ShouldPlayerAttemptFailedTackle(player))
    return TackleOutcome::FailOnly;
  return TackleOutcome::SuccessOnly;
}

}  // namespace football
