#pragma once

#include <memory>
#include <optional>

#include "football/animation/FootballerAnimationCommand.h"

namespace football {

// What a footballer's animation can do about a wish: the command, and when and where it is done. Options and kicks
// share it, and change it in place.
struct FootballerAnimationQueryResult final : SerializableObject {
  float orientationAtPosition = 0;
  bool isPossible = false;
  bool isPassAndMove = false;  // he kicks, and runs on
  std::shared_ptr<DravelFootballerAnimationCommand> command;
  std::optional<BallPathEnvelope> ballPathEnvelope;  // of the kicked ball, where the pass has worked it out
  // Only where the command has two touches. Those of the other commands are their completion.
  std::optional<float> initialContactTime;
  std::optional<Vector3> initialContactPosition;

  float CompletionTime() const { return command->completionTime; }
  Vector3 ReachedPosition() const { return command->reachedPosition; }
  float InitialContactTime() const { return initialContactTime.value_or(command->completionTime); }
  Vector3 InitialContactPosition() const { return initialContactPosition.value_or(command->reachedPosition); }

  // With a command of its own, and without the first of two touches.
  std::shared_ptr<FootballerAnimationQueryResult> Clone(MatchMemory& memory) const;

  std::string_view ClassName() const override { return "FootballerAnimationQueryResult"; }
  void VisitFields(StateFields& fields) override;
};

}  // namespace football
