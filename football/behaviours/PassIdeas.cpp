/*
 * Decides whether the player may look for a pass now, turns suitable teammates into candidate
 * ideas and queues what the evaluation of them returns. HandlePass goes through the whole team,
 * while HandleKickOff and ResolveDirectPassTo serve a single mate. Each route has to get past
 * ShouldTryPass, then clears passContext, fills it through AddPassingIdeasForMate and calls
 * EvaluatePassingIdeas, in that order. Ideas refused early are kept as discarded, with the reason,
 * beside the accepted ones. The time in resolverState.nextSolveTime carries over between rounds
 * and holds back the next one.
 */
#include <limits>

#include "football/ai/AISystem.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"
#include "football/decisions/PassSolverAPI.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/diagnostics/StatsTrackingEventHub.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"
#include "football/match/PitchDeploymentData.h"

// When a player thinks of passing, and of which passes.
namespace football {
namespace {

constexpr float GroundPassHeight = 0.11f;
constexpr float KickOffTime = 0.5f;  // seconds of the match in which it has to be taken
constexpr float SlowestReceive = 1.8f;

}  // namespace

PassBehaviour::PassBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector& collector)
    : BasePlayerBehaviour(player, resolverState),
      passContext(player, collector),
      tacticalSituationAnalyzer(std::make_unique<football::TacticalPlayerSituationAnalyzer>(player.Team())) {}

PassBehaviour::~PassBehaviour() = default;

PassSolverAPI& PassBehaviour::PassSolver() const { return base::Deref(player.Humanoid().PassSolverAPI()); }

bool PassBehaviour::ShouldTryPass() const {
  const float now = MatchContext().CurrentTime().time;
  if (now < resolverState.nextSolveTime || !PassSolver().EnteringPassAllowed()) return false;
  const auto& body = static_cast<const football::FootballPlayer&>(FootballPlayer());
  const FootballerAnimationNode* clip = body.AnimationController().StateMachineContext().CurrentNode();
  if (std::abs(clip->Metadata().outOrientation) >= 90) return false;  // he is turning round
  if (player.HasBall()) return true;
  // From here on he does not have the ball himself, so a player with the ball is somebody else and
  // there is nothing to pass.
  if (MatchContext().PlayerWithBall()) return false;
  const NextContactAnimationInfo contact = body.GetNextContactAnimation();
  // A loose ball that he is about to touch counts as his, which leaves time to solve a pass played
  // with that touch.
  if (contact.IsValid() && contact.time < now + ProxyAiSettings().minTimeUntilBallContactForSolve) return true;
  return player.IsTeamDesignatedPlayer() && MatchContext().passContext->NoActiveKick();
}

void PassBehaviour::HandlePass(PlayerCommandQueue& queue) {
  if (!ShouldTryPass()) return;
  // Set before the outcome is known, so a round that finds no pass also waits. With an interval of
  // 0.2, a round at 10.0 blocks the next until 10.2.
  resolverState.nextSolveTime = MatchContext().CurrentTime().time + ProxyAiSettings().passSolveInterval;
  passContext.Clear();
  if (RiggingContext().CheckBaseline()) SetBaseline();
  for (Player* mate : Team().AllPlayers()) AddPassingIdeasForMate(*mate, RiggingContext().ShouldThroughPass());
  queue.Add(EvaluatePassingIdeas({.minRating = 0, .offside = true, .interception = true, .isForAssistant = false}));
  // Comes after the evaluation, so the ideas above did not use this value. ResolveDirectPassTo
  // updates before it solves instead.
  passContext.UpdateDesiredMovementAfterPass();  // for the next time
  if (auto* statistics = MatchContext().statsTrackingEventHub)
    statistics->ReportPassContextCreated(static_cast<football::FootballPlayer&>(FootballPlayer()), passContext);
}

void PassBehaviour::HandleKickOff(PlayerCommandQueue& queue) {
  if (MatchContext().CurrentTime().time > KickOffTime || !MatchContext().pitchDeploymentData->startsWithKickOff ||
      !player.HasBall())
    return;
  // AddThroughPassIdeas subtracts the side vector to go forward, so this point, 9.2 from the
  // origin, lies on the team's own side.
  Player* mate = Team().GetClosestPlayer(Team().GetSideVector() * 9.2f, &player);
  if (!mate) return;
  // This goes through ShouldTryPass again, so a kick-off also waits for nextSolveTime. Through
  // passes and the baseline are off, the interception check is on.
  const auto option = ResolveDirectPassTo(*mate, false, true, false, false);
  if (!option) return;
  // ShouldTryPass turns the mate down until this time.
  mate->ResolverState().nextSolveTime = option->RecieveTime();  // he has the ball first
  queue.Add(option);
}

// Null can mean that he may not pass now as well as that no pass was found. It does not move
// nextSolveTime, so a call does not delay the next one.
std::shared_ptr<PassOption> PassBehaviour::ResolveDirectPassTo(Player& mate, bool includeThroughPasses,
                                                               bool checkForInterception, bool shouldSetBaseline,
                                                               bool checkForAssistant,
                                                               std::optional<PassType> passType) {
  if (!ShouldTryPass()) return nullptr;
  passContext.Clear();
  passContext.UpdateDesiredMovementAfterPass();
  return ResolvePassTo(mate, includeThroughPasses, checkForInterception, shouldSetBaseline, checkForAssistant,
                       passType);
}

// Does the same with a movement and speed chosen by the caller, where the other overload lets
// passContext work them out.
std::shared_ptr<PassOption> PassBehaviour::ResolveDirectPassTo(Player& mate, Vector3 desiredMovementAfterPass,
                                                               SpeedCategory desiredSpeedAfterPass,
                                                               bool includeThroughPasses, bool checkForInterception,
                                                               bool shouldSetBaseline, bool checkForAssistant,
                                                               std::optional<PassType> passType) {
  if (!ShouldTryPass()) return nullptr;
  passContext.Clear();
  passContext.SetDesiredMovementAfterPass(desiredMovementAfterPass, desiredSpeedAfterPass);
  return ResolvePassTo(mate, includeThroughPasses, checkForInterception, shouldSetBaseline, checkForAssistant,
                       passType);
}

// Expects passContext to be cleared and its desired movement set, as both callers do. The baseline
// has to be in place before the evaluation.
std::shared_ptr<PassOption> PassBehaviour::ResolvePassTo(Player& mate, bool includeThroughPasses,
                                                         bool checkForInterception, bool shouldSetBaseline,
                                                         bool checkForAssistant, std::optional<PassType> passType) {
  if (shouldSetBaseline) SetBaseline();
  AddPassingIdeasForMate(mate, includeThroughPasses);
  // All types were added above, so this narrows them afterwards. Asking for a type played in a
  // direction needs includeThroughPasses too, or there is no such idea to find.
  if (passType) passContext.passIdeaQueue.FilterPassingOptions(*passType);
  // The caller has already chosen the mate, so a poor rating must not rule him out: -3 fails a
  // minimum of 0 but passes lowest(). The limit min() would not do, as it is the smallest positive
  // float.
  return EvaluatePassingIdeas({.minRating = std::numeric_limits<float>::lowest(),
                               .offside = false,
                               .interception = checkForInterception,
                               .isForAssistant = checkForAssistant});
}

// No pass is worth while that leaves the team worse off than he is himself.
void PassBehaviour::SetBaseline() {
  passContext.SetBaselineTacticalThreshold(
      tacticalSituationAnalyzer->Evaluate(player, player.Position(), !player.HasBall()));
}

// --- Ideas -----------------------------------------------------------------------------------------------------------

void PassBehaviour::AddPassingIdeasForMate(Player& mate, bool includeThroughPasses) {
  // HandlePass hands over the whole team, the passer included, so the unfit ones are sorted out
  // here.
  if (!mate.IsActive() || &mate == &player || mate.IsGoalkeeper()) return;
  if (includeThroughPasses) AddThroughPassIdeas(mate, PassType::PassInDirection);
  // When through passes are forced but includeThroughPasses is false, the mate gets no ideas at
  // all.
  if (!RiggingContext().ForceThroughPass()) {
    AddDirectPassIdeas(mate, PassType::ShortPass);
    AddDirectPassIdeas(mate, PassType::HighPass);
  }
  if (includeThroughPasses) AddThroughPassIdeas(mate, PassType::HighPassInDirection);
}

void PassBehaviour::AddDirectPassIdeas(Player& mate, PassType passType) {
  // Leads the mate along his present movement: at 4 m/s and an offset of 0.5 the ball goes 2 m
  // ahead of him.
  Vector3 target = mate.Position() + mate.GetMovement() * ProxyAiSettings().directPassReceiverMovementOffset;
  // Has to come before the height, which depends on it. IsCross itself does not look at y.
  const bool isCross = IsCross(player, target);
  target.y = GetReceiveHeight(passType, isCross);
  const SkipPassReason skip = ShouldSkipTheEvaluation(player.Position(), target, mate.Position(), IsHighPass(passType),
                                                      mate.Id(), FootballPlayer().Direction(), true);
  AddIdea({.targetPlayer = mate.Id(), .targetPosition = target, .passType = passType, .isCross = isCross}, target,
          skip);
}

// Tries each offset with each angle, so 3 offsets and 5 angles give up to 15 ideas for one pass
// type.
void PassBehaviour::AddThroughPassIdeas(Player& mate, PassType passType) {
  const football::ProxyAiSettings& settings = ProxyAiSettings();
  const Vector3 pivot = mate.Position() + mate.GetMovement() * settings.throughPassReceiverMovementOffset;
  const float now = MatchContext().CurrentTime().time;
  for (const float offset : settings.throughPassOffsets) {
    const Vector3 ahead = pivot - Team().GetSideVector() * offset;
    for (const float angle : settings.throughPassAngleOffsets) {
      // Turns the point about the vertical axis through the pivot, so the distance from the pivot
      // stays equal to the offset.
      Vector3 target = GFUtil::RotatePointAroundPivot(ahead, pivot, {0, angle, 0});
      const SkipPassReason skip = ShouldSkipTheEvaluation(player.Position(), target, pivot, IsHighPass(passType),
                                                          mate.Id(), FootballPlayer().Direction(), true);
      // Has to match the rule in AddIdea, or the arrival would be worked out for another kick than
      // the one stored in the idea.
      const bool isTwoTouch = skip == SkipPassReason::AngleTooBig && !IsHighPass(passType);
      const auto kick = PassSolver().EstimateKickPoint(isTwoTouch);
      const float arrival = kick.time + PassSolver().EstimatePassDuration(kick.position, target, passType);
      const bool isCross = IsCross(player, target);
      // For high passes this draws a random number even if the idea is dropped below, so moving it
      // past that check changes later draws.
      target.y = GetReceiveHeight(passType, isCross);

      // Measured to the point straight ahead, not to the turned target. Covering 12 m in 2 s needs
      // 6 m/s, which a mate with a sprint speed of 8 can do; in 1.4 s it needs about 8.6 and the
      // idea is dropped.
      const float speed = Distance(ahead, mate.Position()) / (arrival - now);
      const float needed = speed > SlowestReceive ? speed : SlowestReceive;
      if (needed > mate.FootballPlayer().Stats().sprintSpeed) continue;
      // The idea is rated at the point straight ahead, so the angles of one offset share a rated
      // position. An idea too fast for the mate never gets here and leaves no discarded entry.
      AddIdea({.targetPlayer = mate.Id(),
               .targetPosition = target,
               .passType = passType,
               .isCross = isCross,
               .passInDirectionAngle = angle,
               .passInDirectionOffset = offset,
               .desiredReceiveSpeed = std::max(SpeedCategory::Jog, GFUtil::FloatToEnumVelocity(needed))},
              ahead, skip);
    }
  }
}

// A ground pass to where he doesn't look can be played with two touches.
void PassBehaviour::AddIdea(AIPassingIdea idea, Vector3 ratedPosition, SkipPassReason skip) {
  const Player& mate = *AISystem().GetPlayer(idea.targetPlayer);
  idea.id = passContext.RequestNextFreeId();
  // The only reason for skipping that is forgiven, and only on the ground. A high pass with the
  // same reason is discarded.
  idea.isTwoTouchKick = skip == SkipPassReason::AngleTooBig && !IsHighPass(idea.passType);
  const auto kick = PassSolver().EstimateKickPoint(idea.isTwoTouchKick);
  idea.passKickPosition = kick.position;
  idea.passKickTimeEstimation = kick.time;
  idea.passDurationEstimation = PassSolver().EstimatePassDuration(kick.position, idea.targetPosition, idea.passType);
  // Discarded ideas already have their id and kick estimates, but the tactical ratings are not
  // computed for them.
  if (!idea.isTwoTouchKick && skip != SkipPassReason::None) return passContext.AddDiscardedPassingIdea(idea, skip);
  idea.tacticalRating = tacticalSituationAnalyzer->Evaluate(mate, ratedPosition, false);
  idea.tacticalRatingAdditionalBias = tacticalSituationAnalyzer->EvaluatePassDistributionBias(mate, ratedPosition);
  passContext.AddAcceptedPassingIdea(idea);
}

// High balls are met at any height that there is a clip for, except on the ground.
float PassBehaviour::GetReceiveHeight(PassType passType, bool isCross) {
  if (!IsHighPass(passType)) return GroundPassHeight;
  const auto heights = DravelPlayerConsts::GetHeightIndexesForBallContactType(
      isCross ? BallContactType::Kick : BallContactType::Trap, true);
  // Leaves out index 0: with 4 heights the remainder is 0 to 2, so the index is 1 to 3. The list
  // needs at least two entries, as its size less one is the divisor.
  const uint32_t choice = MatchContext().randomGenerator.Integer() % uint32_t(heights.size() - 1);
  return DravelPlayerConsts::GetBallContactHeightForHeightIndex(heights[1 + choice]);
}

// The passer has to be near the goal line but wide of the goal, and the target close in front of
// it. The Z setting is a lower limit here: he must be further out than that. A target 10 from the
// goal line and 5 to the side of the centre fits if it is at least 12 from the passer.
bool PassBehaviour::IsCross(const Player& passer, Vector3 targetPosition) {
  const football::ProxyAiSettings& settings = *passer.MatchContext().proxyAiSettings;
  const Vector3 goal = passer.Team().OpponentGoalPosition();
  const Vector3 position = passer.Position();
  return std::abs(goal.x - position.x) <= settings.crossZoneMaxXDistanceFromGoal &&
         std::abs(goal.z - position.z) > settings.crossZoneMaxZDistanceFromGoal &&
         std::abs(goal.x - targetPosition.x) <= 14 && std::abs(goal.z - targetPosition.z) < 12 &&
         GFUtil::DistHorizontal(position, targetPosition) >= 12;
}

}  // namespace football
