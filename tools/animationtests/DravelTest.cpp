/*
 * Turns a test into what its runs need: sets of parameter values, starting places, velocities and
 * timed scripts for the footballers. GetAllParams spreads the parameters into one Params per run,
 * and the getters that take a Params work out the test's numbers for that run. ApplyTestInput does
 * this for the scripts and gives each footballer a controller of his own. These methods leave the
 * test as it is, so it can serve one run after another.
 */
#include "tools/animationtests/DravelTest.h"

#include <filesystem>

#include "base/Rounding.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/match/FootballMath.h"
#include "tools/animationtests/DravelTestFiles.h"
#include "tools/animationtests/DravelTestInputController.h"

namespace football {

// --- Parameters ------------------------------------------------------------------------------------------------------

int32_t FloatParameterDescriptor::NumberOfSteps() const {
  // Both ends count: 0 to 1 by 0.25 is 4 + 1 = 5 values. Rounding keeps the last one when the
  // division comes out just under a whole number. If the step doesn't fit the range, the last
  // value can miss maxValue: 0 to 1 by 0.6 gives 0, 0.6 and 1.2.
  return step == 0 ? 1 : base::ToNearestEven((maxValue - minValue) / step) + 1;
}

void SpeedCategoryParameterDescriptor::AddCategory(SpeedCategory category) {
  if (HasCategory(category)) return;
  selectedCategories.push_back(category);
  // GetMaxValue takes the last element for the fastest, so the order has to be restored after each
  // addition.
  std::ranges::sort(selectedCategories);
}

void SpeedCategoryParameterDescriptor::SetSelectedCategories(const std::vector<SpeedCategory>& categories) {
  selectedCategories.clear();
  // Goes through AddCategory so that duplicates and any order are fine in the given list.
  for (const SpeedCategory category : categories) AddCategory(category);
}

float SpeedCategoryParameterDescriptor::GetStepValue(int32_t stepIndex) const {
  // An index past the end gives the fastest category. With nothing selected even index 0 is past
  // the end, so GetMaxValue throws, and so do GetDefaultParams and GetAllParams for such a test.
  return stepIndex < NumberOfSteps() ? float(base::At(selectedCategories, stepIndex)) : GetMaxValue();
}

float SpeedCategoryParameterDescriptor::GetMaxValue() const {
  if (selectedCategories.empty()) throw base::Exception("No speed values specified for parameter " + name);
  return float(selectedCategories.back());
}

// --- Scripts ---------------------------------------------------------------------------------------------------------

Vector3 DravelTest::Input::GetKickVelocityFromComponents(const Params& parameters) const {
  return {kickVelocityX.GetValue(parameters), kickVelocityY.GetValue(parameters), kickVelocityZ.GetValue(parameters)};
}

Vector3 DravelTest::Input::GetKickVelocityFromAngle(const Params& parameters) const {
  const auto [aside, ahead] = SinCos(kickHorizontalAngle.GetValue(parameters) * base::DegreesToRadians);
  // The horizontal part keeps its length of 1 whatever the vertical angle is, so the ball leaves
  // at the arctangent of this sine: 30 degrees give about 26.6, and 90 give 45. Normalizing then
  // makes the length of the result kickSpeed alone.
  const float up = Sin(kickVerticalAngle.GetValue(parameters) * base::DegreesToRadians);
  return Vector3{aside, up, ahead}.Normalized() * kickSpeed.GetValue(parameters);
}

SpeedCategory DravelTest::Input::GetSpeedCategory(const Params& parameters) const {
  return football::GetSpeedCategory(parameters, speedCategoryName);
}

FootballerInputState DravelTest::Input::GetFootballerInputState(const Params& parameters) const {
  using enum PlayerAction;
  using Solver = football::DravelTest::TrapSolverType;
  // The solver counts only for actions that receive the ball; one set on another action has no
  // effect. A solver can raise several flags: ReceiveAtPointInPlace is simulated, at the target
  // point and in place, while Intercept raises none of the four.
  const auto receivesBy = [&](std::initializer_list<Solver> solvers) {
    return (action == Trap || action == OneTouchKick) && std::ranges::count(solvers, trapSolverType) > 0;
  };
  // The index may come from a formula, so its fraction is cut off: 1.9 picks range 1. The middle
  // of that range becomes the contact height.
  const auto heightIndex = base::Truncate(ballHeightIndex.GetValue(parameters));
  // Numbers are worked out whatever the action is, except that only one of the two kick
  // descriptions is read. A parameter missing for a field that the action doesn't use can
  // therefore still matter.
  return {
      .isReceiving = action == Trap,
      .isSimulatedReceiving = receivesBy(
          {Solver::ReceiveAtPoint, Solver::ReceiveAtPointInPlace, Solver::SimulatedTrap, Solver::RunningReceive}),
      .isReceivingAtTargetPoint = receivesBy({Solver::ReceiveAtPoint, Solver::ReceiveAtPointInPlace}),
      .isInPlaceReceiving = receivesBy({Solver::InPlace, Solver::ReceiveAtPointInPlace}),
      .isRunningReceive = receivesBy({Solver::RunningReceive}),
      .isStandingTackling = action == StandingTackle,
      .isSlideTackling = action == SlideTackle,
      .isForceInterrupting = isForceInterrupting,
      .isGoingToPosition = action == Position,
      .isOneTouchKicking = action == OneTouchKick,
      .isBallBlocking = action == BallBlock,
      .maxErrorPerSecondForTackle = maxErrorPerSecondForTackle,
      .maxTimeToEnterTackle = maxTimeToEnterTackle,
      .abortBallContactForTackle = abortBallContactForTackle,
      .trickType = trickType,
      .isKicking = action == Kick,
      .kickVelocity = useKickAngle ? GetKickVelocityFromAngle(parameters) : GetKickVelocityFromComponents(parameters),
      .kickSpin = kickSpin,
      .isHighBall = isHighBall,
      .isTwoTouch = isTwoTouch,
      .ballContactHeight = DravelPlayerConsts::GetBallContactRangeForHeightIndex(heightIndex).Mid(),
      .targetPosition = {targetPositionX.GetValue(parameters), targetPositionZ.GetValue(parameters)},
      .shouldStopAtTargetPosition = shouldStopAtTargetPosition,
      .interceptionSpeed = interceptionSpeed,
      .orientation = orientation.GetValue(parameters),
      .speedCategory = GetSpeedCategory(parameters),
      .inputDirection = inputDirection.GetValue(parameters),
      .lookAtDirection = lookAtDirection,
      .defensivePosture = defensivePosture,
      .celebrationAttitude = celebrationAttitude,
      .attitudeVariantSeed = attitudeVariantSeed,
  };
}

std::string DravelTest::PlayerInputDescriptor::ToString() const {
  const std::string text = core::Substitute("[{0}] {1}", time, input.action);
  if (input.action != PlayerAction::RunDribble) return text;
  return core::Substitute("{0} {1} {2}", text, input.speedCategoryName, input.inputDirection);
}

Vector3 DravelTest::PlayerDescriptor::GetInitialPosition(const Params& parameters) const {
  return {initialPositionX.GetValue(parameters), 0, initialPositionZ.GetValue(parameters)};
}

Vector3 DravelTest::BallKickDescriptor::GetVelocity(const Params& parameters) const {
  return {velocityX.GetValue(parameters), velocityY.GetValue(parameters), velocityZ.GetValue(parameters)};
}

// --- The test --------------------------------------------------------------------------------------------------------

std::string DravelTest::Name() const { return std::filesystem::path(assetPath).stem().string(); }

void DravelTest::CopyInto(DravelTest& target) const {
  RegisterElementClasses();
  const auto separate = [](auto& list) {
    // Copying the test copies only the pointers in these lists. Each element is cloned so that
    // editing one test doesn't change the other.
    for (auto& element : list) element = CloneElement(element);
  };
  DravelTest copy = *this;
  separate(copy.conditions);
  separate(copy.aggregatedConditions);
  separate(copy.metrics);
  separate(copy.testParameters);
  // Taken from the target only after all the cloning is done: if a clone throws, the target is
  // still whole.
  copy.assetPath = std::move(target.assetPath);
  copy.implicitConditions = std::move(target.implicitConditions);
  target = std::move(copy);
}

bool DravelTest::ShouldUseInAutomatedTest() const {
  // Metrics alone are not enough, as they don't decide whether a run passed.
  return !dontUseForAutomatedTests && (!conditions.empty() || !aggregatedConditions.empty());
}

Vector3 DravelTest::GetBallInitialPosition(const Params& parameters) const {
  // The centre is one radius up, so the ball starts resting on the ground at height 0.
  return {ballInitialPositionX.GetValue(parameters), BallRadius, ballInitialPositionZ.GetValue(parameters)};
}

DravelTest::Params DravelTest::GetDefaultParams() const {
  Params parameters;
  for (const auto& parameter : testParameters)
    parameters.AddVariable(parameter->name, parameter->GetStepValue(parameter->NumberOfSteps() / 2));
  for (const auto& expression : testExpressions) parameters.AddExpression(expression.name, expression.value);
  return parameters;
}

std::vector<DravelTest::Params> DravelTest::GetAllParams() const {
  // Starts from the defaults, so each run already has all variables and formulas, and a test
  // without parameters still gets one run.
  std::vector<Params> all = {GetDefaultParams()};
  for (const auto& parameter : testParameters) {
    // Each pass replaces every set so far by one copy per value of the parameter: with 3 and 2
    // values the list grows from 1 to 3 to 6. The last parameter changes fastest from run to run.
    const auto before = std::exchange(all, {});
    for (const Params& one : before)
      for (int32_t step = 0; step < parameter->NumberOfSteps(); ++step)
        all.emplace_back(one).SetNewVariableValue(parameter->name, parameter->GetStepValue(step));
  }
  return all;
}

std::vector<std::unique_ptr<DravelTestInputController>> DravelTest::ApplyTestInput(FootballMatchContext& matchContext,
                                                                                   const Params& runParams,
                                                                                   bool fullLogging) const {
  std::vector<std::unique_ptr<DravelTestInputController>> controllers;
  for (BaseFootballPlayer* player : matchContext.footballPlayers) {
    if (!player) continue;
    // Empty places in the match use up no descriptor, since the index is the number of controllers
    // made so far: with footballers in places 0 and 2, the second gets descriptor 1. There must be
    // a descriptor for each footballer.
    const PlayerDescriptor& descriptor = base::At(playerDescriptors, int64_t(controllers.size()));
    auto& controller = controllers.emplace_back(
        std::make_unique<DravelTestInputController>(matchContext, dynamic_cast<FootballPlayer&>(*player), fullLogging));
    auto& script = controller->prerecordedInputStates;
    for (const PlayerInputDescriptor& input : descriptor.inputs)
      script.push_back({input.time.GetValue(runParams), input.input.GetFootballerInputState(runParams)});
    // Times can depend on parameters, so the order is known only for a given run. Inputs with
    // equal times stay in the order in which the test lists them.
    std::ranges::stable_sort(script, {}, &DravelTestInputController::PrerecordedInputState::time);
  }
  return controllers;
}

}  // namespace football
