#pragma once

#include <vector>

namespace base {
template <class Class>
class Description;
}

namespace football {

// A value that depends on another one, as settings have it: straight lines between points, level outside them, and 0
// without any.
struct TuningCurve {
  struct Point {
    float at = 0;
    float value = 0;
  };

  std::vector<Point> points;  // ascending

  float Evaluate(float at) const;
};

void Describe(base::Description<TuningCurve::Point>& type);
void Describe(base::Description<TuningCurve>& type);

}  // namespace football
