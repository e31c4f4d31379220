#include "match/matchtests/MatchTest.h"

#include "base/Checked.h"
#include "football/match/FootballMath.h"
#include "match/highlight/HighlightContextBase.h"

namespace match {

void Describe(base::Description<TestDeploymentPosition>& type) {
  type.Name("TestDeploymentPosition").Field<&TestDeploymentPosition::position>("Position");
  type.Field<&TestDeploymentPosition::orientation>("Orientation");
}

base::Routine MatchTest::RunTest() {
  isFinished = false;
  Reset();
  while (!isFinished) co_await base::NextFrame();
}

void MovementTest::Describe(base::Description<MovementTest>& type) {
  using Self = MovementTest;
  type.Name("MovementTest").Field<&Self::seed>("Seed").Field<&Self::playerDeployment>("PlayerDeployment");
  type.Field<&Self::movementInputs>("MovementInputs").Field<&Self::movementInputDataType>("MovementInputDataType");
}

void MovementTest::ApplyUserInput() {
  if (currentInputIndex >= movementInputs.size()) {
    isFinished = true;
    return;
  }
  HighlightContextBase& context = base::Deref(HighlightContextBase::I());
  const auto input = std::make_shared<MovementInputData>(movementInputs[currentInputIndex++]);
  const bool turns = movementInputDataType == MovementInputType::RelativeToPlayerPositionAndOrientation;
  const Vector3 ahead = football::GFUtil::ConvertOrientationToDirection(turns ? context.GetOrientation(Runner) : 0);
  if (movementInputDataType != MovementInputType::Absolute)
    for (Vector3& point : input->trajectory)
      point = context.GetPlayerPosition(Runner) +
              Vector3{point.x * ahead.z + point.z * ahead.x, point.y, point.z * ahead.z - point.x * ahead.x};
  context.SetUserInput({{{Runner, input}}});
}

void MovementTests::Describe(base::Description<MovementTests>& type) {
  type.Name("MovementTests").Field<&MovementTests::tests>("Tests");
}

}  // namespace match
