/*
 * Decides what the user sees and feels when a command begins or ends. At the start each ShowFor
 * function looks at the command and adds its own feedbacks; at the end comes the ring for a
 * movement, and perhaps a vibration.
 */
#include "match/feedback/Feedback.h"

#include "match/feedback/FeedbackKinds.h"
#include "match/intents/GoalkeepingIntentCommands.h"
#include "match/intents/MovementIntentCommands.h"
#include "platform/device/Vibration.h"

namespace match {
namespace {

template <class... Commands>
bool IsOneOf(const IntentCommand& command) {
  // A dynamic_cast also accepts subclasses, so naming a base class covers all that derive from it.
  return (dynamic_cast<const Commands*>(&command) || ...);
}

// The user feels when he has won the ball.
void VibrateOnContact(const HighlightContextBase& context, const IntentCommand& command) {
  constexpr float Seconds = 0.08f;
  const bool isForBall =
      IsOneOf<InterceptIntentCommand, PrepareForTackleIntentCommand, TackleIntentCommand, DiveIntentCommand>(command);
  // A lost tackle leaves somebody else as the last player with the ball, so nothing vibrates.
  if (isForBall && context.IsMyPlayer(command.PlayerId()) && context.LastPlayerWithBallId() == command.PlayerId())
    platform::Vibrate(Seconds);
}

}  // namespace

void ShowFeedbackOnCommandStart(HighlightContextBase& context, const std::shared_ptr<IntentCommand>& command,
                                IMatchToast& toast, Feedbacks& feedbacks) {
  // This holds only references, so it must not outlive the call.
  const StartedCommand started = {context, command, toast, feedbacks};
  ShowForPassOrRun(started);
  ShowForShot(started);
  ShowForGoalkeeper(started);
  ShowForOpponentsShot(started);  // now that the match runs as slowly as the ball will fly
  ShowForSpecialMove(started);
}

void ShowFeedbackOnCommandFinished(HighlightContextBase& context, const IntentCommand& command, Feedbacks& feedbacks) {
  constexpr float SecondsToReceive = 0.5f;
  if (IsOneOf<MovementIntentCommand>(command) && !context.IsFinished())
    feedbacks.push_back(CreateFreezeTimeFeedback(context, command.PlayerId(), SecondsToReceive));
  VibrateOnContact(context, command);
}

}  // namespace match
