/*
 * Tests chains of two passes, 9 to 8 and 8 on to 7, and counts how many are played with one touch
 * or with two. PassOn writes the scripts of 9 and 8 from a Chain and returns an unfinished
 * builder. The callers then add 7 where he is needed, attach the count they expect and call Build.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/suites/PassingScene.h"
#include "tools/scenarios/suites/Suites.h"

// Who gets a pass plays the ball on at once, with his first touch or with his second.
namespace football {
namespace {

using enum PassType;
using enum SpeedCategory;

struct Chain {
  std::string_view name;
  Vector2 passer;
  Vector2 receiver;
  PassType firstPass;
  AIOption passerMovement;
  AIOption receiverMovement;
};

// Movement comes before the pass in both scripts. 8 doesn't wait for the ball in his: his pass to
// 7 is scheduled as soon as his own movement is over, even if the ball is still on its way. In
// OneTouchSimple02s that is after 0.2 seconds, with some 18 metres for the ball to travel.
TestBuilder PassOn(const Chain& chain) {
  const AIOption passing = [=](AIOptionBuilder& src) {
    src.Inject(chain.passerMovement).SchedulePassTo({8}, chain.firstPass);
  };
  const AIOption passingOn = [=](AIOptionBuilder& src) {
    src.Inject(chain.receiverMovement).SchedulePassTo({7}, ShortPass);
  };
  return PassingScene({chain.passer, 90, passing}, {chain.receiver, 180, passingOn}).SetDynamicDuration(10);
}

AIOption Wait(float seconds) {
  return [=](AIOptionBuilder& src) { src.BeIdle(seconds); };
}

// The same option serves players with and without the ball, so a row can give it to the passer and
// to the receivers alike.
AIOption GoRight(float seconds) {
  return [=](AIOptionBuilder& src) { src.DribbleOrMoveRight(Run, seconds); };
}

}  // namespace

void AddPassingOneTouchTests(ScenarioCatalogue& catalogue) {
  struct Case {
    Chain chain;
    ScriptedAttacker finalReceiver;
  };
  // Lasts 11, longer than the 10 that PassOn sets as dynamic duration, so 7 doesn't run out of
  // script before then.
  const AIOption jogUp = [](AIOptionBuilder& src) { src.DribbleOrMoveUp(Jog, 11); };
  // Moves towards negative z and keeps looking along positive z.
  const AIOption jogBackwards = [](AIOptionBuilder& src) {
    src.DribbleOrMoveWithLookDirection({0, 0, -1}, {0, 0, 1}, Jog, 11);
  };

  TestBatch batch(catalogue, "Passing Tests/One Touch Passes");
  for (const auto& [chain, finalReceiver] : {
           // The three Simple rows differ only in how long 8 waits before his pass is scheduled:
           // 0.2, 0.5 or 0.9 seconds.
           Case{{"OneTouchSimple02s", {}, {15, 10}, ShortPass, Wait(0), Wait(0.2f)}, {{20, 0}, -90, Wait(10)}},
           {{"OneTouchSimple05s", {}, {15, 10}, ShortPass, Wait(0), Wait(0.5f)}, {{20, 0}, -90, Wait(10)}},
           {{"OneTouchSimple09s", {}, {15, 10}, ShortPass, Wait(0), Wait(0.9f)}, {{20, 0}, -90, Wait(10)}},
           {{"OneTouchWhileMoving01", {}, {0, 10}, PassInDirection, GoRight(1), GoRight(2)},
            {{20, 0}, -90, GoRight(11)}},
           {{"OneTouchWhileMoving02", {}, {10, 10}, PassInDirection, GoRight(1), GoRight(2)}, {{40, -20}, -90, jogUp}},
           {{"OneTouchWhileMoving03", {}, {10, 10}, PassInDirection, GoRight(1), GoRight(2)},
            {{40, 0}, -90, jogBackwards}},
           {{"OneTouchPassAndMove", {}, {3, 5}, ShortPass, Wait(0.01f), Wait(0.01f)}, {{5, 0}, -90, Wait(0.01f)}},
       })
    batch.Add(chain.name, [chain = chain, finalReceiver = finalReceiver] {
      // PassOn knows only 9 and 8, so the target of the second pass has to join before Build.
      TestBuilder builder = PassOn(chain);
      AddAttacker(builder, 7, finalReceiver);
      return builder.AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfOneTouchPasses(1).Done()).Build();
    });
}

void AddTwoTouchTests(ScenarioCatalogue& catalogue) {
  const AIOption ahead = [](AIOptionBuilder& src) { src.DribbleRight(Jog, 0.5f); };
  const AIOption across = [](AIOptionBuilder& src) { src.DribbleUp(Jog, 0.5f); };
  // The passer of TwoTouchTestInTurn starts at (8, 0) looking right, with his receiver behind him
  // at (0, 0). He dribbles towards him and then back for 0.2 seconds, so that the pass comes just
  // after he has turned away again.
  const AIOption thereAndBack = [](AIOptionBuilder& src) { src.DribbleLeft(Jog, 0.5f).DribbleRight(Jog, 0.2f); };

  TestBatch batch(catalogue, "Passing Tests/Two Touch Tests");
  // Nobody is there for the second pass: only how it is played counts.
  for (const Chain& chain : {Chain{"TwoTouchTest180", {0, 0}, {-5, 0}, ShortPass, ahead, Wait(0.2f)},
                             {"TwoTouchTestThroughPass", {8, 0}, {0, 0}, PassInDirection, ahead, Wait(0.2f)},
                             {"TwoTouchTestInTurn", {8, 0}, {0, 0}, ShortPass, thereAndBack, Wait(0.2f)},
                             {"TwoTouchTest135", {0, 0}, {-2.5f, 0}, ShortPass, across, Wait(0.2f)}})
    batch.Add(chain.name, [=] {
      return PassOn(chain).AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfTwoTouchPasses(1).Done()).Build();
    });
  // Here 7 is present, and 8 has an empty movement, so his pass is scheduled with no wait of its
  // own. Two passes are scripted, and the asserts want one of each kind.
  batch.Add("TwoTouchTestOneTouch", [] {
    TestBuilder builder = PassOn({"", {0, 0}, {10, 0}, ShortPass, Wait(0.5f), {}});
    AddAttacker(builder, 7, {{20, 0}, 180, Wait(10)});
    return builder
        .AddScenarioAsserts(
            ScenarioAssertBuilder().AssertNumberOfTwoTouchPasses(1).AssertNumberOfOneTouchPasses(1).Done())
        .Build();
  });
}

}  // namespace football
