#include "match/feedback/Feedback.h"

#include "match/feedback/FeedbackKinds.h"
#include "match/intents/GoalkeepingIntentCommands.h"
#include "match/intents/MovementIntentCommands.h"

namespace match {

Feedbacks CreateFeedbackOnCommandStart(HighlightContextBase& context, const std::shared_ptr<IntentCommand>& command,
                                       IMatchToast& toast) {
  Feedbacks feedbacks;
  const StartedCommand started = {context, command, toast, feedbacks};
  ShowForPassOrRun(started);
  ShowForShot(started);
  ShowForOpponentsShot(started);
  ShowForGoalkeeper(started);
  ShowForSpecialMove(started);
  return feedbacks;
}

Feedbacks CreateFeedbackOnCommandFinished(HighlightContextBase& context, const IntentCommand& command) {
  constexpr float SecondsToReceive = 0.5f;
  Feedbacks feedbacks;
  if (dynamic_cast<const MovementIntentCommand*>(&command))
    feedbacks.push_back(CreateFreezeTimeFeedback(context, command.PlayerId(), SecondsToReceive));
  return feedbacks;
}

}  // namespace match
