/*
 * Takes the current option in each tick, lets it queue its commands and then ticks its
 * post-conditions. When the option's time is up, these are evaluated instead, and the next option
 * acts in the same tick. Once a script that doesn't loop is through, shouldIdle stays set: the
 * last option's post-conditions are still ticked, but not reported again.
 */
#include "tools/scenarios/ScriptedController.h"

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"

namespace football {

ScriptedAIOption* ScriptedController::CurrentOption() const {
  const auto& options = *aiOptionScript.scriptedAiOptions;
  return currentFrame < options.size() ? options[currentFrame].get() : nullptr;
}

void ScriptedController::RequestCommand(PlayerCommandQueue& queue) {
  ScriptedAIOption* option = CurrentOption();
  if (!option) return Idle(queue);
  if (shouldIdle) {
    Idle(queue);
    return TickPostConditions(*option);
  }

  // The clock is in milliseconds, durations in seconds: begun at 500 and now at 2500 gives 2,
  // which ends an option of 2 seconds.
  const float elapsed = (AISystem().ActualTime_ms() - previousDateTimeMs) / 1000;
  if (option->MarkedAsFinished() || elapsed >= option->DurationSeconds()) return EndOption(queue, *option);
  option->GetCommands(*this, queue);
  TickPostConditions(*option);
}

void ScriptedController::EndOption(PlayerCommandQueue& queue, const ScriptedAIOption& option) {
  for (const auto& predicate : option.PostConditions()) Report(*predicate);
  previousDateTimeMs = AISystem().ActualTime_ms();

  const size_t count = aiOptionScript.scriptedAiOptions->size();
  if (currentFrame + 1 == count && !aiOptionScript.shouldLoop) return Idle(queue);
  // Of three options the last has index 2, and (2 + 1) % 3 leads back to 0.
  currentFrame = (currentFrame + 1) % count;
  CurrentOption()->GetCommands(*this, queue);
}

PlayerCommand ScriptedController::IdleCommand() const {
  PlayerCommand command = GenerateIdleCommand();
  if (Player().IsGoalkeeper())
    command.desiredFunctionType = e_FunctionType::None;  // only field players stand by moving
  return command;
}

void ScriptedController::Idle(PlayerCommandQueue& queue) {
  shouldIdle = true;
  queue.Add(IdleCommand());
}

void ScriptedController::TickPostConditions(const ScriptedAIOption& option) {
  for (const auto& predicate : option.PostConditions()) predicate->Tick(MatchContext(), player);
}

void ScriptedController::Report(IntegrationTestPredicate& predicate) {
  const PredicateStatus status = predicate.Evaluate(MatchContext(), player);
  if (messageLogger) messageLogger(status);
}

void ScriptedController::ReportOwnVerdict() {
  const ScriptedAIOption* option = CurrentOption();
  // An idle player's last option has already reported in EndOption, its own verdict included, so
  // asking again would report it twice.
  if (option && option->OwnVerdict() && !shouldIdle) Report(*option->OwnVerdict());
}

void ScriptedController::DrawGizmos() {
  if (ScriptedAIOption* option = CurrentOption()) option->OnDrawGizmos(*this);
}

}  // namespace football
