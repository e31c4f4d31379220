#include "football/ball/BallHistory.h"

#include "base/Exception.h"
#include "football/match/StateFields.h"

namespace football {

void BallHistory::Add(Vector3 position) {
  const Sum last = count == 0 ? Sum() : sums[size_t(count) % sums.size()];
  if (count == 0) sums[0] = {};
  sums[size_t(++count) % sums.size()] = {last.x + position.x, last.y + position.y, last.z + position.z};
}

Vector3 BallHistory::Average(int32_t ticks) const {
  if (IsEmpty()) throw base::InvalidOperationException("The ball has no past");
  const int32_t taken = std::clamp(ticks, 1, std::min(count, Capacity));
  const Sum& newest = sums[size_t(count) % sums.size()];
  const Sum& before = sums[size_t(count - taken) % sums.size()];
  return {float((newest.x - before.x) / taken), float((newest.y - before.y) / taken),
          float((newest.z - before.z) / taken)};
}

void BallHistory::VisitFields(StateFields& fields) { fields("Sums", sums)("Count", count); }

void BallHistory::Sum::VisitFields(StateFields& fields) { fields("X", x)("Y", y)("Z", z); }

}  // namespace football
