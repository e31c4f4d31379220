#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "football/animation/AnimationLayer.h"
#include "football/animation/GoalkeeperAnimationCommand.h"
#include "football/match/Time.h"

namespace football {

class AnimationLibrary;
class GoalkeeperAnimationNode;

// What a goalkeeper's animation is doing: plain memory, as a footballer's context.
struct DravelGoalkeeperStateMachineContext : AnimationLayer<GoalkeeperAnimationNode> {
  // Both let him leave the present clip before its end, until the next one begins.
  bool isCurrentAnimationBallContactAborted = false;
  bool shouldRecoverFromCatch = false;
  float time = 0;  // seconds that it has been ticked

  const AnimationEvent& CurrentAnimationEvent() const { return CurrentNodeContext().animationEvent; }

  std::string ToString() const;
  void VisitFields(StateFields& fields);
};

// Chooses the goalkeepers' clips, as DravelFootballerStateMachine does for the others, and is shared in the same way.
class DravelGoalkeeperStateMachine {
 public:
  using Context = DravelGoalkeeperStateMachineContext;
  using Parameters = DravelGoalkeeperStateMachineParameters;

  static constexpr float TransitionDuration = 0.1f;

  explicit DravelGoalkeeperStateMachine(const AnimationLibrary& library);  // which outlives it
  DravelGoalkeeperStateMachine(const DravelGoalkeeperStateMachine&) = delete;
  DravelGoalkeeperStateMachine& operator=(const DravelGoalkeeperStateMachine&) = delete;

  // Without a name he waits. Without such a clip the context is empty, and can't be ticked.
  Context CreateContext(std::string_view startNodeName = {}, bool mirrored = false) const;

  // A tick. The first two move the goalkeeper.
  void TickWithWorldParams(Context& context, const Parameters& parametersWorld, DravelTransform& transform,
                           float deltaTime = TickDuration) const;
  void Tick(Context& context, const Parameters& parameters, DravelTransform& transform,
            float deltaTime = TickDuration) const;
  void Tick(Context& context, const Parameters& parameters, float deltaTime = TickDuration) const;

 private:
  const GoalkeeperAnimationNode* GetTargetAnimationNode(const Context& context, const Parameters& parameters) const;
  const GoalkeeperAnimationNode* FindMatchingNode(const Context& context, const Parameters& parameters,
                                                  SpeedMatchMode matchInSpeed) const;
  static void TransitionToNode(Context& context, const GoalkeeperAnimationNode& node, float duration,
                               const Parameters& parameters);

  const AnimationLibrary& library;
  std::array<std::vector<const GoalkeeperAnimationNode*>, 6> nodes;  // by their kind of contact
  const GoalkeeperAnimationNode* startNode;                          // he comes back to it
};

}  // namespace football
