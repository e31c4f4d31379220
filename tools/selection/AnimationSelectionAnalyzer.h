#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "football/animation/AnimationSelector.h"

namespace football {

// What a clip leaves behind, and how the next one has to begin: with this, selectors are asked.
struct AnimationSelectionCompleteAnimationState {
  AnimationSelector::AnimationStateDescriptor animationStateDescriptor;
  AdditionalMatchingParams additionalMatchingParams;
  std::string animationName;  // the first clip that ends like this; it doesn't count in comparisons

  std::string ToString() const;

  friend std::weak_ordering operator<=>(const AnimationSelectionCompleteAnimationState& a,
                                        const AnimationSelectionCompleteAnimationState& b);
  friend bool operator==(const AnimationSelectionCompleteAnimationState& a,
                         const AnimationSelectionCompleteAnimationState& b) {
    return (a <=> b) == 0;
  }
};

// The values of one thing that a selector is told, by their index.
struct AnimationSelectionParameterEnumerator {
  using Parameters = DravelFootballerStateMachineParameters;

  std::string name;
  int32_t numValues;
  void (*setValue)(Parameters& parameters, int32_t index);
  int32_t (*getIndex)(const Parameters& parameters);

  int32_t GetIndex(const Parameters& parameters) const;  // throws for a value that isn't among them
};

// One selector with all that it can be asked: each animation state with each combination of parameters. Combinations
// are numbered; the state changes slowest and the last parameter fastest.
class AnimationSelectionAnalyzer {
 public:
  using Parameters = DravelFootballerStateMachineParameters;
  using State = AnimationSelectionCompleteAnimationState;

  struct States {
    std::string name;
    std::vector<State> sorted;
  };

  // The initial parameters hold for whatever isn't enumerated.
  AnimationSelectionAnalyzer(std::string name, std::unique_ptr<const AnimationSelector> selector,
                             std::shared_ptr<const States> states, const Parameters& initialParameters,
                             std::vector<AnimationSelectionParameterEnumerator> parameterEnumerators);

  const std::string& Name() const { return name; }
  const AnimationSelector& Selector() const { return *selector; }
  const States& AnimationStates() const { return *states; }
  const std::vector<AnimationSelectionParameterEnumerator>& ParameterEnumerators() const {
    return parameterEnumerators;
  }
  int32_t TotalItems() const { return int32_t(states->sorted.size()) * combinations; }

  // What is asked under that number, and the number of a question. Throws for a question that is never asked.
  const State& SetValues(int32_t resultIndex, Parameters& parameters) const;
  int32_t GetResultIndex(const State& state, const Parameters& parameters) const;

  Parameters InitialParameters() const { return initialParameters; }

 private:
  std::string name;
  std::unique_ptr<const AnimationSelector> selector;
  std::shared_ptr<const States> states;
  Parameters initialParameters;
  std::vector<AnimationSelectionParameterEnumerator> parameterEnumerators;
  int32_t combinations = 1;  // of parameters
};

}  // namespace football
