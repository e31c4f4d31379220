#include "tools/sandboxes/DravelGoalkeeperTestController.h"

#include "core/helpers/StringFormat.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/GoalkeeperAnimationCommandGenerator.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/Goalkeeper.h"
#include "football/views/DravelAnimationControllerView.h"
#include "platform/Console.h"
#include "platform/debug/Gizmos.h"
#include "platform/debug/Widgets.h"
#include "platform/input/Input.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/GoalkeeperReports.h"

namespace football {
namespace {

namespace gui = platform::gui;
using core::Substitute;
using platform::DebugGizmos;
using platform::KeyCode;

constexpr Vector3 StartPosition = {-52, 0, 0};
constexpr Vector3 GoalCentre = {-52.5f, 0, 0};
constexpr Vector3 ShotPosition = {-22, BallRadius, 0};
constexpr float IntoThePitch = 90;

constexpr base::Color White = {1, 1, 1, 1}, Grey = {0.5f, 0.5f, 0.5f, 1}, Red = {1, 0, 0, 1}, Green = {0, 1, 0, 1},
                      Blue = {0, 0, 1, 1}, Yellow = {1, 0.922f, 0.016f, 1}, Magenta = {1, 0, 1, 1}, Cyan = {0, 1, 1, 1};

void Log(const std::string& text) { platform::WriteToConsole(platform::ConsoleEntry::Info, text); }

// From white for a ball that is met at once to black after two seconds.
base::Color ReactionTimeColor(float seconds) {
  constexpr base::Color Steps[] = {White, Green, Yellow, Red, Magenta};
  constexpr float StepDuration = 0.5f;
  const float step = std::max(seconds, 0.0f) / StepDuration;
  if (!(step < float(std::size(Steps) - 1))) return {0, 0, 0, 1};
  const auto index = size_t(step);
  return base::Lerp(Steps[index], Steps[index + 1], step - float(index));
}

// When a ball that is kicked now comes nearest to a place. Nothing where it passes by.
std::optional<float> FlightTime(const KickDescriptor& kick, Vector3 place) {
  constexpr float Near = 0.5f, Longest = 100;
  PhysicalBall ball;
  ball.KickFromPosition(ShotPosition, kick);
  float before = std::numeric_limits<float>::max();
  for (float time = 0; time < Longest; time += TickDuration) {
    const float distance = Distance(ball.Position(), place);
    if (distance > before && before < Near) return time;
    before = distance;
    ball.Step();
  }
  return std::nullopt;
}

void DrawPlane(const GeometryUtil::Plane& plane, base::Color color) {
  DebugGizmos().SetMatrix(
      base::Matrix4::Transform(plane.normal * plane.constant, Quaternion::LookRotation(plane.normal), {25, 2, 0.2f}));
  DebugGizmos().Cube({0, 1, 0}, {1, 1, 1}, color);
  DebugGizmos().SetMatrix({});
}

}  // namespace

void DravelGoalkeeperTestController::OnStart() {
  DebugGizmos().SetOn(true);
  const auto& view = base::Deref(Node().GetComponent<DravelAnimationControllerView>());
  body = std::static_pointer_cast<DravelGoalkeeperAnimationController>(view.AnimationController());
  interactiveShotTargetPosition = StartPosition + base::Up;
  Reset();
}

void DravelGoalkeeperTestController::Reset() {
  BallController& ball = *Match().ballController;
  Match().ballAuthority->ReleaseTheBall(*body);
  ball.SetExternalOffset({});
  ball.ResetState();
  ball.SetPosition({});
  ball.ApplyInitialState();
  body->SetMatchContext(Match());  // his clips begin anew
  body->SetInitialPosition(StartPosition, IntoThePitch, false);
  body->SetCommand(nullptr);
  ballKicked = false;
  ballTrajectory.clear();
  answer.reset();
}

void DravelGoalkeeperTestController::OnUpdate() {
  ReadKeys();
  if (!isInInteractiveShotMode && !ballKicked) SendBallToDive();
  const Vector3 ball = Match().ballController->GetPosition();
  if (ballKicked && (ballTrajectory.empty() || Distance(ballTrajectory.back(), ball) > 0))
    ballTrajectory.push_back(ball);
  if (showBallTrajectory)
    for (size_t i = 0; i < ballTrajectory.size(); i += 5) DebugGizmos().Sphere(ballTrajectory[i], 0.1f, Grey);
  DrawAnswer();
  ShowContacts();
}

// --- What he is told -------------------------------------------------------------------------------------------------

void DravelGoalkeeperTestController::ReadKeys() {
  const platform::InputState& input = platform::Input();
  if (input.HasKeyGoneDown(KeyCode::Space)) return Reset();
  if (input.HasKeyGoneDown(KeyCode::J)) return isInInteractiveShotMode ? Shoot() : PerformDive();
  if (input.HasKeyGoneDown(KeyCode::L)) return Collect();
  // A frame may hold no tick: what he was told in the last one still has to be seen by one.
  if (Match().CurrentTime().ticks > commandTick && !IsDiving()) Walk();
}

void DravelGoalkeeperTestController::Command(DravelGoalkeeperStateMachineParameters parameters) {
  parameters.orientation = IntoThePitch;
  auto command = Match().memory.New<DravelGoalkeeperAnimationCommand>();
  command->AddEntry(0, parameters);
  body->SetCommand(std::move(command));
  commandTick = Match().CurrentTime().ticks;
}

void DravelGoalkeeperTestController::PerformDive() {
  Command({.ballContactType = ballContactType,
           .ballContactSideDistance = ballContactSideDistance,
           .ballContactHeight = ballContactHeight});
}

void DravelGoalkeeperTestController::Collect() {
  Command({.ballContactType = GoalkeeperBallContactType::Collect, .ballContactSideDistance = 1});
}

// From the command until he has touched the ball, or where it would have been.
bool DravelGoalkeeperTestController::IsDiving() const {
  if (!body->CurrentCommand() || !body->CurrentCommand()->IsKickCommand()) return false;
  const DravelGoalkeeperStateMachineContext& clips = body->StateMachineContext();
  return !clips.currentNode->Metadata().GetHasBallContact() || clips.CurrentNodeContext().TimeToKick() > 0;
}

void DravelGoalkeeperTestController::Walk() {
  struct Arrow {
    KeyCode key;
    float direction;
  };
  constexpr Arrow Arrows[] = {
      {KeyCode::UpArrow, -90}, {KeyCode::RightArrow, 0}, {KeyCode::DownArrow, 90}, {KeyCode::LeftArrow, 180}};
  constexpr float QuarterTurn = 90;
  const platform::InputState& input = platform::Input();
  DravelGoalkeeperStateMachineParameters walk = {.stance = isLow ? GoalkeeperStance::Low : GoalkeeperStance::Mid};
  const auto arrow = std::ranges::find_if(Arrows, [&](const Arrow& each) { return input.IsKeyHeld(each.key); });
  if (!ballKicked && arrow != std::end(Arrows)) {
    walk.speed = input.IsKeyHeld(KeyCode::LeftShift) ? 5 : input.IsKeyHeld(KeyCode::LeftControl) ? 1 : 3;
    const float turn = base::DeltaAngle(body->CurrentTransform().orientation, arrow->direction);
    walk.direction = std::nearbyint(turn / QuarterTurn) * QuarterTurn;
  }
  Command(walk);
}

// --- Balls for him ---------------------------------------------------------------------------------------------------

void DravelGoalkeeperTestController::KickBall(const KickDescriptor& kick, float secondsAgo) {
  PhysicalBall shot;
  shot.KickFromPosition(ShotPosition, kick);
  shot.Tick(secondsAgo);
  BallController& ball = *Match().ballController;
  ball.ResetState();
  ball.SetPosition(shot.Position());
  ball.ApplyInitialState();
  ball.Kick({shot.Velocity(), shot.AngularVelocity(), {}, shot.SimParams()});
  ballKicked = true;
}

// So that ball and hands meet. A dive that takes longer than the ball's flight has to wait for its moment.
void DravelGoalkeeperTestController::SendBallToDive() {
  const DravelGoalkeeperStateMachineContext& clips = body->StateMachineContext();
  if (!clips.currentNode->Metadata().GetHasBallContact() || !IsDiving()) return;
  const DravelNodeContext& clip = clips.CurrentNodeContext();
  const Vector3 contact =
      body->CurrentTransform().TransformPoint(clip.animationSequence.CurrentBallContactInfo().contactPosition);
  RandomGenerator random(0);
  const KickDescriptor kick = PhysicalBallSolver::CalculateKickForHighBallWithInitialSpeedUsingSimulation(
      ShotPosition, contact, ballKickSpeed, PhysicalBallSolver::RandomAngularVelocity(contact - ShotPosition, random));
  const auto flightTime = FlightTime(kick, contact);
  if (!flightTime || *flightTime <= clip.TimeToKick()) return;
  KickBall(kick, *flightTime - clip.TimeToKick());
  body->CurrentCommand()->ballContactSuccess = true;
}

void DravelGoalkeeperTestController::Shoot() {
  if (ballKicked) return;
  RandomGenerator random(0);
  const auto kick = PhysicalBallSolver::CalculateKickForHighBallWithTimeToContact(
      ShotPosition, interactiveShotTargetPosition, interactiveShotFlightTime, random, KickType::Regular,
      PhysicalBallSolver::HorizontalSpinType::Regular, 60);
  if (!kick) return;
  KickBall(*kick);

  constexpr float Rating = 1;
  Log(Substitute("Goalkeeper OVR = {0}", Rating));
  auto dive = base::Deref(Match().goalkeeperCommandGenerator)
                  .ProcessDiveQuery(Match().CurrentTime(), {.goalkeeper = body->GetGoalkeeper(),
                                                            .ball = &Match().ballController->PhysicalBall(),
                                                            .goalPosition = GoalCentre,
                                                            .goalkeeperOVR = Rating});
  if (!dive) return Log("He can't do anything about it");
  const ShotInterceptionSolverResult& solution = dive->interception;
  Log(Substitute("Ticks to contact: {0} ({1:F3})", solution.ticksForBallToReachThePlane,
                 float(solution.ticksForBallToReachThePlane) * TickDuration));
  Log(Substitute("Dive distance: {0}   {1}", solution.diveDistance.x, solution.diveDistance.y));

  answer = Answer{.interception = solution};
  const auto hands = Match().goalkeeperCommandGenerator->CalculateActualBallContactPosition(
      Match().CurrentTime(), *dive->command, {body->StateMachineContext(), body->CurrentTransform()});
  if (hands) answer->divePosition = hands->ballContactPosition;
  Match().ballController->SetExternalOffset(dive->ballOffsetContext);
  body->SetCommand(dive->command);
  commandTick = Match().CurrentTime().ticks;
}

// --- What is seen of it ----------------------------------------------------------------------------------------------

void DravelGoalkeeperTestController::DrawAnswer() const {
  if (!isInInteractiveShotMode) return;
  base::Color aim = {0, 0, 0, 1};
  if (answer) {
    const ShotInterceptionSolverResult& solution = answer->interception;
    const bool isCaught = solution.contactType == GoalkeeperBallContactType::Catch;
    aim = solution.contactOutcome != GoalkeeperDefendOutcome::Success ? Red : isCaught ? Green : Yellow;
    DrawPlane(solution.goalkeeperPlane, Magenta);
    DrawPlane(solution.goalPlane, Cyan);
    DebugGizmos().Sphere(solution.contactPoint, 0.2f, White);
    if (answer->divePosition) DebugGizmos().Sphere(*answer->divePosition, 0.1f, Blue);
  }
  DebugGizmos().Sphere(interactiveShotTargetPosition, 0.1f, aim);
}

// A ball for each clip, where it is met, in the colour of the time until then.
void DravelGoalkeeperTestController::ShowContacts() {
  const GoalkeeperBallContactType wanted = enableAnimationDebug ? ballContactType : GoalkeeperBallContactType::None;
  if (wanted == markedType) return;
  markedType = wanted;
  for (const auto& marker : std::exchange(contactMarkers, {}))
    if (marker) marker->Destroy();
  if (wanted == GoalkeeperBallContactType::None) return;
  for (const GoalkeeperAnimationNode& node : base::Deref(Match().animationLibrary).GoalkeeperNodes()) {
    if (node.Metadata().ballContactType != wanted) continue;
    BallContactInfo contact = node.Animation().data.keyFrames.front().ballContactInfo;
    if (node.Mirrored()) contact.contactPosition.x = -contact.contactPosition.x;
    platform::SceneNode& marker = platform::Scenes().Create(node.ToString());
    auto material = std::make_shared<platform::Material>(platform::Shader::Find("Shaders/Unlit/Color.shader"));
    material->SetColor(ReactionTimeColor(contact.timeToContact));
    marker.AddComponent<platform::MeshRenderer>(platform::MakeSphere(), std::move(material));
    marker.SetPosition(body->CurrentTransform().TransformPoint(contact.contactPosition));
    marker.SetLocalScale({0.2f, 0.2f, 0.2f});
    contactMarkers.emplace_back(&marker);
  }
}

void DravelGoalkeeperTestController::Draw() {
  const gui::Panel panel("Goalkeeper", {.corner = {1, 1}, .width = 330});
  if (!panel || !body) return;
  int32_t mode = isInInteractiveShotMode;
  if (gui::Choice("Mode", mode, std::array<std::string, 2>{"Dives", "Shots"})) isInInteractiveShotMode = mode == 1;
  isInInteractiveShotMode ? DrawShotSettings() : DrawDiveSettings();
  gui::Toggle("Low stance", isLow);
  gui::SameLine();
  gui::Toggle("Ball's way", showBallTrajectory);
  gui::SameLine();
  gui::Toggle("Contacts", enableAnimationDebug);
  DrawReports();
  gui::Note(std::string(isInInteractiveShotMode ? "J shoot" : "J dive") +
            "   L collect   Space begin again\narrows walk   Shift sprint   Ctrl slowly");
}

void DravelGoalkeeperTestController::DrawReports() const {
  if (!gui::Fold("Reports")) return;
  const Goalkeeper& goalkeeper = base::Deref(body->GetGoalkeeper());
  const AnimationTime& now = Match().CurrentTime();
  if (gui::Button("Answers")) Log(GoalkeeperReports::DiveSolutions(goalkeeper, now));
  gui::SameLine();
  if (gui::Button("Stretched clips"))
    platform::WriteToConsole(platform::ConsoleEntry::Error, GoalkeeperReports::WorstDiveTimeScales(goalkeeper, now));
  gui::SameLine();
  if (gui::Button("Missing clips"))
    Log(GoalkeeperReports::AnimationData(base::Deref(Match().animationLibrary).GoalkeeperNodes()));
  gui::Note("They go to the console");
}

void DravelGoalkeeperTestController::DrawDiveSettings() {
  constexpr int32_t Farthest = 5, Highest = 10;
  int32_t type = ballContactType == GoalkeeperBallContactType::Deflect;
  if (gui::Choice("Contact", type, std::array<std::string, 2>{"Catch", "Deflect"}))
    ballContactType = type == 1 ? GoalkeeperBallContactType::Deflect : GoalkeeperBallContactType::Catch;
  gui::Slider("Distance", ballContactSideDistance, 0, Farthest);
  int32_t height = ballContactHeight / 2;  // there are only clips of even ones
  if (gui::Slider("Height", height, 0, Highest / 2)) ballContactHeight = 2 * height;
  gui::Slider("Ball's speed", ballKickSpeed, 10, 45);
}

void DravelGoalkeeperTestController::DrawShotSettings() {
  gui::Slider("Target aside", interactiveShotTargetPosition.z, -4, 4);
  gui::Slider("Target height", interactiveShotTargetPosition.y, 0, 3);
  gui::Slider("Flight time", interactiveShotFlightTime, ShortestFlight, LongestFlight);
  if (!answer) return;
  const ShotInterceptionSolverResult& solution = answer->interception;
  gui::Label(Substitute("{0}: {1} after {2:F2} s", solution.contactOutcome, solution.contactType,
                        float(solution.ticksForBallToReachThePlane) * TickDuration));
}

}  // namespace football
