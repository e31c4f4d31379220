#pragma once

#include "base/Callback.h"
#include "football/behaviours/RavikController.h"
#include "tools/scenarios/ScriptedAIOption.h"

namespace football {

// Plays a player by a script of timed options. When the script ends he stands still for good. An option may hand a tick
// back to the AI by DefaultRequestCommand.
class ScriptedController final : public RavikController {
 public:
  using MessageLogger = base::Callback<void(const PredicateStatus&)>;

  explicit ScriptedController(AIOptionScript script) : aiOptionScript(std::move(script)) {}

  // Gets the verdict of each post-condition when its option ends.
  void SetInformationReporting(MessageLogger logger) { messageLogger = std::move(logger); }

  void RequestCommand(PlayerCommandQueue& queue) override;
  void DefaultRequestCommand(PlayerCommandQueue& queue) { RavikController::RequestCommand(queue); }

  PlayerCommand IdleCommand() const;  // he stands and looks ahead

  bool IsScriptComplete() const { return shouldIdle; }  // never for one that loops
  ScriptedAIOption* CurrentOption() const;              // the last one, when the script has ended; none without any
  void DrawGizmos();

  // The situation is over: an option that judges itself does so now, if it was cut short. All others say nothing, as
  // they were not to end yet.
  void ReportOwnVerdict();

 private:
  void Idle(PlayerCommandQueue& queue);
  void EndOption(PlayerCommandQueue& queue, const ScriptedAIOption& option);
  void TickPostConditions(const ScriptedAIOption& option);
  void Report(IntegrationTestPredicate& predicate);

  MessageLogger messageLogger;
  size_t currentFrame = 0;  // of the script
  AIOptionScript aiOptionScript;
  float previousDateTimeMs = 0;  // of the AI, when the current option began; the first one begins with the match
  bool shouldIdle = false;
};

}  // namespace football
