#include "tools/selection/AnimationSelectionAnalyzer.h"

#include <algorithm>

#include "base/Checked.h"
#include "base/Exception.h"
#include "base/Text.h"

namespace football {

std::string AnimationSelectionCompleteAnimationState::ToString() const {
  const auto& [outSpeed, direction, mirrored] = animationStateDescriptor;
  return base::ToText(outSpeed) + " " + base::ToText(direction) + (mirrored ? " M " : " ") +
         additionalMatchingParams.ToString();
}

std::weak_ordering operator<=>(const AnimationSelectionCompleteAnimationState& a,
                               const AnimationSelectionCompleteAnimationState& b) {
  const auto key = [](const AnimationSelectionCompleteAnimationState& state) {
    const auto& [outSpeed, direction, mirrored] = state.animationStateDescriptor;
    const AdditionalMatchingParams& matching = state.additionalMatchingParams;
    return std::tuple(outSpeed, direction, mirrored, matching.useOutSpeed,
                      matching.useOutSpeed ? matching.outSpeed : SpeedCategory::Stop,
                      matching.doNotUseFallbackAnimationMatching, matching.dontInterruptOnRunSprintSwitch);
  };
  const auto left = key(a), right = key(b);
  if (left < right) return std::weak_ordering::less;
  return right < left ? std::weak_ordering::greater : std::weak_ordering::equivalent;
}

int32_t AnimationSelectionParameterEnumerator::GetIndex(const Parameters& parameters) const {
  const int32_t index = getIndex(parameters);
  if (index < 0 || index >= numValues) throw base::Exception("Error finding parameters index!");
  return index;
}

AnimationSelectionAnalyzer::AnimationSelectionAnalyzer(std::string name,
                                                       std::unique_ptr<const AnimationSelector> selector,
                                                       std::shared_ptr<const States> states,
                                                       const Parameters& initialParameters,
                                                       std::vector<AnimationSelectionParameterEnumerator> enumerators)
    : name(std::move(name)),
      selector(std::move(selector)),
      states(std::move(states)),
      initialParameters(initialParameters),
      parameterEnumerators(std::move(enumerators)) {
  for (const AnimationSelectionParameterEnumerator& parameter : parameterEnumerators)
    combinations *= parameter.numValues;
}

const AnimationSelectionAnalyzer::State& AnimationSelectionAnalyzer::SetValues(int32_t resultIndex,
                                                                               Parameters& parameters) const {
  int32_t rest = resultIndex;
  for (auto parameter = parameterEnumerators.rbegin(); parameter != parameterEnumerators.rend(); ++parameter) {
    parameter->setValue(parameters, rest % parameter->numValues);
    rest /= parameter->numValues;
  }
  return base::At(states->sorted, rest);
}

int32_t AnimationSelectionAnalyzer::GetResultIndex(const State& state, const Parameters& parameters) const {
  const auto found = std::ranges::lower_bound(states->sorted, state);
  if (found == states->sorted.end() || *found != state) throw base::Exception("Error finding animation state index");
  auto index = int32_t(found - states->sorted.begin());
  for (const AnimationSelectionParameterEnumerator& parameter : parameterEnumerators)
    index = index * parameter.numValues + parameter.GetIndex(parameters);
  return index;
}

}  // namespace football
