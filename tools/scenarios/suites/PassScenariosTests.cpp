/*
 * Plays one pass from 9 to 8 for each row of a table, with the receiver sprinting, turning or
 * sidestepping. A row holds the places, the type of pass, two waiting times and the receiver's
 * movement, and PassToMovingReceiver turns these into two scripts on a PassingScene. The assert
 * counts passes and says nothing of whether they arrive.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/suites/PassingScene.h"
#include "tools/scenarios/suites/Suites.h"

// One pass to a team-mate who is on the move.
namespace football {
namespace {

using enum PassType;
using enum SpeedCategory;

struct Pass {
  std::string_view name;
  // Goes unchanged into the options of the test; some rows leave it empty.
  std::string testCode;
  Vector2 passer;
  Vector2 receiver;
  // Empty in the row for the long pass to (45, 3), which therefore asks for no particular type.
  std::optional<PassType> type;
  // Both waiting times start with the scene, so their difference tells how long the receiver has
  // been moving when the pass is scheduled. With 2 and 1 he has sprinted for 1 second; with 1 and
  // 1 he sets off at that very moment.
  float passerIdleTime;
  float receiverIdleTime;
  AIOption receiverMovement;
};

// The lambdas capture by copy, and copying through the reference copies the whole row, so the
// scripts don't depend on the caller's table.
std::shared_ptr<IntegrationTest> PassToMovingReceiver(const Pass& pass) {
  const AIOption passing = [=](AIOptionBuilder& src) {
    src.BeIdle(pass.passerIdleTime).SchedulePassTo({8}, pass.type);
  };
  const AIOption receiving = [=](AIOptionBuilder& src) {
    src.BeIdle(pass.receiverIdleTime).Inject(pass.receiverMovement);
  };
  return PassingScene({pass.passer, 90, passing}, {pass.receiver, -90, receiving})
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfAllPasses(1).Done())
      .SetDuration(10)
      .Build();
}

}  // namespace

void AddPassScenariosTests(ScenarioCatalogue& catalogue) {
  const AIOption sprint = [](AIOptionBuilder& src) { src.MoveLeft(Sprint, 4); };
  // Turns after 1 second. With the row's waits of 2.2 and 1, the pass is scheduled 1.2 seconds
  // into the movement, just 0.2 after the turn.
  const AIOption sprintAndTurn = [](AIOptionBuilder& src) { src.MoveLeft(Sprint, 1).MoveUp(Sprint, 3); };
  // Moves towards negative x while looking along positive z, so his body stays side-on to his run.
  // The jogging variant looks the opposite way.
  const AIOption sidestepAtRun = [](AIOptionBuilder& src) {
    src.MoveWithLookDirection({-1, 0, 0}, {0, 0, 1}, Run, 10);
  };
  const AIOption sidestepAtJog = [](AIOptionBuilder& src) {
    src.MoveWithLookDirection({-1, 0, 0}, {0, 0, -1}, Jog, 10);
  };
  // From here to There it is 15 by 10 metres, about 18 in a straight line. From Near it is 10 by
  // 5, about 11.
  constexpr Vector2 Far = {-10, -10};
  constexpr Vector2 Near = {-5, -5};
  constexpr Vector2 There = {5, 0};

  TestBatch batch(catalogue, "Passing Tests/Pass Scenarios Test");
  for (const Pass& pass : {
           Pass{"DirectPassMediumBehindBackWhileSprinting", "TPS-2", Far, There, ShortPass, 2, 1, sprint},
           {"DirectPassLongFarFromTeammate", "", Far, {45, 3}, {}, 2, 1, sprint},
           {"DirectPassMediumFarFromTeammate", "TPS-2", Far, There, ShortPass, 2, 1, sprint},
           {"DirectPassMediumFarFromTeammate2", "TPS-2", Far, There, ShortPass, 2, 1, sprint},
           {"DirectPassMediumBehindBackWhileSprintingAndTurning", "TPS-2", Far, There, ShortPass, 2.2f, 1,
            sprintAndTurn},
           {"DirectPassMediumBehindBackWhenPlayerStartsSprinting", "TPS-2", Far, There, ShortPass, 1, 1, sprint},
           {"DirectPassMediumToFeetWhenPlayerStartsSprinting", "TPS-2", Far, There, ShortPass, 1, 1, sprint},
           {"DirectPassShortBehindBackWhileSprinting", "TPS-1", Near, There, ShortPass, 2, 1, sprint},
           {"DirectPassShortBehindBackWhileSidesteppingRun", "TPS-1", Near, {5, 10}, ShortPass, 1, 0, sidestepAtRun},
           {"DirectPassShortWhileSidesteppingSpeedJog", "TPS-1", Near, There, ShortPass, 3, 1, sidestepAtJog},
           {"DirectPassShortBehindBackWhenPlayerStartsSprinting", "TPS-1", Near, There, ShortPass, 2, 1, sprint},
           {"DirectPassShortToFeetWhenPlayerStartsSprinting", "TPS-1", Near, There, ShortPass, 1, 1, sprint},
           {"ThroughPassBehindBackWhileSprinting", "", Far, There, PassInDirection, 2, 1, sprint},
           {"ThroughPassBehindBackWhenPlayerStartsSprinting", "", Far, There, PassInDirection, 1, 1, sprint},
           {"ThroughPassToFeetWhenPlayerStartsSprinting", "", Far, There, PassInDirection, 1, 1, sprint},
       })
    batch.Add(pass.name, [=] { return PassToMovingReceiver(pass); }, {.testCode = pass.testCode});
}

}  // namespace football
