#include "football/behaviours/UtilityCalculator.h"

#include "base/Text.h"

namespace football {

std::string UtilityOption::ToString() const {
  return "(f: " + base::ToText(factor) + ", w: " + base::ToText(weight) + ", v: " + base::ToText(Value()) +
         " name: " + std::string(name) + ")";
}

void UtilityCalculator::Clear() {
  values.clear();
  totalWeight = 0;
}

void UtilityCalculator::Add(float factor, float weight, std::string_view name) {
  values.push_back({factor, weight, name});
  totalWeight += weight;
}

float UtilityCalculator::Evaluate(bool normalize) const {
  float sum = 0;
  for (const UtilityOption& option : values) sum += option.Value();
  return normalize ? sum / totalWeight : sum;
}

std::string UtilityCalculator::ToString() const {
  std::string text = "Utility Calculator value=" + base::ToText(Evaluate(true)) + "\n";
  for (const UtilityOption& option : values) text += option.ToString() + "\n";
  return text;
}

}  // namespace football
