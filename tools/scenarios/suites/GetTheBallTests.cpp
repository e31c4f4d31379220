/*
 * Lets a player fetch a ball and sets the moment he gets it beside the AI's own estimate. Each
 * test first sends him off by script, then hands over to an option that notes the estimate on its
 * first turn, steers him to the ball and finishes once he is near enough. The option is its own
 * judge: it fails the test if he never reached the ball, while a poor estimate merely shows in the
 * report.
 */
#include "core/helpers/StringFormat.h"
#include "football/ai/Player.h"
#include "football/ball/BallController.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// A player runs away from a ball, turns back and fetches it. The report compares his time with what the AI expected.
namespace football {
namespace {

constexpr Vector3 Left = {-1, 0, 0};
constexpr Vector3 Up = {0, 0, 1};
constexpr float AtTheBall = 0.5f;  // metres
constexpr float FullSpeed = 7;     // m/s

class GetTheBallTestOption final : public ScriptedAIOption, public IntegrationTestPredicate {
 public:
  explicit GetTheBallTestOption(float durationSeconds) : ScriptedAIOption(durationSeconds, {}) { JudgeByItself(*this); }

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override {
    const Player& player = controller.Player();
    const FootballMatchContext& match = controller.MatchContext();
    // Taken once, on the first turn, because a later estimate would be for a shorter way. The
    // division turns milliseconds into seconds.
    if (!estimateGetTheBallTime) estimateGetTheBallTime = player.GetTimeNeededToGetToBall_ms() / 1000;
    if (!gotTheBall && Distance(player.Position(), match.ballController->GetPosition()) < AtTheBall) {
      gotTheBall = match.CurrentTime().time;
      MarkAsFinished();
    }
    commandQueue.Add(player.MainMovementBehaviour().GoForTheBallMovement().CreateBallControlMovementCommand(FullSpeed));
  }

  PredicateStatus Evaluate(FootballMatchContext&, Player*) override {
    if (!gotTheBall) return PredicateStatus::Fail("Didn't manage to get the ball!");
    // Both values are there by now: GetCommands fills in the estimate before it can set
    // gotTheBall.
    return PredicateStatus::Success(
        core::Substitute("Got the ball in {0}, estimated {1}!", *gotTheBall, *estimateGetTheBallTime));
  }

 private:
  std::optional<float> gotTheBall;              // at that time of the match
  std::optional<float> estimateGetTheBallTime;  // in so many seconds, when he turned back
};

std::shared_ptr<IntegrationTest> GetTheBall(Vector3 direction, Vector3 look, SpeedCategory speed, float seconds) {
  // The ball lies towards -x and -z from his start, at (-0.1, 0) against (0.2, 0.2), so the first
  // movement decides how far he has to turn for it.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0.2f, 0.2f), e_PlayerRole::CF)
      .ScriptBegin(0, 9)
      .MoveWithLookDirection(direction, look, speed, seconds)
      .InjectScriptedOption(std::make_shared<GetTheBallTestOption>(15))
      .ScriptEnd()
      .SetBallPosition(DeploymentPosition::Norm(-0.1f, 0))
      .SetDynamicDuration(10)
      .Build();
}

}  // namespace

void AddGetTheBallTests(ScenarioCatalogue& catalogue) {
  using enum SpeedCategory;
  TestBatch batch(catalogue, "Movement Tests/Get The Ball Tests");
  batch.Add("GetTheBallTestSprint45", [] { return GetTheBall(Left, Left, Sprint, 1.5f); });
  batch.Add("GetTheBallTestSprint135", [] { return GetTheBall(Up, Up, Sprint, 1.5f); });
  batch.Add("GetTheBallTestSidestep", [] { return GetTheBall(Left, {-1, 0, -1}, Run, 2); });
}

}  // namespace football
