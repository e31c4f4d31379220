#pragma once

#include "base/FixedList.h"
#include "football/animation/DravelFootballerStateMachineContext.h"
#include "football/animation/FootballerAnimationNode.h"

namespace football {

// Which clip is to follow, as a selector answers. Empty where the present one goes on.
struct AnimationSelectionResult {
  base::FixedList<const FootballerAnimationNode*, 16> animations;  // equally good blocks; otherwise one
  AdditionalMatchingParams matchingParams;                         // with which the clip has to begin
  float timeStretchFactor = 1;                                     // how fast the first would play

  const FootballerAnimationNode* GetNode() const { return animations.empty() ? nullptr : animations[0]; }
  void SetNode(const FootballerAnimationNode* node) {
    animations.clear();
    if (node) animations.push_back(node);
  }
};

// Knows the clips of one kind of action: whether the present clip may be left for one of them, and for which. There is
// one for all players; it keeps nothing between two questions.
class AnimationSelector {
 public:
  using Layer = DravelFootballerStateMachineContext::Layer;
  using Parameters = DravelFootballerStateMachineParameters;

  // How a clip ends, and so how the next one has to begin.
  struct AnimationStateDescriptor {
    SpeedCategory outSpeed = SpeedCategory::Stop;
    float direction = 0;
    bool mirrored = false;

    // Clips begin with the left foot and mirrored ones with the right: the one that he is about to set down counts.
    static AnimationStateDescriptor Of(const Layer& layer);
  };

  virtual ~AnimationSelector() = default;

  // Changes nothing in the layer but the aim of a turn that is being made.
  virtual void UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                                      AnimationSelectionResult& result) const;
  // The clip that fits best, whether or not the present one may be left.
  virtual void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                                      const AdditionalMatchingParams& matchingParams,
                                      AnimationSelectionResult& result) const = 0;

 protected:
  struct AnimationInterruptContext {
    AdditionalMatchingParams additionalMatchingParams;
    bool shouldSelectAnimation = false;
    bool wasForceInterrupted = false;
  };
  AnimationInterruptContext GetInterruptContext(const Layer& layer, const Parameters& parameters) const;

  // Whether this clip already does what is asked.
  virtual bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const = 0;

  // The speed at which the next clip has to begin.
  static SpeedCategory StartSpeed(const AnimationStateDescriptor& state, const AdditionalMatchingParams& params) {
    return params.useOutSpeed ? params.outSpeed : state.outSpeed;
  }
  static bool NodeCanFollow(const FootballerAnimationNode& node, const AnimationStateDescriptor& state,
                            const AdditionalMatchingParams& matchingParams, SpeedMatchMode mode);
  // Between standing and moving lies more than between any two speeds.
  static int32_t GetSpeedDiff(SpeedCategory a, SpeedCategory b) {
    if ((a == SpeedCategory::Stop) != (b == SpeedCategory::Stop)) return 9;
    return std::abs(int32_t(a) - int32_t(b));
  }
  static bool IsNearEnd(const Layer& layer);  // it gives way to the next one now
};

}  // namespace football
