#include <gmock/gmock.h>

#include "tools/animationtests/DravelTest.h"

namespace football {
namespace {

using Params = DravelTestParametrizedFloatParams;
using Number = DravelTestParametrizedFloat;

Params TwoAndThree() {
  Params params;
  params.AddVariable("a", 2);
  params.AddVariable("b", 3);
  params.AddExpression("sum", "a + b");
  params.AddExpression("sums", "sum * 2");
  return params;
}

TEST(DravelTestParametrizedFloat, WorksOutFormulas) {
  const Params params = TwoAndThree();
  for (const auto& [formula, value] : {std::pair{"", 0.0f},
                                       {" 1.5e1 ", 15.0f},
                                       {"a*2+b/4", 4.75f},
                                       {"8-a-1", 5.0f},
                                       {"2*-b", -6.0f},
                                       {"-(a + b) * (a - b) / .5", 10.0f},
                                       {"sum", 5.0f}})
    EXPECT_FLOAT_EQ(Number(formula).GetValue(params), value) << formula;
  // A formula's name stands for it only alone, and only once.
  for (const char* formula : {"sum + 1", "sums", "a +", "(a", "a b", "2a", "c"})
    EXPECT_ANY_THROW(Number(formula).GetValue(params)) << formula;
}

TEST(DravelTestParametrizedFloat, FollowsTheParametersAndItsFormula) {
  Params params = TwoAndThree();
  Number number = "a";
  EXPECT_EQ(number.GetValue(params), 2);
  params.SetNewVariableValue("a", 7);
  EXPECT_EQ(number.GetValue(params), 7);
  number.SetExpression("sum");
  EXPECT_EQ(number.GetValue(params), 10);
  params.SetNewExpressionValue("sum", "b");
  EXPECT_EQ(number.GetValue(params), 3);
  Params other = params;
  other.SetNewVariableValue("b", 4);
  EXPECT_EQ(number.GetValue(other), 4);
  EXPECT_EQ(number.GetValue(params), 3);
}

TEST(DravelTestParametrizedFloat, SaysWhatARunLacks) {
  try {
    Number("a + c").GetValue(TwoAndThree());
    FAIL();
  } catch (const base::Exception& error) {
    EXPECT_THAT(error.Message(),
                testing::AllOf(testing::StartsWith("Error evaluating expression 'a + c' with variables "
                                                   "((a: 2.000), (b: 3.000)). Exception caught: "),
                               testing::HasSubstr("There is no c")));
  }
}

TEST(DravelExpressionParser, KnowsNoSigns) {
  const Params params = TwoAndThree();
  for (const auto& [formula, value] :
       {std::pair{"a*2+b/4", 4.75f}, {"8-2-1", 5.0f}, {"-3", -3.0f}, {"2*-3", -3.0f}, {" b ", 3.0f}, {"", 0.0f}})
    EXPECT_FLOAT_EQ(DravelExpressionParser::ParseExpression(formula)->Evaluate(params), value) << formula;
  EXPECT_THROW(DravelExpressionParser::ParseExpression("c")->Evaluate(params), base::Exception);
}

TEST(DravelTest, SweepsItsParameters) {
  DravelTest test;
  auto angle = std::make_shared<FloatParameterDescriptor>();
  angle->name = "angle";
  angle->maxValue = 1;
  angle->step = 0.25f;
  auto speed = std::make_shared<SpeedCategoryParameterDescriptor>();
  speed->name = "speed";
  speed->SetSelectedCategories({SpeedCategory::Sprint, SpeedCategory::Jog, SpeedCategory::Jog});
  test.testParameters = {angle, speed};

  EXPECT_EQ(test.GetDefaultParams().ToString(), "angle: 0.500, speed: 4.000");
  const auto all = test.GetAllParams();
  ASSERT_EQ(all.size(), 10u);
  EXPECT_EQ(all.front().ToString(), "angle: 0.000, speed: 2.000");
  EXPECT_EQ(all.back().ToString(), "angle: 1.000, speed: 4.000");
  EXPECT_FALSE(all.front().SameVariables(all.back()));

  angle->step = 0;  // nothing to sweep
  EXPECT_EQ(test.GetAllParams().size(), 2u);
}

TEST(DravelTest, TurnsScriptsIntoInput) {
  Params params;
  params.AddVariable("pace", 2.7f);
  DravelTest::Input input;
  for (const auto& [name, speed] :
       {std::pair{"rUN", SpeedCategory::Run}, {"3", SpeedCategory::Run}, {"pace", SpeedCategory::Jog}}) {
    input.speedCategoryName = name;
    EXPECT_EQ(input.GetFootballerInputState(params).speedCategory, speed) << name;
  }
  input.action = DravelTest::PlayerAction::Trap;
  input.trapSolverType = DravelTest::TrapSolverType::ReceiveAtPointInPlace;
  input.useKickAngle = true;
  input.kickHorizontalAngle = "90";
  input.kickSpeed = "10";
  const FootballerInputState state = input.GetFootballerInputState(params);
  EXPECT_TRUE(state.isReceiving && state.isSimulatedReceiving && state.isReceivingAtTargetPoint &&
              state.isInPlaceReceiving && !state.isRunningReceive && !state.isKicking);
  EXPECT_LT(Distance(state.kickVelocity, {10, 0, 0}), 1e-4f);
}

TEST(FootballerInputState, ComparesWhatMattersForTheWish) {
  const FootballerInputState standing;
  const FootballerInputState running = {.speedCategory = SpeedCategory::Run};
  const FootballerInputState tackle = {.isSlideTackling = true, .maxTimeToEnterTackle = 1};
  const FootballerInputState blocking = {.isBallBlocking = true};
  const FootballerInputState going = {.isGoingToPosition = true, .targetPosition = {1, 1}};
  FootballerInputState other = tackle;
  other.speedCategory = SpeedCategory::Sprint;
  EXPECT_TRUE(tackle == other);
  other.maxTimeToEnterTackle = 2;
  EXPECT_FALSE(tackle == other);
  other = going;
  other.targetPosition.x += 1e-6f;
  EXPECT_TRUE(going == other);
  other.targetPosition.x += 1e-3f;
  EXPECT_FALSE(going == other);
  EXPECT_FALSE(standing == running);
  EXPECT_TRUE(blocking == running);  // it goes on, whatever is wanted of it
  EXPECT_FALSE(running == tackle && tackle == running);
}

}  // namespace
}  // namespace football
