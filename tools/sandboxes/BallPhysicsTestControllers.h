#pragma once

#include <string>

#include "platform/render/Camera.h"
#include "tools/sandboxes/LooseBall.h"
#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// Launches a ball with a velocity or at a target, and can write down how it flew. J launches it, X kicks it.
class BallPhysicsTestController final : public PanelBehaviour {
 public:
  base::Handle<platform::Camera> mainCam;  // keeps the ball in sight
  Vector3 velocity = {5, 3, 0};
  Vector3 angularVelocity;  // rad/s
  SimulationParams simulationParams = SimulationParams::DefaultWithMagnus();
  Vector3 ballTarget = {16, 1, 6};
  float timeToContact = 1;
  std::string velocityLogFile;  // a line with speed and height for each tick; none while it is empty

  explicit BallPhysicsTestController(platform::SceneNode& ball) : ball(ball) {}
  const LooseBall& Ball() const { return ball; }

  static void Describe(base::Description<BallPhysicsTestController>& type);

 private:
  void OnStart() override;
  void OnUpdate() override;
  void Draw() override;

  void Launch();
  void KickAtTarget();
  void WriteDown();  // this tick, or what is there once the ball rests

  LooseBall ball;
  std::vector<BallState> ballStates;
};

// Solves a kick, writes down its flight, and has the ball repeat that faster or slower. J does it.
class PrecalculatedBallPhysicsTestController final : public PanelBehaviour {
 public:
  base::Handle<platform::Camera> mainCam;
  Vector3 dummyPlayer = {-8, BallRadius, -4};  // from where the ball is kicked
  Vector3 ballTarget = {12, 1, 5};
  float timeToContact = 1;
  float ballTimescale = 1;  // 2: in half the time
  int32_t randomSeed = 0;
  // Of the ball before the kick.
  Vector3 velocity = {5, 3, 0};
  Vector3 angularVelocity;
  SimulationParams simulationParams = SimulationParams::DefaultWithMagnus();

  explicit PrecalculatedBallPhysicsTestController(platform::SceneNode& ball) : ball(ball) {}
  const LooseBall& Ball() const { return ball; }
  const BallTrajectory* Trajectory() const { return trajectory.get(); }  // that the ball repeats, or none

  static void Describe(base::Description<PrecalculatedBallPhysicsTestController>& type);

 private:
  void OnStart() override;
  void OnUpdate() override;
  void Draw() override;

  void Kick();
  void DrawTrajectory() const;

  LooseBall ball;
  std::shared_ptr<const BallTrajectory> trajectory;
};

}  // namespace football
