#pragma once

#include <limits>

#include "football/match/PlayerStatsModel.h"
#include "tools/scenarios/Predicate.h"

namespace football {

class PlayerCommandQueue;
class ScriptedController;

// For as long as the situation lasts.
constexpr float Unlimited = std::numeric_limits<float>::max();

// What a scripted player does for some seconds. Its post-conditions watch him meanwhile and are evaluated when it ends.
//
// It lives in its player's script as long as the situation. A script that loops comes back to the same object, and
// nothing resets it.
class ScriptedAIOption {
 public:
  virtual ~ScriptedAIOption() = default;
  ScriptedAIOption(const ScriptedAIOption&) = delete;
  ScriptedAIOption& operator=(const ScriptedAIOption&) = delete;

  // In each tick: what the player would like to do.
  virtual void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) = 0;
  virtual void OnDrawGizmos(ScriptedController& /*controller*/) {}

  float DurationSeconds() const { return durationSeconds; }
  bool MarkedAsFinished() const { return markedAsFinished; }  // ends with the next tick, whatever its duration
  const Predicates& PostConditions() const { return postConditions; }
  // The option itself, where it judges what came of it. It can do so at any time, also when the situation ends first.
  IntegrationTestPredicate* OwnVerdict() const { return ownVerdict; }

  void AddPostCondition(std::shared_ptr<IntegrationTestPredicate> predicate);
  void AddPostConditions(const Predicates& predicates);

 protected:
  ScriptedAIOption(float durationSeconds, const PlayerStatsModel& statsModel)
      : playerStatsModel(statsModel), durationSeconds(durationSeconds) {}

  // For the constructor of an option that is a predicate itself.
  void JudgeByItself(IntegrationTestPredicate& self);
  void MarkAsFinished() { markedAsFinished = true; }

  const PlayerStatsModel playerStatsModel;  // with which the player is meant to do it

 private:
  const float durationSeconds;
  bool markedAsFinished = false;
  Predicates postConditions;
  IntegrationTestPredicate* ownVerdict = nullptr;
};

using ScriptedAIOptions = std::vector<std::shared_ptr<ScriptedAIOption>>;

// What one player does from the beginning of a situation on, one option after the other.
struct AIOptionScript {
  std::shared_ptr<const ScriptedAIOptions> scriptedAiOptions;  // shared with the builder, who may still add some
  bool shouldLoop = false;
};

}  // namespace football
