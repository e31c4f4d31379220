/*
 * Turns frame time into whole physics steps for one ball and copies the result to a scene node.
 * Replace has to come first, since Advance and Show do nothing without a body. Advance moves the
 * body but not the node, so Show has to follow before the flight is seen.
 */
#include "tools/sandboxes/LooseBall.h"

namespace football {

void Describe(base::Description<SimulationParams>& type) {
  using Self = SimulationParams;
  type.Name("SimulationParams");
  type.Field<&Self::gravity>("Gravity");
  type.Field<&Self::airDrag>("AirDrag");
  type.Field<&Self::onlyHorizontalAirDrag>("OnlyHorizontalAirDrag");
  type.Field<&Self::applyMagnusEffect>("ApplyMagnusEffect");
  type.Field<&Self::magnusEffectFactor>("MagnusEffectFactor");
  type.Field<&Self::bounciness>("Bounciness");
  type.Field<&Self::grassFriction>("GrassFriction");
  type.Field<&Self::grassContactDurationOnBounce>("GrassContactDurationOnBounce");
  type.Field<&Self::momentOfInertiaFactor>("MomentOfInertiaFactor");
  type.Field<&Self::groundedSpeedThreshold>("GroundedSpeedThreshold");
}

PhysicalBall& LooseBall::Replace(const SimulationParams& params) {
  body = std::make_unique<PhysicalBall>(params);
  // Without this, time left from the old ball would push the new one ahead.
  Restart();
  return *body;
}

int32_t LooseBall::Advance(float seconds) {
  if (!body) return 0;
  rest += seconds;
  int32_t advanced = 0;
  // Two and a half ticks of time give two steps, and half a tick stays in rest for the next call.
  for (; rest >= TickDuration; rest -= TickDuration, ++advanced) body->Step();
  ticks += advanced;
  return advanced;
}

void LooseBall::Show() const {
  if (!body || !shown) return;
  shown->SetPosition(body->Position());
  shown->SetRotation(body->Rotation());
}

}  // namespace football
