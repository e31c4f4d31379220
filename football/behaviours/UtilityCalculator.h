#pragma once

#include <string>
#include <string_view>

#include "base/FixedList.h"

namespace football {

// One point of view from which a candidate is rated.
struct UtilityOption {
  float factor = 0;
  float weight = 0;
  std::string_view name;  // a literal, for those who read the ratings

  float Value() const { return factor * weight; }
  std::string ToString() const;
};

// Rates a candidate from several points of view:
//
//   calculator.Clear();
//   calculator.Add(closeness, 2, "closeness");
//   calculator.Add(freedom, 1, "freedom");
//   const float rating = calculator.Evaluate(true);  // from 0 to 1 where all factors are
class UtilityCalculator {
 public:
  void Clear();
  void Add(float factor, float weight, std::string_view name);
  // The sum, or divided by all weights; add something before that.
  float Evaluate(bool normalize) const;
  std::string ToString() const;

 private:
  base::FixedList<UtilityOption, 16> values;
  float totalWeight = 0;
};

}  // namespace football
