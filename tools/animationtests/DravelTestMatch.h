#pragma once

#include <deque>

#include "football/match/FootballMatch.h"
#include "tools/animationtests/DravelTest.h"
#include "tools/animationtests/DravelTestInputController.h"

namespace football {

// Who stands where when a test begins: its footballers are the field players of team 0, in their order, and nobody else
// plays.
class DravelTestDeploymentProvider final : public PitchDeploymentProvider {
 public:
  // The test has to outlive it.
  DravelTestDeploymentProvider(const DravelTest& test, const DravelTestParametrizedFloatParams& runParams)
      : test(test), runParams(runParams) {}
  PitchDeploymentData BuildDeploymentData(FootballMatchContext&) override;

  static PlayerId IdOf(int32_t playerIndex) { return {playerIndex + 1}; }  // the goalkeeper's number stays free

 private:
  const DravelTest& test;
  const DravelTestParametrizedFloatParams& runParams;
};

// Gives the ball the kicks that a test has for it.
class DravelTestBallKicker {
 public:
  DravelTestBallKicker(BallController& ball, const DravelTest& test,
                       const DravelTestParametrizedFloatParams& runParams);

  // Before each tick. One kick at most: of two at the same time, the second waits for the next tick.
  void Update(float time);

 private:
  struct BallKick {
    float time;
    Vector3 velocity;
  };
  BallController& ball;
  std::deque<BallKick> sortedBallKicks;
};

// One run of a test: a match in which nobody thinks, and the test's footballers do as they are told.
//
//   DravelTestMatch run(test, test->GetDefaultParams(), DravelTestMatch::StadiumFor(*test), {});
//   run.Update(2);
class DravelTestMatch {
 public:
  struct PlayedAnimation {
    float time;
    std::string name;
  };

  // All of them are optional.
  struct Watchers {
    std::vector<std::shared_ptr<DiagnosticSystem>> diagnosticSystems;  // called in each tick
    std::shared_ptr<DebugService> debugService;
    bool fullLogging = false;
  };

  // For runs that nobody looks at. Throws where the test has more footballers than a team.
  static StadiumSetupData StadiumFor(const DravelTest& test);

  // Throws where the run can't be set up.
  DravelTestMatch(std::shared_ptr<const DravelTest> test, const DravelTestParametrizedFloatParams& runParams,
                  StadiumSetupData stadium, Watchers watchers);

  const DravelTest& Test() const { return *test; }
  FootballMatch& Match() { return match; }
  float Time() { return match.MatchContext().CurrentTime().time; }

  // Ticks until the match has reached that time.
  void Update(float time);

  // The clips that each footballer has played so far, in their order.
  const std::vector<std::vector<PlayedAnimation>>& PlayerAnimations() const;

 private:
  class AnimationRecorder;

  const std::shared_ptr<const DravelTest> test;
  const std::shared_ptr<AnimationRecorder> recorder;
  std::vector<std::unique_ptr<DravelTestInputController>> inputControllers;  // they outlive the match
  FootballMatch match;
  std::optional<DravelTestBallKicker> ballKicker;
};

}  // namespace football
