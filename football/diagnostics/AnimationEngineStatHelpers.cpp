#include "football/diagnostics/AnimationEngineStatHelpers.h"

#include <numeric>

namespace football {

Vector3 BallContactPositionWorld(const DravelNodeContext& playing, const DravelTransform& player) {
  return player.Matrix().Point(playing.animationSequence.CurrentBallContactInfo().contactPosition);
}

Metrics GetMetrics(std::span<const float> data) {
  if (data.empty()) return {};
  const size_t count = data.size();
  const float sum = std::accumulate(data.begin(), data.end(), 0.0f);
  return {.average = sum / float(count),
          .median = (data[(count - 1) / 2] + data[count / 2]) / 2,
          .minimum = data.front(),
          .maximum = data.back()};
}

}  // namespace football
