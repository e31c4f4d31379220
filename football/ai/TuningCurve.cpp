/*
 * Reads a value off a curve by a straight line between its two neighbouring points, and describes
 * the curve's fields by name.
 */
#include "football/ai/TuningCurve.h"

#include "base/Describe.h"

namespace football {

float TuningCurve::Evaluate(float at) const {
  if (points.empty()) return 0;
  // Written as a negation so that NaN ends here too, with the first value.
  if (!(at > points.front().at)) return points.front().value;
  for (size_t i = 1; i < points.size(); ++i) {
    const Point& from = points[i - 1];
    const Point& to = points[i];
    // Between (0, 1) and (10, 3), 5 gives 1 + 2 * 0.5 = 2.
    if (at < to.at) return from.value + (to.value - from.value) * ((at - from.at) / (to.at - from.at));
  }
  return points.back().value;
}

void Describe(base::Description<TuningCurve::Point>& type) {
  type.Name("TuningCurvePoint").Field<&TuningCurve::Point::at>("At").Field<&TuningCurve::Point::value>("Value");
}

void Describe(base::Description<TuningCurve>& type) { type.Name("TuningCurve").Field<&TuningCurve::points>("Points"); }

}  // namespace football
