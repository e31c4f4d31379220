#include "assets/clips/Course.h"

#include "assets/clips/Figure.h"
#include "base/math/Scalar.h"
#include "base/math/SmoothStep.h"

namespace clips {
namespace {

constexpr float StepTime = 1 / 480.0f;

}  // namespace

float SmoothStep(float from, float to, float value) {
  if (from >= to) return value < to ? 0 : 1;
  return base::SmoothStep(base::InverseLerp(from, to, value));
}

Vector3 Root::ToClip(Vector3 local) const { return position + Turned(local, orientation); }
Vector3 Root::ToLocal(Vector3 inClip) const { return Turned(inClip - position, -orientation); }

Course::Course(const Plan& plan) : plan(plan) {
  Vector3 position;
  for (float time = 0; time < plan.length + StepTime; time += StepTime) {
    positions.push_back(position);
    position += VelocityBy(time + StepTime / 2) * StepTime;
  }
}

float Course::OrientationAt(float time) const {
  return plan.turn * SmoothStep(plan.turnStart * plan.length, plan.turnEnd * plan.length, time);
}

Vector3 Course::VelocityBy(float time) const {
  const Vector3 from = Turned(base::Forward * plan.from.speed, plan.from.direction);
  const Vector3 to = Turned(base::Forward * plan.to.speed, plan.turn + plan.to.direction);
  const float share = plan.length > 0 ? time / plan.length : 0;
  const float dip = 1 - SmoothStep(0, 0.5f, std::abs(share - plan.slowestAt));
  const float changed =
      SmoothStep(0, 1, std::pow(base::InverseLerp(plan.speedStart, plan.speedEnd, share), 1 / plan.haste));
  const Vector3 onward = base::Lerp(from, to, changed) * base::Lerp(1, plan.slowest, share > 0 && share < 1 ? dip : 0);
  const float duration = plan.stepEnd - plan.stepStart, t = (share - plan.stepStart) / duration;
  return t <= 0 || t >= 1 ? onward : onward + plan.step * (30 * t * t * (1 - t) * (1 - t) / (duration * plan.length));
}

Root Course::At(float time) const {
  if (time < 0) return {VelocityBy(0) * time, 0};
  const float end = StepTime * float(positions.size() - 1);
  if (time >= end) return {positions.back() + VelocityBy(plan.length) * (time - end), plan.turn};
  const float step = time / StepTime;
  const auto index = std::min(size_t(step), positions.size() - 2);
  const Vector3 onward = (positions[index + 1] - positions[index]) * (step - float(index));
  return {positions[index] + onward, OrientationAt(time)};
}

Vector3 Course::Velocity(float time) const { return VelocityBy(time); }

Vector3 Course::Acceleration(float time) const {
  constexpr float Reach = 0.09f;
  const Vector3 change = (VelocityBy(time + Reach) - VelocityBy(time - Reach)) / (2 * Reach);
  return Turned(change, -OrientationAt(time));
}

float Course::TurnRate(float time) const {
  constexpr float Reach = 0.04f;
  return (OrientationAt(time + Reach) - OrientationAt(time - Reach)) / (2 * Reach);
}

}  // namespace clips
