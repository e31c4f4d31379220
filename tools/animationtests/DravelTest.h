#pragma once

#include "tools/animationtests/DravelTestCondition.h"
#include "tools/animationtests/FootballerInputState.h"

namespace football {

class DravelTestInputController;

// One value of a run that a test lets vary.
class BaseParameterDescriptor {
 public:
  std::string name;

  virtual ~BaseParameterDescriptor() = default;
  virtual int32_t NumberOfSteps() const = 0;
  virtual float GetStepValue(int32_t stepIndex) const = 0;
  virtual float GetMaxValue() const = 0;

  static void Describe(base::Description<BaseParameterDescriptor>& type);
};

class ConstParameterDescriptor final : public BaseParameterDescriptor {
 public:
  float value = 0;

  int32_t NumberOfSteps() const override { return 1; }
  float GetStepValue(int32_t) const override { return value; }
  float GetMaxValue() const override { return value; }

  static void Describe(base::Description<ConstParameterDescriptor>& type);
};

class FloatParameterDescriptor final : public BaseParameterDescriptor {
 public:
  float minValue = 0;
  float maxValue = 0;
  float step = 0;  // 0 for the first value only

  int32_t NumberOfSteps() const override;
  float GetStepValue(int32_t stepIndex) const override { return minValue + step * float(stepIndex); }
  float GetMaxValue() const override { return maxValue; }

  static void Describe(base::Description<FloatParameterDescriptor>& type);
};

class SpeedCategoryParameterDescriptor final : public BaseParameterDescriptor {
 public:
  const std::vector<SpeedCategory>& SelectedCategories() const { return selectedCategories; }
  bool HasCategory(SpeedCategory category) const { return std::ranges::count(selectedCategories, category) > 0; }
  void AddCategory(SpeedCategory category);  // each once, the slowest first
  void SetSelectedCategories(const std::vector<SpeedCategory>& categories);
  void RemoveCategory(SpeedCategory category) { std::erase(selectedCategories, category); }

  int32_t NumberOfSteps() const override { return int32_t(selectedCategories.size()); }
  float GetStepValue(int32_t stepIndex) const override;
  float GetMaxValue() const override;  // throws where no category is selected

  static void Describe(base::Description<SpeedCategoryParameterDescriptor>& type);

 private:
  std::vector<SpeedCategory> selectedCategories;
};

// A short play for the players' animation: some footballers on an empty pitch with a ball, what each is told and when,
// and by what a run is judged. Its numbers may depend on parameters, so that one test is a sweep of runs. Tests are
// files in TestFolderInAssets (DravelTestFiles.h); places are in metres, angles in degrees, times in seconds.
struct DravelTest {
  static constexpr std::string_view TestFolderInAssets = "assets/AnimationTests/";
  static constexpr size_t MaxNumberOfParameters = 10;  // that editors offer

  enum class PlayerAction : int32_t {
    RunDribble,
    Trap,
    Kick,
    StandingTackle,
    SlideTackle,
    Trick,
    Celebrate,
    Position,
    OneTouchKick,
    BallBlock,
  };

  enum class TrapSolverType : int32_t {
    InPlace,
    Intercept,
    ReceiveAtPoint,
    ReceiveAtPointInPlace,
    SimulatedTrap,
    RunningReceive,
  };

  using Params = DravelTestParametrizedFloatParams;
  using Number = DravelTestParametrizedFloat;

  struct Input {
    PlayerAction action = PlayerAction::RunDribble;
    float maxErrorPerSecondForTackle = 0;
    float maxTimeToEnterTackle = 0;
    bool abortBallContactForTackle = false;
    football::TrickType trickType = football::TrickType::None;
    football::DravelTest::TrapSolverType trapSolverType = football::DravelTest::TrapSolverType::InPlace;
    bool useKickAngle = false;  // angles and speed in place of the three velocities
    Number kickVelocityX, kickVelocityY, kickVelocityZ;
    Number kickHorizontalAngle;
    Number kickSpeed;
    Number kickVerticalAngle;
    Vector3 kickSpin;
    bool isHighBall = false;
    bool isTwoTouch = false;
    Number ballHeightIndex;
    Number targetPositionX, targetPositionZ;
    bool shouldStopAtTargetPosition = false;
    SpeedCategory interceptionSpeed = SpeedCategory::Stop;
    Number orientation = "0";
    std::string speedCategoryName = "Stop";  // or a parameter of the run
    Number inputDirection = "0";
    float lookAtDirection = 0;
    bool defensivePosture = false;
    PlayerCelebrationAttitude celebrationAttitude = PlayerCelebrationAttitude::None;
    int32_t attitudeVariantSeed = 0;
    bool isForceInterrupting = false;

    Vector3 GetKickVelocityFromComponents(const Params& parameters) const;
    // Steeper than the angles say: tests are tuned to it.
    Vector3 GetKickVelocityFromAngle(const Params& parameters) const;
    SpeedCategory GetSpeedCategory(const Params& parameters) const;
    FootballerInputState GetFootballerInputState(const Params& parameters) const;

    static void Describe(base::Description<Input>& type);
  };

  struct PlayerInputDescriptor {
    Number time = "0";
    DravelTest::Input input;

    std::string ToString() const;

    static void Describe(base::Description<PlayerInputDescriptor>& type);
  };

  struct PlayerDescriptor {
    std::string name;
    Number initialPositionX, initialPositionZ;
    Number initialOrientation;
    bool hasBall = false;
    std::vector<PlayerInputDescriptor> inputs;

    Vector3 GetInitialPosition(const Params& parameters) const;

    static void Describe(base::Description<PlayerDescriptor>& type);
  };

  struct BallKickDescriptor {
    Number time;
    Number velocityX, velocityY, velocityZ;

    Vector3 GetVelocity(const Params& parameters) const;

    static void Describe(base::Description<BallKickDescriptor>& type);
  };

  std::string assetPath;  // where it is stored; empty for a test that was made in code

  bool dontUseForAutomatedTests = false;
  bool useForSmokeTests = false;
  std::string testCode;
  std::string comment;
  float maxDurationAfterLastInput = 0;  // how long a run goes on
  std::vector<PlayerDescriptor> playerDescriptors;
  Number ballInitialPositionX, ballInitialPositionZ;
  std::vector<BallKickDescriptor> ballKickDescriptors;
  std::vector<std::shared_ptr<DravelTestCondition>> conditions;
  std::vector<std::shared_ptr<DravelTestAggregatedCondition>> aggregatedConditions;
  std::vector<std::shared_ptr<DravelTestMetric>> metrics;
  std::vector<std::shared_ptr<DravelTestImplicitCondition>> implicitConditions;  // not stored
  std::vector<std::shared_ptr<BaseParameterDescriptor>> testParameters;
  std::vector<Params::ExpressionDescriptor> testExpressions;

  std::string Name() const;  // that of its file

  // Makes the other one the same test under its own path, with conditions and metrics of its own. Implicit conditions
  // are left to whoever reads tests.
  void CopyInto(DravelTest& target) const;

  bool ShouldUseInAutomatedTest() const;
  Vector3 GetBallInitialPosition(const Params& parameters) const;

  // The parameters of a run, each in the middle of its values, and the formulas.
  Params GetDefaultParams() const;
  // Of all runs: each combination of the parameters' values.
  std::vector<Params> GetAllParams() const;

  // Hands the footballers of a match their scripts, in their order. The controllers have to outlive its ticks.
  std::vector<std::unique_ptr<DravelTestInputController>> ApplyTestInput(FootballMatchContext& matchContext,
                                                                         const Params& runParams,
                                                                         bool fullLogging) const;

  static void Describe(base::Description<DravelTest>& type);
};

constexpr auto EnumNames(DravelTest::PlayerAction) {
  using enum DravelTest::PlayerAction;
  return std::to_array<base::EnumName<DravelTest::PlayerAction>>({{RunDribble, "RunDribble"},
                                                                  {Trap, "Trap"},
                                                                  {Kick, "Kick"},
                                                                  {StandingTackle, "StandingTackle"},
                                                                  {SlideTackle, "SlideTackle"},
                                                                  {Trick, "Trick"},
                                                                  {Celebrate, "Celebrate"},
                                                                  {Position, "Position"},
                                                                  {OneTouchKick, "OneTouchKick"},
                                                                  {BallBlock, "BallBlock"}});
}

constexpr auto EnumNames(DravelTest::TrapSolverType) {
  using enum DravelTest::TrapSolverType;
  return std::to_array<base::EnumName<DravelTest::TrapSolverType>>({{InPlace, "InPlace"},
                                                                    {Intercept, "Intercept"},
                                                                    {ReceiveAtPoint, "ReceiveAtPoint"},
                                                                    {ReceiveAtPointInPlace, "ReceiveAtPointInPlace"},
                                                                    {SimulatedTrap, "SimulatedTrap"},
                                                                    {RunningReceive, "RunningReceive"}});
}

}  // namespace football
