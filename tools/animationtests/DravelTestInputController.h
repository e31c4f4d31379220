#pragma once

#include <vector>

#include "football/animation/FootballerQueries.h"
#include "football/match/FootballPlayer.h"
#include "football/match/RandomGenerator.h"
#include "tools/animationtests/FootballerInputState.h"

namespace football {

class FootballerAnimationCommandGenerator;

// Drives one footballer of a match in which nobody thinks, as a player's input would: in each tick it turns the input
// in force into an animation command. That input comes from a time line, or from whoever writes it.
//
//   DravelTestInputController controller(match.MatchContext(), player, false);
//   controller.inputState = {.orientation = 90, .speedCategory = SpeedCategory::Run, .inputDirection = 90};
//
// Where a footballer is to receive a ball that nobody has kicked, it kicks one, so that it arrives where and when his
// clip expects it. It has to live as long as the match is ticked.
class DravelTestInputController final : public AnimationEngine::Animated, public IDribbleKickListener {
 public:
  struct PrerecordedInputState {
    float time;  // of the match, from which it holds
    FootballerInputState input;
  };

  bool dontOverrideBallContactWithLocomotion = false;  // who is about to touch the ball does so, whatever he is told
  FootballerInputState inputState;                     // in force
  std::vector<PrerecordedInputState> prerecordedInputStates;  // in ascending time; none where somebody else drives

  // Full logging tells each command that a solver has found, and for which input.
  DravelTestInputController(FootballMatchContext& matchContext, football::FootballPlayer& footballPlayer,
                            bool fullLogging);

  football::FootballPlayer& FootballPlayer() const { return footballPlayer; }

  void InternalBeforeUpdate(const AnimationTime& time) override;
  void InternalUpdate(const AnimationTime&) override {}
  void InternalLateUpdate(const AnimationTime&) override {}
  void SetFootballEventListener(IFootballEventListener*) override {}
  std::shared_ptr<KickDescriptor> GetDribbleKickDescriptor(const AnimationTime& time) override;

 private:
  using Result = std::shared_ptr<FootballerAnimationQueryResult>;

  struct PlayerWithBall {
    football::FootballPlayer* player = nullptr;
    float completionTime = -1;  // of what he does with it
  };

  DravelFootballerAnimationController& Body() const { return footballPlayer.AnimationController(); }
  FootballerAnimationCommandGenerator& Generator() const;
  Vector3 BallPosition() const;
  Vector3 TargetPoint() const;  // at the height of the contact
  float LocalDirection() const;
  PlayerWithBall GetPlayerWithBall() const;

  void ApplyPrerecordedInput(float time);
  void CalculateAndSetCommand(const AnimationTime& time);
  bool IsBusyWithSpecialAction(float time) const;
  bool ShouldGoOn(float time, const PlayerWithBall& holder) const;
  void Dispatch(const AnimationTime& time, const PlayerWithBall& holder);

  void KickWithBall(const AnimationTime& time);
  void Dribble(const AnimationTime& time);
  void KickOneTouch(const AnimationTime& time);
  void Receive(const AnimationTime& time);
  void Tackle(const AnimationTime& time, const PlayerWithBall& victim);
  void Block(const AnimationTime& time);
  void RunToTargetPosition(const AnimationTime& time);
  void Move();
  void SetLocomotion(const DravelFootballerStateMachineParameters& parameters);

  Result SolveOneTouchKick(const AnimationTime& time);
  Result SolveRegularInterception(const AnimationTime& time);
  Result SolveSimulatedInterception(const AnimationTime& time);
  Result SolveRunningReceive(const AnimationTime& time, Vector3 ballSource);
  ReceiveAtPointQuery QueryAtPoint(BallContactType type, Vector3 ballSource) const;
  TrapSimulationQuery QueryOfSimulation(BallContactType type, Vector3 ballSource) const;
  // A ball from there meets the solution's touch. None for none.
  Result WithSimulatedBall(const AnimationTime& time, Result solution, Vector3 ballSource);

  // Remembers and tells what the footballer is busy with.
  void Accept(const FootballerAnimationQueryResult& solution);
  void SetKick(const FootballerAnimationQueryResult& solution, Vector3 velocity, Vector3 spin);

  FootballMatchContext& matchContext;
  const bool fullLogging;
  football::FootballPlayer& footballPlayer;
  const std::shared_ptr<DravelFootballerAnimationCommand> locomotionCommand;
  const std::shared_ptr<DravelFootballerAnimationCommand> dribbleInPlaceCommand;
  float currentCompletionTime = -1;  // of the last command that a solver found
  float tackledPlayerNextContactTimeAtSolveTime = -1;
  bool kickPerformed = false;                    // one input gives one kick
  FootballerInputState lastProcessedInputState;  // for which that command was found
  float next2dSolverAttemptTime = -1;            // solvers of interceptions are slow to say no
  RandomGenerator randomGenerator;
};

}  // namespace football
