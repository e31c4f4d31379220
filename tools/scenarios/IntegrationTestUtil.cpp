#include "tools/scenarios/IntegrationTestUtil.h"

#include "football/match/FootballMath.h"

namespace football {

std::vector<float> LinSpace(float start, float stop, int32_t count, bool endpoint) {
  const int32_t steps = endpoint && count > 1 ? count - 1 : count;
  std::vector<float> values;
  for (int32_t i = 0; i < count; ++i) values.push_back(start + (stop - start) / float(steps) * float(i));
  return values;
}

Vector2 GetBallPosition(Vector2 playerPosition, Vector2 playerDirectionToBall, bool forKick) {
  return playerPosition + playerDirectionToBall * (forKick ? 1.0f : 0.35f);
}

Vector2 GetBallPosition(Vector2 playerPosition, float playerOrientationToBall, bool forKick) {
  const Vector3 direction = GFUtil::ConvertOrientationToDirection(playerOrientationToBall);
  return GetBallPosition(playerPosition, Vector2{direction.x, direction.z}, forKick);
}

}  // namespace football
