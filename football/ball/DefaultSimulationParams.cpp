#include "football/ball/BallState.h"

namespace football {
namespace {

constexpr SimulationParams Football = {
    .bounciness = 0.62f,
    .grassFriction = 1.2f,
    .grassContactDurationOnBounce = 0.12f,
    .airDrag = 0.0125f,
    .magnusEffectFactor = 40,
    .momentOfInertiaFactor = 60,
    .groundedSpeedThreshold = 0.35f,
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
