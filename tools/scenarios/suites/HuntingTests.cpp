/*
 * Tests whether a defender goes after a ball carrier when he should and leaves him alone when he
 * shouldn't. A table row gives both starting places, the carrier's movement, whether hunting is
 * forced and whether a tackle is expected. The defender's option looks on each turn at who has the
 * ball: while an opponent has it, he hunts and tries to tackle; once the ball is loose or with his
 * own team, a flag is raised. The option is also the judge, and compares that flag with what the
 * row expects.
 */
#include "football/ai/ProxyAiSettings.h"
#include "football/ball/BallController.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/TackleBehaviour.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/FootballPlayer.h"
#include "platform/debug/Gizmos.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// A defender goes after an opponent who runs with the ball.
namespace football {
namespace {

using enum SpeedCategory;

// Hunts and tackles, and judges whether the opponent lost the ball: also when somebody else won it, or nobody.
class MoveByHuntingCommand final : public ScriptedAIOption, public IntegrationTestPredicate {
 public:
  MoveByHuntingCommand(float durationSeconds, bool forceHunting, bool expectHuntingToSucceed)
      : ScriptedAIOption(durationSeconds, {}),
        forceHunting(forceHunting),
        expectHuntingToSucceed(expectHuntingToSucceed) {
    // Makes the option the predicate of its own test, so the verdict rests on the flag that
    // GetCommands gathers.
    JudgeByItself(*this);
  }

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override {
    FootballMatchContext& match = controller.MatchContext();
    const Player& player = controller.Player();
    const FootballPlayer* holder = match.PlayerWithBall();
    const Vector3 ball = match.ballController->GetPosition();
    // Leaves without a command and without raising the flag. In HuntingShouldNotBeTriggered_03 the
    // carrier sprints off to the right, and a ball that crosses the line there must not count as
    // won.
    if (!holder && match.pitchDescription.IsOutOfBounds(ball)) return;  // nobody took it: the carrier ran off with it
    if (!holder) {
      // The flag is never lowered again, so a single moment with a loose ball on the pitch decides
      // the test, even if the carrier picks it up afterwards.
      playerEnteredTackling = true;
      return commandQueue.AddTrap(Run, ball - player.Position(), 1);
    }
    // The hunter himself is covered by this too, as he belongs to the team. There is nothing left
    // to hunt, so a plain command will do.
    if (holder->GetTeamID() == player.GetTeamID()) {
      playerEnteredTackling = true;
      return commandQueue.Add(PlayerCommand::New(match));
    }

    PlayerCommand movement = controller.CreateHuntingMovementCommand(forceHunting);
    const ProxyAiSettings& settings = controller.ProxyAiSettings();
    TackleBehaviour& tackle = player.TackleBehaviour();
    // The queue gets the standing tackle first, then the sliding one, and the run last; keep that
    // order, so that running doesn't come ahead of a tackle. Trying a tackle doesn't raise the
    // flag: it counts only when a later turn finds the ball no longer with the opponent.
    tackle.HandleTackle(commandQueue, false, settings.standingTackleMaxHorizontalOffsetPerSecond,
                        TackleOutcome::SuccessOnly);
    tackle.HandleTackle(commandQueue, true, settings.slidingTackleMaxHorizontalOffsetPerSecond,
                        TackleOutcome::SuccessOnly);
    commandQueue.Add(std::move(movement));
  }

  // Where he wants to stop the opponent.
  void OnDrawGizmos(ScriptedController& controller) override {
    const auto& place = controller.Player().MainMovementBehaviour().MovementLogData().defendPosition;
    if (place) platform::DebugGizmos().Sphere(*place, 0.5f);
  }

  PredicateStatus Evaluate(FootballMatchContext&, Player*) override {
    // The first value is the verdict. Where a tackle is expected it is the flag itself, otherwise
    // its opposite, so a defender who just lets the carrier go succeeds there.
    if (expectHuntingToSucceed)
      return {playerEnteredTackling,
              playerEnteredTackling ? "Player entered tackle action." : "Player did not manage to enter tackling"};
    return {!playerEnteredTackling, playerEnteredTackling ? "Player entered tackle action, but he wasnt supposed to!"
                                                          : "Player did not enter tackling action"};
  }

 private:
  const bool forceHunting;
  const bool expectHuntingToSucceed;
  bool playerEnteredTackling = false;
};

struct Hunt {
  std::string_view name;
  Vector2 defender;
  Vector2 carrier;
  AIOption carrierMovement;
  bool forceHunting;
  bool expectingTackle;
};

std::shared_ptr<IntegrationTest> MoveWithHuntingCommand(const Hunt& hunt) {
  // Both players wear number 9, and ScriptBegin tells them apart by team: 0 is the defender, 1 the
  // carrier. The y of a Vector2 is the z of the pitch, and the ball lies one further along it: for
  // a carrier at {10, 0} it is at (10, 1).
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, DeploymentPosition::Abs(hunt.defender.x, hunt.defender.y), e_PlayerRole::CB, false, 90)
      .AddPlayerToRightTeam(9, DeploymentPosition::Abs(hunt.carrier.x, hunt.carrier.y), e_PlayerRole::CF, true, -90)
      .ScriptBegin(0, 9)
      .InjectScriptedOption(std::make_shared<MoveByHuntingCommand>(15, hunt.forceHunting, hunt.expectingTackle))
      .ScriptEnd()
      .ScriptBegin(1, 9)
      .Inject(hunt.carrierMovement)
      .ScriptEnd()
      .SetBallPosition(DeploymentPosition::Abs(hunt.carrier.x, hunt.carrier.y + 1))
      .SetDynamicDuration(15)
      .Build();
}

}  // namespace

void AddHuntingTests(ScenarioCatalogue& catalogue) {
  // The inner lambda lives on after this one has returned, so it has to hold the speed by value.
  // The same goes for the two below.
  const auto left = [](SpeedCategory speed) -> AIOption {
    return [=](AIOptionBuilder& src) { src.DribbleLeft(speed, Unlimited); };
  };
  const auto down = [](SpeedCategory speed) -> AIOption {
    return [=](AIOptionBuilder& src) { src.DribbleDown(speed, 100); };
  };
  const auto circle = [](SpeedCategory speed) -> AIOption {
    // The circle goes round the origin, which is where both circle scenes put the defender; the
    // carrier starts 4 or 7 away from him.
    return [=](AIOptionBuilder& src) { src.DribbleInCircle(DeploymentPosition::Abs(0, 0), false, speed, {}); };
  };
  const AIOption byHimself = [](AIOptionBuilder& src) { src.MoveWithDefaultAI(); };
  const AIOption downThenLeft = [](AIOptionBuilder& src) { src.DribbleDown(Run, 1).DribbleLeft(Run, Unlimited); };
  const AIOption leftThenDown = [](AIOptionBuilder& src) { src.DribbleLeft(Run, 2).DribbleDown(Run, 100); };
  const AIOption downLeft = [](AIOptionBuilder& src) { src.Dribble({-1, 0, -1}, Sprint, 20); };
  const AIOption right = [](AIOptionBuilder& src) { src.DribbleRight(Sprint, 100); };

  TestBatch batch(catalogue, "Hunting Tests");
  // The last two values are forceHunting and expectingTackle. Six scenes force the hunt; in three
  // it is left to the movement command and expected, in four it is left to it and must not happen.
  // In Behind_01 the carrier starts at x -1 and runs left, away from a defender at 10.
  for (const Hunt& hunt : {Hunt{"HuntBallerGoingStraightAhead", {0, 7}, {10, 0}, left(Sprint), true, true},
                           {"HuntBallerSprintingInCircle", {0, 0}, {0, 4}, circle(Sprint), true, true},
                           {"HuntBallerRunningInCircle", {0, 0}, {0, 7}, circle(Run), true, true},
                           {"HuntBallerChangingDirection", {0, 7}, {10, 7}, downThenLeft, true, true},
                           {"HuntDribblingBaller", {-15, 0}, {0, 15}, byHimself, true, true},
                           {"HuntDribblingBaller_Near", {0, 0}, {5, 5}, byHimself, true, true},
                           {"HuntingShouldBeTriggered_01", {-30, 0}, {-22, 0}, left(Run), false, true},
                           {"HuntingShouldBeTriggered_02", {-30, 0}, {-20, 5}, leftThenDown, false, true},
                           {"HuntingShouldBeTriggered_03", {-30, 0}, {-15, 17}, downLeft, false, true},
                           {"HuntingShouldNotBeTriggered_Behind_01", {10, 0}, {-1, 2}, left(Run), false, false},
                           {"HuntingShouldNotBeTriggered_01", {-10, 7}, {0, 7}, down(Run), false, false},
                           {"HuntingShouldNotBeTriggered_02", {-10, 7}, {0, 7}, down(Sprint), false, false},
                           {"HuntingShouldNotBeTriggered_03", {-10, 7}, {0, 7}, right, false, false}})
    batch.Add(hunt.name, [=] { return MoveWithHuntingCommand(hunt); });
}

}  // namespace football
