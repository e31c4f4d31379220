#include "football/ball/BallState.h"

namespace football {
namespace {

// A match ball of 430 g on short dry grass, at sea level. The tests hold it against what was measured of real ones.
constexpr SimulationParams Football = {
    .bounciness = 0.6f,
    .grassFriction = 1,
    .grassContactDurationOnBounce = 0.9f,
    .airDrag = 0.0125f,  // a drag coefficient of 0.235: above 12 m/s the air clings to the ball
    .magnusEffectFactor = 29,
    .momentOfInertiaFactor = 400,  // a sliding ball rolls after a third of a second
    .groundedSpeedThreshold = 0.6f,
};

constexpr SimulationParams WithMagnus(SimulationParams params) {
  params.applyMagnusEffect = true;
  return params;
}

constexpr SimulationParams SpinningFootball = WithMagnus(Football);

}  // namespace

const SimulationParams& SimulationParams::Default() { return Football; }
const SimulationParams& SimulationParams::DefaultWithMagnus() { return SpinningFootball; }

}  // namespace football
