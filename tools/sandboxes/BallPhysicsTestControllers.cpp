#include "tools/sandboxes/BallPhysicsTestControllers.h"

#include <limits>

#include "core/helpers/StringFormat.h"
#include "football/ball/PhysicalBallSimulation.h"
#include "football/ball/PhysicalBallSolver.h"
#include "platform/Console.h"
#include "platform/debug/Gizmos.h"
#include "platform/debug/Widgets.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/storage/File.h"

namespace football {
namespace {

namespace gui = platform::gui;
using core::Substitute;
using platform::DebugGizmos;
using platform::KeyCode;

constexpr base::Color Red = {1, 0, 0, 1}, Yellow = {1, 0.922f, 0.016f, 1};
constexpr Vector3 KickPosition = {0, BallRadius, 0};

Vector3 OverTheGrass(Vector3 place) { return {place.x, std::max(place.y, BallRadius), place.z}; }

void Follow(const base::Handle<platform::Camera>& camera, const LooseBall& ball) {
  if (camera) camera->Node().LookAt(ball.Body() ? ball.Body()->Position() : KickPosition);
}

void DrawFlight(const LooseBall& ball) {
  if (!ball.Body()) return;
  gui::Label(Substitute("{0:F2} s   {1:F1} m/s   height {2:F2} m", ball.FlightTime(), ball.Body()->Velocity().Length(),
                        ball.Body()->Position().y));
}

}  // namespace

// --- A ball that is launched -----------------------------------------------------------------------------------------

void BallPhysicsTestController::Describe(base::Description<BallPhysicsTestController>& type) {
  using Self = BallPhysicsTestController;
  type.Name("BallPhysicsTestController");
  type.Field<&Self::velocity>("Velocity");
  type.Field<&Self::angularVelocity>("AngularVelocity");
  type.Field<&Self::simulationParams>("SimulationParams");
  type.Field<&Self::ballTarget>("BallTarget");
  type.Field<&Self::timeToContact>("TimeToContact");
  type.Field<&Self::velocityLogFile>("VelocityLogFile");
}

void BallPhysicsTestController::OnStart() {
  platform::Time().SetTargetFrameRate(60);
  DebugGizmos().SetOn(true);
}

void BallPhysicsTestController::OnUpdate() {
  const platform::InputState& input = platform::Input();
  if (input.HasKeyGoneDown(KeyCode::J))
    Launch();
  else if (input.HasKeyGoneDown(KeyCode::X))
    KickAtTarget();
  else if (ball.Advance(platform::Time().Delta()) > 0 && !velocityLogFile.empty())
    WriteDown();
  ball.Show();
  Follow(mainCam, ball);
  DebugGizmos().Sphere(OverTheGrass(ballTarget), 0.25f, Yellow);
}

void BallPhysicsTestController::Launch() {
  PhysicalBall& launched = ball.Replace(simulationParams);
  launched.SetVelocity(velocity);
  launched.SetAngularVelocity(angularVelocity);
}

void BallPhysicsTestController::KickAtTarget() {
  const KickDescriptor kick = PhysicalBallSolver::CalculateKickForHighBallWithTimeToContactUsingSimulation(
      KickPosition, OverTheGrass(ballTarget), timeToContact, angularVelocity);
  ball.Replace().KickFromPosition(KickPosition, kick);
}

void BallPhysicsTestController::WriteDown() {
  const BallState& now = ball.Body()->CurrentBallState();
  if (Vector2{now.velocity.x, now.velocity.z}.Length() != 0) {
    ballStates.push_back(now);
    return;
  }
  if (ballStates.empty()) return;
  std::string text;
  for (const BallState& state : std::exchange(ballStates, {}))
    text += Substitute("{0} {1}\n", Vector2{state.velocity.x, state.velocity.y}.Length(), state.position.y);
  platform::WriteFile(velocityLogFile, text);
  platform::WriteToConsole(platform::ConsoleEntry::Info,
                           Substitute("Log file written ({0} lines)", std::ranges::count(text, '\n')));
}

void BallPhysicsTestController::Draw() {
  const gui::Panel panel("Ball", {.corner = {1, 1}, .width = 400});
  if (!panel) return;
  gui::Inspector(*this);
  if (gui::Button("Launch")) Launch();
  gui::SameLine();
  if (gui::Button("Kick it to the target")) KickAtTarget();
  DrawFlight(ball);
  gui::Note("J launch   X kick it to the target");
}

// --- A ball that repeats a flight ------------------------------------------------------------------------------------

void PrecalculatedBallPhysicsTestController::Describe(base::Description<PrecalculatedBallPhysicsTestController>& type) {
  using Self = PrecalculatedBallPhysicsTestController;
  type.Name("PrecalculatedBallPhysicsTestController");
  type.Field<&Self::dummyPlayer>("DummyPlayer");
  type.Field<&Self::ballTarget>("BallTarget");
  type.Field<&Self::timeToContact>("TimeToContact");
  type.Field<&Self::ballTimescale>("BallTimescale");
  type.Field<&Self::randomSeed>("RandomSeed");
  type.Field<&Self::velocity>("Velocity");
  type.Field<&Self::angularVelocity>("AngularVelocity");
  type.Field<&Self::simulationParams>("SimulationParams");
}

void PrecalculatedBallPhysicsTestController::OnStart() {
  platform::Time().SetTargetFrameRate(60);
  DebugGizmos().SetOn(true);
}

void PrecalculatedBallPhysicsTestController::OnUpdate() {
  if (platform::Input().HasKeyGoneDown(KeyCode::J))
    Kick();
  else
    ball.Advance(platform::Time().Delta());
  ball.Show();
  Follow(mainCam, ball);
  DrawTrajectory();
}

void PrecalculatedBallPhysicsTestController::Kick() {
  PhysicalBall& kicked = ball.Replace(simulationParams);
  trajectory = nullptr;
  kicked.SetVelocity(velocity);
  kicked.SetAngularVelocity(angularVelocity);
  kicked.SetPosition(OverTheGrass(dummyPlayer));

  const auto ticks = int32_t(std::nearbyint(timeToContact / TickDuration));
  RandomGenerator random(randomSeed);
  const auto kick = PhysicalBallSolver::CalculateKickForHighBallWithTimeToContact(
      kicked.Position(), ballTarget, float(ticks) * TickDuration, random, KickType::Regular,
      PhysicalBallSolver::HorizontalSpinType::Regular, 60, PhysicalBallSolver::Tolerance, simulationParams);
  if (!kick || ticks <= 0 || !(ballTimescale > 0)) return;

  PhysicalBall copy = kicked.Clone();
  copy.Kick(*kick);
  PhysicalBallSimulation simulation;
  simulation.LoadBallState(copy);
  trajectory = std::make_shared<const BallTrajectory>(PrecalculatedUtil::TimeStretchTrajectory(
      simulation.GetTrajectory(ticks, std::numeric_limits<float>::max()), ballTimescale));
  kicked.Kick(KickDescriptor(trajectory));
}

void PrecalculatedBallPhysicsTestController::DrawTrajectory() const {
  if (!trajectory || !ball.Body()->InPrecalculatedMode()) {
    DebugGizmos().Sphere(OverTheGrass(dummyPlayer), 0.25f, Red);
    return DebugGizmos().Sphere(ballTarget, 0.25f, Yellow);
  }
  const auto current = size_t(std::nearbyint(ball.FlightTime() / TickDuration));
  for (size_t i = 0; i < trajectory->size(); ++i)
    DebugGizmos().Sphere((*trajectory)[i].position, i == current ? 0.2f : BallRadius, i == current ? Red : Yellow);
}

void PrecalculatedBallPhysicsTestController::Draw() {
  const gui::Panel panel("Recorded kick", {.corner = {1, 1}, .width = 400});
  if (!panel) return;
  gui::Inspector(*this);
  if (gui::Button("Kick")) Kick();
  DrawFlight(ball);
  if (trajectory) gui::Label(Substitute("{0} recorded ticks", trajectory->size()));
  gui::Note("J kick it, and repeat how it would fly");
}

}  // namespace football
