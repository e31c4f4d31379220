/*
 * Kicks a ball from one place to another with the solver's kicks, and tests the solver on many
 * random shots. The buttons and the J key all end in ShootWithSpeed, which restarts the visible
 * ball; OnUpdate then moves it on. Measuring uses balls of its own and leaves the visible one
 * alone. Both draw from the same random generator, so a measurement also changes what later shots
 * draw.
 */
#include "tools/sandboxes/ShootingTestController.h"

#include "core/helpers/StringFormat.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/animation/GeometryUtilities.h"
#include "football/ball/PhysicalColliderView.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/match/FootballMath.h"
#include "platform/Console.h"
#include "platform/debug/Gizmos.h"
#include "platform/debug/Widgets.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

namespace football {

namespace gui = platform::gui;

void ShootingPowerStatSettings::Describe(base::Description<ShootingPowerStatSettings>& type) {
  type.Name("ShootingPowerStatSettings");
  type.Field<&ShootingPowerStatSettings::minSpeed>("MinSpeed");
  type.Field<&ShootingPowerStatSettings::maxSpeed>("MaxSpeed");
}

// The panel's inspector works on this description, so a field has to be listed here to be edited
// there.
void ShootingTestController::Describe(base::Description<ShootingTestController>& type) {
  using Self = ShootingTestController;
  type.Name("ShootingTestController");
  type.Field<&Self::from>("From");
  type.Field<&Self::to>("To");
  type.Field<&Self::angularVelocity>("AngularVelocity");
  type.Field<&Self::speed>("Speed");
  type.Field<&Self::minStatsSettings>("MinStatsSettings");
  type.Field<&Self::maxStatsSettings>("MaxStatsSettings");
}

void ShootingTestController::OnStart() {
  platform::Time().SetTargetFrameRate(60);
  platform::DebugGizmos().SetOn(true);
  PhysicalBall& body = ball.Replace();
  body.SetPosition(from);
  for (auto* view : platform::Scenes().All<PhysicalColliderView>()) {
    // The view has to be initialized before its collider is asked for.
    view->Initialize();
    body.RegisterCollider(view->Collider());
  }
}

void ShootingTestController::OnUpdate() {
  // In the frame of the kick the ball isn't advanced, so it is first shown where it starts.
  if (platform::Input().HasKeyGoneDown(platform::KeyCode::J))
    ShootWithSpeed(speed);
  else
    ball.Advance(platform::Time().Delta());
  ball.Show();
  platform::DebugGizmos().Sphere(to, 0.2f, base::Color{1, 0.922f, 0.016f, 1});
}

// Needs the body that OnStart makes.
void ShootingTestController::ShootWithSpeed(float metresPerSecond) {
  PhysicalBall& body = *ball.Body();
  body.ResetState();
  ball.Restart();
  body.KickFromPosition(
      from, ShootSolverAPI::CalculateKickDescriptorWithSpeed(from, to, metresPerSecond, angularVelocity, random, true));
}

void ShootingTestController::ShootWithPower(const ShootingPowerStatSettings& stats, float powerMultiplier) {
  // The clamp keeps the speed within the player's range. For speeds of 16 to 24, a power of 0.5
  // gives 20 m/s, and a product above 1 still gives 24.
  const float power = base::Clamp01(DistanceFactor() * powerMultiplier);
  ShootWithSpeed(stats.minSpeed + (stats.maxSpeed - stats.minSpeed) * power);
}

// Players hit the ball harder from afar.
float ShootingTestController::DistanceFactor() const {
  const float distance = GFUtil::DistHorizontal(from, to);
  const float bias = settings.shotDistanceBias;
  // A bias of 0.4 gives 0.6 at the near limit, 0.8 halfway and 1 at the far limit. A bias of 0
  // makes the distance irrelevant.
  return 1 - bias +
         bias * GFUtil::NormalizedClamp(distance, settings.shotGoalDistMinValue, settings.shotGoalDistMaxValue);
}

// --- How exact the solver is -----------------------------------------------------------------------------------------

ShootingTestController::Accuracy ShootingTestController::MeasureAccuracy(int32_t shots) {
  Accuracy accuracy;
  int32_t exact = 0;
  // Depends on the panel's from and to, not on the random origins, so one value serves all shots.
  const float distanceFactor = DistanceFactor();
  for (int32_t i = 0; i < shots; ++i) {
    bool isExact = false;
    const float error = MeasureShot(distanceFactor, isExact);
    accuracy.averageError += error / float(shots);
    if (!isExact) continue;
    accuracy.averageExactError += error;
    ++exact;
  }
  accuracy.averageExactError /= float(exact);
  return accuracy;
}

// How far a shot from somewhere before the right goal passes its target.
float ShootingTestController::MeasureShot(float distanceFactor, bool& isExact) {
  constexpr Vector3 GoalCentre = {52.5f, 0, 0};
  constexpr float HighestAngle = 30, HardestShot = 45;
  constexpr float ExactBelow = 0.0001f;
  constexpr int32_t MostTicks = 10000;

  // The order of the random draws decides which shots a seed yields; changing it makes results
  // incomparable with earlier ones.
  const float angle = random.Range(-45.0f, 45.0f) * base::DegreesToRadians;
  const float distance = random.Range(5.0f, 35.0f);
  const float height = random.Range(BallRadius, 1.0f);
  // The angle is measured from the line straight out of the goal. A distance of 20 at 0 degrees
  // starts at x = 32.5, z = 0, and at 45 degrees at about x = 38.4, z = 14.1.
  const Vector3 origin = {GoalCentre.x - distance * std::cos(angle), height, distance * std::sin(angle)};
  const Vector3 target = ShootBehaviour::LimitShootingTargetWithAngle(origin, to, HighestAngle);
  // With a factor of 0.8, the speeds lie between 28.8 and 36 m/s.
  const float shotSpeed = distanceFactor * random.Range(0.8f, 1.0f) * HardestShot;

  const KickDescriptor kick =
      ShootSolverAPI::CalculateKickDescriptorWithSpeed(origin, target, shotSpeed, angularVelocity, random, true);
  isExact = kick.positionDelta.Length() < ExactBelow;

  // None of the scene's colliders are registered with this ball, so the goals can't deflect it.
  PhysicalBall shot;
  shot.KickFromPosition(origin, kick);
  const float toTarget = Distance(origin, target);
  Vector3 before = origin;
  // Ends with the first tick that takes the ball farther from its origin than the target is. The
  // limit on ticks ends shots that never get that far.
  for (int32_t tick = 0; tick < MostTicks && Distance(origin, shot.Position()) <= toTarget; ++tick) {
    before = shot.Position();
    shot.Step();
  }
  // The ball passes the target between two ticks, so the last step is measured as a segment. If
  // only positions at ticks counted, a ball that moves 0.5 m per tick could seem up to 0.25 m off
  // without being so.
  return Distance(target, GeometryUtilities::CalculateClosestPointOnSegment(target, before, shot.Position()));
}

// --- Its panel -------------------------------------------------------------------------------------------------------

void ShootingTestController::Draw() {
  // The label of the button below names the same number.
  constexpr int32_t MeasuredShots = 1000;
  const gui::Panel panel("Shots", {.corner = {1, 1}, .width = 400});
  if (!panel) return;
  gui::Inspector(*this);
  if (gui::Button("Shoot")) ShootWithSpeed(speed);
  const float soft = settings.shotMinPowerMultiplier, hard = settings.shotMaxPowerMultiplier;
  if (gui::Button("Weak, soft")) ShootWithPower(minStatsSettings, soft);
  gui::SameLine();
  if (gui::Button("Weak, hard")) ShootWithPower(minStatsSettings, hard);
  gui::SameLine();
  if (gui::Button("Strong, soft")) ShootWithPower(maxStatsSettings, soft);
  gui::SameLine();
  if (gui::Button("Strong, hard")) ShootWithPower(maxStatsSettings, hard);
  // There may be no body yet when the panel is drawn.
  gui::Label(core::Substitute("{0:F1} m/s", ball.Body() ? ball.Body()->Velocity().Length() : 0));
  if (gui::Button("Measure 1000 shots")) {
    // All the shots are computed within this frame, which lasts as long as they take.
    const Accuracy accuracy = MeasureAccuracy(MeasuredShots);
    result =
        core::Substitute("AVG ERROR: {0}, AVG SUCCESS ERROR: {1}", accuracy.averageError, accuracy.averageExactError);
    platform::WriteToConsole(platform::ConsoleEntry::Error, result);
  }
  if (!result.empty()) gui::Label(result);
  gui::Note("J shoot   right button, wheel, W A S D Q E camera");
}

}  // namespace football
