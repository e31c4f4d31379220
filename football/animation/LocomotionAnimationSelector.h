#pragma once

#include <vector>

#include "football/animation/AnimationSelector.h"

namespace football {

class AnimationLibrary;

// Chooses how a player runs, turns, starts and stops. Where a turn that he is making can still be bent to a new facing,
// it does that instead of changing the clip.
class LocomotionAnimationSelector final : public AnimationSelector {
 public:
  explicit LocomotionAnimationSelector(const AnimationLibrary& library);

  void UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                              AnimationSelectionResult& result) const override;
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  // A clip made for just one change.
  struct SpecialCaseDescriptor {
    SpeedCategory currentSpeed;
    float currentDirection;
    Range targetOrientation;
    SpeedCategory targetSpeed;
    float targetDirection;
    const FootballerAnimationNode* node;
  };
  // What of a clip decides, side by side: all of a list are compared.
  struct Candidate {
    float outOrientation;
    float lookAtDirection;
    bool accelerate;
    bool isNear;
    bool mirrored;
    const FootballerAnimationNode* node;
  };

  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;
  const FootballerAnimationNode* FindMatchingNodeSpecialCase(const AnimationStateDescriptor& state, SpeedCategory speed,
                                                             const Parameters& parameters) const;
  const FootballerAnimationNode* FindMatchingNode(const AnimationStateDescriptor& state, SpeedCategory speed,
                                                  const Parameters& parameters) const;

  // By how a player moves and is to move. A list has those clips only whose speeds fit best: whatever else they miss
  // weighs less.
  static constexpr size_t Directions = 10;
  static constexpr size_t Speeds = 5;
  static size_t Key(SpeedCategory inSpeed, float inDirection, SpeedCategory outSpeed, float outDirection);
  std::array<std::vector<Candidate>, Directions * Directions * Speeds * Speeds> candidates;
  std::vector<SpecialCaseDescriptor> specialCaseDescriptors;
};

}  // namespace football
