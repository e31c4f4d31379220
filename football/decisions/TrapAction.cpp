/*
 * Lets a player take a moving ball and go straight over into a dribble. TryEnter searches for an
 * animation that meets the ball, while Start plays one that was solved elsewhere. OnEnter keeps
 * the awaited kick in context.trap, where TryContinue finds it when it solves the contact anew,
 * and OnLeave clears that state. At the touch GetDribbleKickDescriptor clears the pass, reports
 * the trap and hands the player to the dribble action.
 */
#include "football/decisions/TrapAction.h"

#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/decisions/DribbleAction.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PlayerActionStateMachine.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

// In seconds. Each solve searches through all of the ball's way.
constexpr float EntryInterval = 0.33f;
// Shorter than EntryInterval: a player on his way corrects his steps up to ten times a second,
// while entering is tried about three times a second.
constexpr float ResolveInterval = 0.1f;
constexpr float OpponentLead = 0.3f;      // by which an opponent is clearly first
constexpr float WorthAnAttempt = 0.3f;    // that have to be left for a mere reach for the ball
constexpr float LateAttempt = 0.5f;       // by which it may miss the window
constexpr float TimeToTakeAShot = 0.75f;  // after its kick
// How long after the expected time a corrected contact may still complete, in SolveTrapAgain.
constexpr float LateReceive = 0.5f;

// Gives null for a missing kick as well as for one that isn't a pass, so callers need a single
// test.
const PassData* AsPass(const std::shared_ptr<IKickData>& kick) { return dynamic_cast<const PassData*>(kick.get()); }

bool IsAttempt(const PlayerActionContext& context) {
  return context.currentDravelCommand &&
         context.currentDravelCommand->playerBehaviourType == BehaviourType::TrapAttempt;
}

}  // namespace

// The solved animation needs at least two entries, since the second one gives the direction and
// the speed of the new command. The kick is put into touchInfo before the transition because
// OnEnter takes it from there. Start itself makes none of the checks that TryEnter makes.
PlayerCommand TrapAction::Start(football::Humanoid& humanoid, const Result& trap,
                                const std::shared_ptr<IKickData>& kick) {
  const DravelFootballerStateMachineParameters& contact = base::At(trap->command->entries, 1).parameters;
  PlayerCommand command = PlayerCommand::New(humanoid.MatchContext());
  command.desiredFunctionType = e_FunctionType::Trap;
  command.desiredDirection = GFUtil::ConvertOrientationToDirection(contact.orientation);
  command.desiredSpeedCategory = contact.speed;
  command.touchInfo.kickToIntercept = kick;
  PlayerActionStateMachine& actions = humanoid.ActionStateMachine();
  actions.TransitionToAction(humanoid.Context(), actions.TrapAction(), command);
  humanoid.Context().SetAnimationCommandFromQuery(trap);
  return command;
}

// --- Entering --------------------------------------------------------------------------------------------------------

bool TrapAction::TryEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  if (!ShouldAttemptSolvingTrap(context)) return false;
  const float now = MatchContext().CurrentTime().time;
  // Set before the search, so that a failed one counts too. TryContinue waits for this time: after
  // an entry at 12.0 it solves again from 12.1 on.
  context.trap.nextTrapResolveAttempt = now + ResolveInterval;
  Player().AIPlayer()->ResolverState().nextTrapResolveTime = now + ResolveInterval;
  Result trap = SolveTrap(command);
  // The opponent can only be compared after the search, as it takes the time at which this player
  // would touch the ball.
  if (!trap || IsOpponentFirst(trap->CompletionTime())) return false;
  context.SetAnimationCommandFromQuery(std::move(trap));
  return true;
}

// Though const, it notes the time of the attempt in the context, so a call that returns true uses
// up the interval: after one at 10.0 the next can come only after 10.33. The time is noted last,
// so that a ball in somebody's possession or a stagger doesn't delay the first try afterwards.
bool TrapAction::ShouldAttemptSolvingTrap(PlayerActionContext& context) const {
  const BallAuthority& authority = *MatchContext().ballAuthority;
  if (authority.PlayerWithBall() || authority.GoalkeeperHoldingBall()) return false;
  if (Player().IsKickInProgress() || Player().Staggered()) return false;  // nobody traps while he falls
  const float now = MatchContext().CurrentTime().time;
  if (now <= context.trap.lastAttemptTime + EntryInterval) return false;
  context.trap.lastAttemptTime = now;
  return true;
}

// With the opponent's contact at 10.0, a trap at 10.2 is still tried, as 10.3 isn't before it, but
// one at 10.4 is left to him. A goalkeeper, or an opponent without a valid contact, holds nobody
// back.
bool TrapAction::IsOpponentFirst(float contactTime) const {
  const football::Player& opponent = Player().AIPlayer()->Team().OpponentTeam().DesignatedTeamPossessionPlayer();
  if (opponent.IsGoalkeeper()) return false;
  const NextContactAnimationInfo contact = opponent.FootballPlayer().GetNextContactAnimation();
  return contact.IsValid() && contact.time + OpponentLead < contactTime;
}

// TryContinue and the touch read the kick from here, not from the command that they are given. It
// is null when the ball comes from no known kick.
void TrapAction::OnEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  context.trap.targetKickData = command.touchInfo.kickToIntercept;
}

// Resets the solving times together with the kick, so that the next trap starts without leftovers
// of this one.
void TrapAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) { context.trap = {}; }

// --- Solving ---------------------------------------------------------------------------------------------------------

TrapAction::Result TrapAction::SolveTrap(const PlayerCommand& command) {
  // The window opens at the kick, or now if there is none. A pass closes it at its receive time
  // while that lies ahead, and leaves it open-ended afterwards. Any other kick closes it
  // TimeToTakeAShot after it was struck: one at 20.0 gives 20.0 to 20.75.
  const float now = MatchContext().CurrentTime().time;
  const auto& incoming = command.touchInfo.kickToIntercept;
  Range times = {incoming ? incoming->KickTime() : now, AnyTime.maxValue};
  if (const PassData* pass = AsPass(incoming)) {
    if (now < pass->ReceiveTime()) times.maxValue = pass->ReceiveTime();
  } else if (incoming) {
    times.maxValue = incoming->KickTime() + TimeToTakeAShot;
  }

  // For that shot, 20.4 still leaves time for an attempt, as 20.7 lies within the window, but 20.5
  // doesn't.
  const bool hasTime = times.maxValue >= now + WorthAnAttempt;
  const bool mustMiss = MustMiss(incoming);
  Result last;
  // The first speed that works wins, unless he has to miss. Then, with time left, a solution only
  // ends the search, and the attempt below takes its place. Without time left all speeds are
  // tried, and the answer for the last one stays, even if it is null.
  for (const SpeedCategory speed : SpeedsForIntercept) {
    last = SolveTrapWithSpeed(times, command, speed);
    if (last && !mustMiss) return last;
    if (last && hasTime) break;
  }
  // An open-ended window has no latest time to give to an attempt, so it is passed over. Whoever
  // has to miss returns here even without an attempt, as the solution in last could take the ball.
  if (hasTime && times.maxValue < AnyTime.maxValue)
    if (Result attempt = SolveTrapAttempt(times.maxValue); attempt || mustMiss) return attempt;
  // A solution gets this far only if he has to miss and no attempt was tried, since otherwise it
  // was returned in the loop. Without the shift he is no longer slid towards the ball.
  if (last) last->command->horizontalOffsetPerSecond = {};
  return last;
}

// Opponents don't take a pass that has to succeed: they only reach for the ball, where there is time for that.
bool TrapAction::MustMiss(const std::shared_ptr<IKickData>& kick) const {
  // A shot or a ball without a kick never has to be missed, and neither does a pass from his own
  // team.
  const PassData* pass = AsPass(kick);
  return pass && pass->passer->GetTeamID() != Player().GetTeamID() &&
         MatchContext().actionRiggingContext->NextPassMustSucceed();
}

TrapAction::Result TrapAction::SolveTrapWithSpeed(const Range& times, const PlayerCommand& command,
                                                  SpeedCategory speed) {
  const AnimationTime& now = MatchContext().CurrentTime();
  const auto& incoming = command.touchInfo.kickToIntercept;
  // A kick that is still to come gives no solution at any speed, but SolveTrap may still find an
  // attempt for it.
  if (incoming && now.time < incoming->KickTime()) return nullptr;
  // The direction and speed after the touch come from the command, while the speed before it is
  // the one being tried. Without a kick the ball is queried as a high one.
  BallContactQuery query = {.footballPlayer = &Player(),
                            .ballOutgoingVelocity = command.desiredDirection.Normalized(),
                            .speedBeforeContact = speed,
                            .speedAfterContact = command.desiredSpeedCategory,
                            .isHighBall = !incoming || incoming->IsHighBall(),
                            .contactType = BallContactType::Trap,
                            .tolerablePositionalErrorPerSecond = command.maxHorizontalOffsetPerSecond,
                            .timeOfContactRange = times,
                            .allowForceInterrupt = true};
  Result trap = base::Deref(MatchContext().footballerCommandGenerator).ProcessBallContactQuery(now, query);
  // The answer is held against the window once more, both ends included, and the spot must be on
  // the pitch, so that he doesn't go for a ball that he would meet outside.
  const bool fits = trap && times.IsInRangeInclusive(trap->CompletionTime()) &&
                    !MatchContext().pitchDescription.IsOutOfBounds(trap->ReachedPosition());
  return fits ? trap : nullptr;
}

// The limit is a time of the match, but the query takes a duration: a limit of 31.0 at 30.2 gives
// 0.8 s. The answer may complete up to LateAttempt after the limit, here until 31.5.
TrapAction::Result TrapAction::SolveTrapAttempt(float latestTime) {
  const AnimationTime& now = MatchContext().CurrentTime();
  Result attempt = base::Deref(MatchContext().footballerCommandGenerator)
                       .ProcessTrapAttemptQuery(now,
                                                {.footballPlayer = &Player(),
                                                 .maxTimeForTrapAttempt = latestTime - now.time,
                                                 .speedBeforeAttempt = SpeedCategory::Run,
                                                 .speedAfterAttempt = SpeedCategory::Run},
                                                1);
  return attempt && attempt->command && attempt->CompletionTime() <= latestTime + LateAttempt ? attempt : nullptr;
}

// --- Waiting for the ball --------------------------------------------------------------------------------------------

bool TrapAction::TryContinue(const PlayerCommand& command, PlayerActionContext& context) {
  const float now = MatchContext().CurrentTime().time;
  const PassData* pass = AsPass(context.trap.targetKickData);
  // An attempt isn't corrected either, as a new solution could bring back the contact that
  // SolveTrap kept from him.
  const bool keepsHisSteps = pass && pass->IsHighBall() && MatchContext().proxyAiSettings->disableHighReceiveResolve;
  if (IsAttempt(context) || keepsHisSteps || now < context.trap.nextTrapResolveAttempt || Player().IsKickInProgress() ||
      Player().Staggered())
    return false;
  // Moved on before solving, so that a failure also waits for the next interval. The animation is
  // replaced only by a solution that fits.
  context.trap.nextTrapResolveAttempt = now + ResolveInterval;
  Result trap = SolveTrapAgain(command, context);
  if (!trap) return false;
  context.SetAnimationCommandFromQuery(std::move(trap));
  return true;
}

// Unlike the first search it doesn't go through the speeds, but starts from the one at which he is
// already moving.
TrapAction::Result TrapAction::SolveTrapAgain(const PlayerCommand& command, const PlayerActionContext& context) {
  const AnimationTime& now = MatchContext().CurrentTime();
  const PassData* pass = AsPass(context.trap.targetKickData);
  if (pass && now.time < pass->KickTime()) return nullptr;
  if (pass && pass->receiver == &Player() && pass->Interceptor()) return nullptr;  // somebody else will have the ball

  // For a pass the limit hangs on its receive time: 15.0 allows contacts until 15.5. Otherwise it
  // is measured from the animation that is playing, so it can move with each solution that is
  // taken. With neither there is no limit.
  float latest = AnyTime.maxValue;
  if (pass)
    latest = pass->ReceiveTime() + LateReceive;
  else if (context.currentAnimationQueryResult)
    latest = context.currentAnimationQueryResult->CompletionTime() + LateReceive;
  ResolveBallContactQuery query = {
      .footballPlayer = &Player(),
      .speedBeforeContact = Player().CurrentDesiredOutspeed(),
      .isHighBall = !pass || pass->IsHighBall(),
      .contactType = BallContactType::Trap,
      .speedAfterContact = command.desiredSpeedCategory,
      .orientationAfterContact = GFUtil::ConvertDirectionToOrientation(command.desiredDirection),
      .maxTolerableHorizontalError = 1.5f};
  Result trap = base::Deref(MatchContext().footballerCommandGenerator).ReSolveBallContact(now, query);
  const bool fits = trap && trap->CompletionTime() >= now.time && trap->CompletionTime() <= latest &&
                    !MatchContext().pitchDescription.IsOutOfBounds(trap->ReachedPosition(), 0.25f);
  return fits ? trap : nullptr;
}

// While the contact is still to come, only a shot or a pass may break in. Once it is aborted any
// action may, except during an attempt, which is played to its end.
bool TrapAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction& newAction, PlayerActionContext& context) {
  if (base::Deref(context.currentDravelCommand).isBallContactAborted) return !IsAttempt(context);
  return newAction.ActionType() == PlayerActionType::Shoot || newAction.ActionType() == PlayerActionType::Pass;
}

// --- The touch -------------------------------------------------------------------------------------------------------

void TrapAction::OnAnimationEvent(BaseFootballPlayer& player, PlayerActionContext& context, const AnimationEvent&,
                                  const BallContactDescriptor&) {
  // The kind of event doesn't matter: his own ends the trap, and another player's leaves it alone.
  if (&player == &Player()) context.MarkAsFinished();
}

// The active kick must be the very one he waited for and must be meant for him to count as a
// received pass. If another pass has become active meanwhile, his touch is an intercept.
ContactWithBallType TrapAction::TypeOfTouch(const PlayerActionContext& context) const {
  const auto kick = MatchContext().passContext->ActiveBallKick();
  if (!kick) return ContactWithBallType::DeadBallPickUp;
  const PassData* pass = kick == context.trap.targetKickData ? AsPass(kick) : nullptr;
  return pass && pass->receiver == &Player() ? ContactWithBallType::PassRecieve : ContactWithBallType::Intercept;
}

DribbleKickResult TrapAction::GetDribbleKickDescriptor(PlayerActionContext& context, const AnimationTime& time) {
  const auto target = context.trap.targetKickData;
  // Has to be asked before the pass context is cleared, since without an active kick each touch
  // would be a dead ball.
  const ContactWithBallType type = TypeOfTouch(context);
  MatchContext().passContext->Clear();
  context.MarkAsFinished();
  MatchContext().eventHub->ReportTrapEvent(CreateContactDescriptor(Player(), type));

  // The faster the ball comes, and the worse the pass, the later he has it at his feet.
  DribbleSolverAPI& solver = *Humanoid().DribbleSolverAPI();
  // Only a pass adds to the time. With a penalty of 0.2 from the curve, an accuracy of 0.8 adds
  // 0.25 and one of 0.5 adds 0.4.
  float dribbleTime = solver.GetDribbleTime();
  if (const PassData* pass = AsPass(target)) {
    const float ballSpeed = MatchContext().ballController->GetVelocity().Length();
    dribbleTime += MatchContext().proxyAiSettings->ballSpeedAtReceiveToDribblePenalty.Evaluate(ballSpeed) /
                   pass->passer->Stats().passAccuracy;
  }
  DribbleKickResult touch = solver.GetDribbleKickDescriptor(time, dribbleTime);
  // No dribble starts then, but the pass is already cleared and the trap reported.
  if (!touch.result) return {};

  PlayerCommand dribble = PlayerCommand::New(MatchContext());
  dribble.desiredFunctionType = e_FunctionType::BallControl;
  dribble.dribbleOption = MatchContext().memory.New<DribbleOption>(&Player(), touch.result);
  PlayerActionStateMachine& actions = Humanoid().ActionStateMachine();
  actions.TransitionToAction(context, actions.DribbleAction(), dribble);
  context.dribbleData = dribble.dribbleOption;
  return touch;
}

}  // namespace football
