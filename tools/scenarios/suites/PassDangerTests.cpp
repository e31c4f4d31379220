/*
 * Sets an opponent against a pass from 9 to 8 and asserts on the success of that pass. Both
 * registrations go through PassPastOpponent, which wraps the scripts they supply, adds the
 * opponent to a PassingScene and finishes the test. The heuristics tests vary where receiver and
 * opponent stand and whether the receiver waits, with the same opponent script throughout. The
 * interaction tests keep the places and vary the way the opponent interferes.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/suites/PassingScene.h"
#include "tools/scenarios/suites/Suites.h"

// An opponent goes for a pass. The passer may keep the ball; a pass that he thought good has to arrive.
namespace football {
namespace {

std::shared_ptr<IntegrationTest> PassPastOpponent(Vector2 receiver, const AIOption& receiverMovement, Vector2 opponent,
                                                  const AIOption& interference) {
  // The passer starts with orientation 0, while the receivers in the tables stand along x, at 90
  // from him, so he isn't facing his target when the pass is scheduled.
  const AIOption passing = [](AIOptionBuilder& src) { src.BeIdle(0).ScheduleDirectPassTo({8}, 5, false); };
  const AIOption receiving = [=](AIOptionBuilder& src) { src.BeIdle(0).Inject(receiverMovement); };
  const AIOption interfering = [=](AIOptionBuilder& src) { src.BeIdle(0).Inject(interference); };

  // The builder needs a name here, since AddOpponent takes it by non-const reference and a
  // temporary wouldn't bind.
  TestBuilder builder = PassingScene({{0, 0}, 0, passing}, {receiver, -90, receiving});
  AddOpponent(builder, 1, opponent, e_PlayerRole::CB, interfering);
  return builder.AddScenarioAsserts(ScenarioAssertBuilder().AssertPassSuccess(1, {9}, {8}).Done())
      .SetDynamicDuration(10)
      .Build();
}

}  // namespace

void AddPassingHeuristicsTests(ScenarioCatalogue& catalogue) {
  struct Situation {
    std::string_view name;
    Vector2 receiver;
    Vector2 opponent;
    // Rows that leave this out get the running receiver.
    bool receiverWaits = false;  // or else sets out to run
  };
  const AIOption setOut = [](AIOptionBuilder& src) { src.AbsoluteMoveToTheLeft({}); };
  const AIOption wait = [](AIOptionBuilder& src) { src.BeIdle(2); };
  // Names 8, the receiver, so this script depends on the id that PassingScene gives him.
  const AIOption trap = [](AIOptionBuilder& src) { src.Trap({}, SpeedCategory::Stop, false, 10, {}, PlayerId{8}); };

  TestBatch batch(catalogue, "Passing Tests/Danger Heuristics Tests");
  // The first row spells out its type so that the list has one to deduce; the rows after it can
  // then be bare braces. The passer is at the origin, so in the last three rows the opponent
  // stands 8 metres along the line to the receiver and 1, 2 or 3 metres beside it. In
  // NotDangerousPass0 he is 25 metres off.
  for (const auto& [name, receiver, opponent, receiverWaits] : {Situation{"DangerousPass0", {12, 0}, {11, 3}},
                                                                {"NotDangerousPass0", {15, 0}, {8, 25}},
                                                                {"DangerousPass2", {12, 0}, {8, 5}},
                                                                {"DangerousPass3", {15, 0}, {8, 5}},
                                                                {"DangerousPass4", {15, 0}, {8, -4}, true},
                                                                {"DangerousPass5", {15, 0}, {8, 1}},
                                                                {"DangerousPass6", {15, 0}, {8, 2}, true},
                                                                {"DangerousPass7", {15, 0}, {8, 3}}}) {
    const AIOption movement = receiverWaits ? wait : setOut;
    // Captures copies, because the row and the movement belong to this turn of the loop while the
    // test keeps the lambda.
    batch.Add(name, [=] { return PassPastOpponent(receiver, movement, opponent, trap); });
  }
}

void AddPassInteractionTests(ScenarioCatalogue& catalogue) {
  using enum OpponentPassInteractionType;
  struct Interaction {
    std::string_view name;
    OpponentPassInteractionType type;
  };
  // The receiver runs on to the right, away from the passer, without a time limit, so the ball has
  // to catch up with him.
  const AIOption runAway = [](AIOptionBuilder& src) { src.DribbleOrMoveRight(SpeedCategory::Run, Unlimited); };

  TestBatch batch(catalogue, "Pass Interaction Tests");
  for (const auto& [name, type] : {Interaction{"InterceptInteractionTest", Intercept},
                                   {"InterceptAttemptInteractionTest", AttemptIntercept},
                                   {"ForceInterceptInteractionTest", ForceIntercept},
                                   {"DeflectInteractionTest", Deflect}}) {
    const AIOption interact = [type](AIOptionBuilder& src) { src.PassInteraction(type, 10); };
    // The opponent starts 10 metres along the line of the pass and 3 metres beside it, between
    // passer and receiver.
    batch.Add(name, [=] { return PassPastOpponent({16, 0}, runAway, {10, 3}, interact); });
  }
}

}  // namespace football
