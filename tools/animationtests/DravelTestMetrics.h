#pragma once

#include "tools/animationtests/TestedPlayer.h"

// How long after one of his inputs a footballer gets somewhere, in seconds.
namespace football {

class DravelTestInputMetric : public DravelTestMetric {
 public:
  int32_t playerIndex = 0;
  int32_t inputIndex = 0;

  std::optional<MetricResult> Evaluate(FootballMatch& match, const DravelTest& test,
                                       DravelTestRunContext& runContext) final;

  static void Describe(base::Description<DravelTestInputMetric>& type);

 protected:
  virtual bool IsReached(const TestedPlayer& player, const DravelTestParametrizedFloatParams& runParams) const = 0;
};

// To a kick of the ball.
class DravelTestKickDurationMetric final : public DravelTestInputMetric {
 public:
  std::string ToString() const override { return "Kick duration"; }
  static void Describe(base::Description<DravelTestKickDurationMetric>& type);

 private:
  bool IsReached(const TestedPlayer& player, const DravelTestParametrizedFloatParams&) const override;
};

class DravelTestPlayerOrientationMetric final : public DravelTestInputMetric {
 public:
  DravelTestParametrizedFloat orientation;
  float orientationTolerance = 1;

  std::string ToString() const override { return "Orientation"; }
  static void Describe(base::Description<DravelTestPlayerOrientationMetric>& type);

 private:
  bool IsReached(const TestedPlayer& player, const DravelTestParametrizedFloatParams& runParams) const override;
};

// To a clip that begins at that speed and doesn't gain any.
class DravelTestAccelerationMetric final : public DravelTestInputMetric {
 public:
  SpeedCategory speed = SpeedCategory::Stop;

  std::string ToString() const override { return "Acceleration"; }
  static void Describe(base::Description<DravelTestAccelerationMetric>& type);

 private:
  bool IsReached(const TestedPlayer& player, const DravelTestParametrizedFloatParams&) const override;
};

class DravelTestAnimationMetric final : public DravelTestInputMetric {
 public:
  std::string animationName;
  bool acceptMirrored = false;

  std::string ToString() const override { return "Animation: " + animationName; }
  static void Describe(base::Description<DravelTestAnimationMetric>& type);

 private:
  bool IsReached(const TestedPlayer& player, const DravelTestParametrizedFloatParams&) const override;
};

// Until he has turned, moves that way and could be told to do something else.
class DravelTestDirectionChangeMetric final : public DravelTestInputMetric {
 public:
  DravelTestParametrizedFloat orientation;
  float orientationTolerance = 1;
  DravelTestParametrizedFloat direction;  // relative to his facing
  std::string speedOrSpeedCategory;       // in m/s, or a parameter of the run

  std::string ToString() const override { return "Direction change"; }
  static void Describe(base::Description<DravelTestDirectionChangeMetric>& type);

 private:
  bool IsReached(const TestedPlayer& player, const DravelTestParametrizedFloatParams& runParams) const override;
};

}  // namespace football
