#pragma once

#include "football/match/RandomGenerator.h"
#include "tools/sandboxes/LooseBall.h"
#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

struct ProxyAiSettings;

// How fast somebody's shots are, from the softest to the hardest.
struct ShootingPowerStatSettings {
  float minSpeed = 0;  // m/s
  float maxSpeed = 0;

  static void Describe(base::Description<ShootingPowerStatSettings>& type);
};

// Shoots from one place at another, as fast as a weak or a strong player would, and measures how near the solver's
// kicks come to their targets. J shoots. The ball bounces off the goals of its scene.
class ShootingTestController final : public PanelBehaviour {
 public:
  struct Accuracy {
    float averageError = 0;       // in metres
    float averageExactError = 0;  // of the kicks that the solver calls exact; not a number where there is none
  };

  Vector3 from = {35, BallRadius, 6};
  Vector3 to = {52.5f, 1.6f, 2.6f};
  Vector3 angularVelocity;  // the curve that is wanted
  float speed = 20;
  ShootingPowerStatSettings minStatsSettings = {16, 24};
  ShootingPowerStatSettings maxStatsSettings = {24, 36};

  ShootingTestController(platform::SceneNode& ball, const ProxyAiSettings& settings) : ball(ball), settings(settings) {}
  const LooseBall& Ball() const { return ball; }

  void ShootWithSpeed(float metresPerSecond);
  void ShootWithPower(const ShootingPowerStatSettings& stats, float powerMultiplier);
  Accuracy MeasureAccuracy(int32_t shots);

  static void Describe(base::Description<ShootingTestController>& type);

 private:
  void OnStart() override;
  void OnUpdate() override;
  void Draw() override;

  float DistanceFactor() const;
  float MeasureShot(float distanceFactor, bool& isExact);

  LooseBall ball;
  const ProxyAiSettings& settings;
  RandomGenerator random{0};
  std::string result;  // of the last measurement
};

}  // namespace football
