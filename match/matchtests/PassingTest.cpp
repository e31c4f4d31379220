#include "match/matchtests/PassingTest.h"

#include "base/Checked.h"
#include "base/math/Scalar.h"
#include "core/AppEvents.h"
#include "football/ai/Player.h"
#include "football/match/FootballMath.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/intents/BallIntentCommands.h"
#include "match/intents/MovementIntentCommands.h"

namespace match {
namespace {

// Afterwards the player does as he likes.
class TestMovementIntentCommand final : public IntentCommand {
 public:
  TestMovementIntentCommand(HighlightContextBase& context, match::PlayerId playerId, PlayerTestBehaviour behaviour)
      : IntentCommand(context, playerId), movementBehaviours(std::move(behaviour)) {
    if (!movementBehaviours.empty()) behaviourChangeTime = movementBehaviours[0].duration;
  }

  std::string_view ClassName() const override { return "TestMovementIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override {
    return std::make_shared<DefaultIntentCommand>(Context(), PlayerId());
  }
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override {
    if (current >= movementBehaviours.size()) return SetFinished();
    const MovementTestBehaviourData& behaviour = movementBehaviours[current];
    auto command = football::PlayerCommand::New(Context().MatchContext());
    command.desiredFunctionType = football::e_FunctionType::Movement;
    command.desiredSpeedCategory = behaviour.speed;
    command.desiredDirection = football::GFUtil::ConvertOrientationToDirection(behaviour.orientation);
    commandQueue.Add(std::move(command));
    if (behaviour.duration <= 0 || Context().CurrentTime() < behaviourChangeTime) return;
    if (++current < movementBehaviours.size())
      behaviourChangeTime = Context().CurrentTime() + movementBehaviours[current].duration;
  }

 private:
  const PlayerTestBehaviour movementBehaviours;
  size_t current = 0;
  float behaviourChangeTime = -1;  // of the match
};

// Waits, and then kicks.
class TestFreezeKickDelayIntentCommand final : public IntentCommand {
 public:
  TestFreezeKickDelayIntentCommand(HighlightContextBase& context, match::PlayerId playerId, float duration)
      : IntentCommand(context, playerId), commandFinishTime(context.CurrentTime() + duration) {}

  std::string_view ClassName() const override { return "TestFreezeKickDelayIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override {
    return std::make_shared<FreezeKickIntentCommand>(Context(), PlayerId());
  }
  void Tick(float) override { SetFinished(Context().CurrentTime() >= commandFinishTime); }

 private:
  const float commandFinishTime;  // of the match
};

}  // namespace

void Describe(base::Description<MovementTestBehaviourData>& type) {
  using Self = MovementTestBehaviourData;
  type.Name("MovementTestBehaviourData").Field<&Self::orientation>("Orientation").Field<&Self::speed>("Speed");
  type.Field<&Self::duration>("Duration");
}

void Describe(base::Description<PassingTestGenerator>& type) {
  using Self = PassingTestGenerator;
  type.Name("PassingTestGenerator").Field<&Self::passerDeployment>("PasserDeployment");
  type.Field<&Self::receiverDeployment>("ReceiverDeployment").Field<&Self::receiverBehaviour>("ReceiverBehaviour");
  type.Field<&Self::passInput>("PassInput").Field<&Self::passInputType>("PassInputType");
  type.Field<&Self::passInputDelay>("PassInputDelay");
}

void PassingTests::Describe(base::Description<PassingTests>& type) {
  type.Name("PassingTests").Field<&PassingTests::generators>("Generators");
}

void PassingTests::CreatePassingTest(const std::string& name, const std::string& json) {
  I().generators[name] = core::JsonMapper::ToObject<PassingTestGenerator>(json);
}

MatchTest::Commands PassingTest::CalculateInitialCommands(HighlightContextBase& context) {
  return {std::make_shared<TestFreezeKickDelayIntentCommand>(context, Passer, passInputDelay),
          std::make_shared<TestMovementIntentCommand>(context, Receiver, receiverBehaviour)};
}

void PassingTest::ApplyUserInput() {
  HighlightContextBase& context = base::Deref(HighlightContextBase::I());
  const auto input = std::make_shared<PassInputData>(passInputData);
  if (passInputType == PassInputType::RelativeToReceiverDeployment) input->position += receiverDeployment.position;
  if (passInputType == PassInputType::RelativeToReceiverPosition)
    input->position += football::Get2D(context.GetPlayerPosition(Receiver));
  context.SetUserInput({{{Passer, input}}});
}

void PassingTest::Tick() {
  constexpr int32_t FramesToEnd = 30;
  if (passFinished || base::Deref(HighlightContextBase::I()).PlayerWithBallId() != Receiver) return;
  passFinished = true;
  core::AppEvents::InvokeAfterFrames(FramesToEnd, base::WhileAlive(weak_from_this(), [this] { isFinished = true; }));
}

float Lerp(float lower, float upper, float way) { return lower + (upper - lower) * way; }

TestDeploymentPosition Lerp(const TestDeploymentPosition& lower, const TestDeploymentPosition& upper, float way) {
  return {lower.position + (upper.position - lower.position) * way, Lerp(lower.orientation, upper.orientation, way)};
}

PassInputData Lerp(const PassInputData& lower, const PassInputData& upper, float way) {
  PassInputData input = lower;
  input.position = lower.position + (upper.position - lower.position) * way;
  input.screenPosition = lower.screenPosition + (upper.screenPosition - lower.screenPosition) * way;
  return input;
}

std::vector<std::shared_ptr<PassingTest>> PassingTestGenerator::GenerateTests() const {
  std::vector<std::shared_ptr<PassingTest>> tests;
  for (const float delay : passInputDelay.GetAllValues())
    for (const auto& passer : passerDeployment.GetAllValues())
      for (const auto& receiver : receiverDeployment.GetAllValues())
        for (const auto& input : passInput.GetAllValues()) {
          PassingTest& test = *tests.emplace_back(std::make_shared<PassingTest>());
          test.passerDeployment = passer;
          test.receiverDeployment = receiver;
          test.receiverBehaviour = receiverBehaviour;
          test.passInputData = input;
          test.passInputType = passInputType;
          test.passInputDelay = delay;
        }
  return tests;
}

}  // namespace match
