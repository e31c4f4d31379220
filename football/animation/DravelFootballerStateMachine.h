#pragma once

#include <memory>
#include <string_view>

#include "football/animation/AnimationSelector.h"
#include "football/animation/DravelFootballerStateMachineContext.h"
#include "football/animation/DravelTransform.h"
#include "football/match/Time.h"

namespace football {

class AnimationLibrary;
struct DravelFootballerJostleCommand;
struct PoseBuffers;
struct RuntimeKeyFrame;

// How a layer passes on to another clip.
struct DravelFootballerTransitionDescriptor {
  const FootballerAnimationNode* destinationNode = nullptr;
  AdditionalMatchingParams additionalMatchingParams;
  float transitionDuration = 0.1f;
  bool disableRotationWarping = false;
  float targetTime = -1;  // where the clip begins; negative: where the player's stride goes on
};

// Chooses the footballers' clips, fades from one to the next and moves players by them. It belongs to the
// AnimationLibrary and keeps nothing: all that changes lies in the contexts. So live players and solvers of all matches
// share it, in any thread.
//
//   DravelFootballerStateMachineContext context = stateMachine.CreateContext();
//   stateMachine.TickWithWorldParams(context, {.speed = SpeedCategory::Run, .orientation = 90}, transform);
//
// Parameters are relative to the player's facing where a name doesn't say World. Those whose direction is not 0, 90,
// -90 or 180 are refused with an error in the log: his clip stands still, and he slides on as in the last tick.
//
// Contexts may ask for an optimized tick. It takes parameters as they are, a clip that gains speed counts as doing so
// until the next one, and those that are asked for by name begin where the player's stride goes on.
class DravelFootballerStateMachine {
 public:
  using Context = DravelFootballerStateMachineContext;
  using Parameters = DravelFootballerStateMachineParameters;

  static constexpr float DefaultTransitionDuration = 0.1f;

  explicit DravelFootballerStateMachine(const AnimationLibrary& library);  // which outlives it
  ~DravelFootballerStateMachine();
  DravelFootballerStateMachine(const DravelFootballerStateMachine&) = delete;
  DravelFootballerStateMachine& operator=(const DravelFootballerStateMachine&) = delete;

  // A player who begins with that clip; without a name he stands. Without such a clip the context is empty, and can't
  // be ticked.
  Context CreateContext(const PlayerStatsModel& stats = {}, std::string_view startNodeName = {},
                        bool mirrored = false) const;

  // One tick. The first two move the player.
  void TickWithWorldParams(Context& context, const Parameters& parametersWorld, DravelTransform& transform,
                           float deltaTime = TickDuration) const;
  void Tick(Context& context, const Parameters& parameters, DravelTransform& transform,
            float deltaTime = TickDuration) const;
  void Tick(Context& context, const Parameters& parameters, float deltaTime = TickDuration) const;

  // The layer on which real players jostle, after the context's own tick. Without a command it fades out.
  void TickJostleLayer(Context::Layer& jostleLayer, const Context& context,
                       const DravelFootballerJostleCommand* command, const Parameters& parameters,
                       float deltaTime = TickDuration) const;

  // What he would do next if he were asked now. Nothing changes but the aim of a turn that he is making.
  AnimationSelectionResult GetPossibleAnimationsWorld(Context& context, const Parameters& parametersWorld,
                                                      const DravelTransform& transform,
                                                      float deltaTime = TickDuration) const;

  // For what has to happen at once, whatever the player does.
  const AnimationSelector& GetAnimationSelector(const Parameters& parameters) const;
  void ApplyTransitionToBaseLayer(Context& context, float realTimeTransitionProgress,
                                  const DravelFootballerTransitionDescriptor& descriptor,
                                  const Parameters& parameters) const;

  // The pose. Only players whom someone looks at need one. There may be no jostle layer.
  void GetCurrentFrame(const Context& context, const Context::Layer* jostleLayer, PoseBuffers& buffers,
                       RuntimeKeyFrame& out) const;

  // With which the takers of set pieces begin. None where there is no such clip.
  const FootballerAnimationNode* GetCornerKickAnimationNode() const;
  const FootballerAnimationNode* GetFreeKickAnimationNode() const;

 private:
  struct Selectors;

  // With where a clip that is chosen now begins.
  void TickClips(Context& context, const Parameters& parameters, float targetTime, float deltaTime) const;
  void SelectAnimation(Context& context, const Parameters& parameters, float targetTime) const;

  const AnimationLibrary& library;
  std::unique_ptr<const Selectors> selectors;
};

}  // namespace football
