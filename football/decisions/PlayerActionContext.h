#pragma once

#include <memory>
#include <optional>

#include "football/match/ActionOptions.h"

namespace football {

class IKickData;
class PassData;
class PlayerAction;
class ShootData;

struct MoveToPointActionContext {
  std::optional<Vector3> lastSolvedTargetPoint;
  std::optional<float> lastSolvedOrientation;
  float nextSampleTime = 0;
  float nextSolverInvocationTime = 0;

  void VisitFields(StateFields& fields);
};

struct ShootActionContext {
  Vector3 curvePower;
  bool isShootingAtGoal = false;  // else he clears the ball
  std::shared_ptr<ShootData> shootData;
  Vector3 targetPosition;
  bool isOneTouch = false;

  void VisitFields(StateFields& fields);
};

struct TrapActionContext {
  float nextTrapResolveAttempt = 0;
  std::shared_ptr<IKickData> targetKickData;  // the kick that he receives, if it is one
  float lastAttemptTime = 0;

  void VisitFields(StateFields& fields);
};

struct StaggerActionContext {
  std::shared_ptr<DravelFootballerAnimationCommand> staggerCommand;
  float canLeaveTime = 0;

  void VisitFields(StateFields& fields);
};

// What a field player is doing: his action, the command that it serves, the animation that it plays, and what each
// action remembers. It is the one state of his decisions. Times are those of the match.
struct PlayerActionContext {
  PlayerAction* currentAction = nullptr;
  PlayerCommand currentCommand;
  // The very command that his animation controller carries out: a contact that is aborted there is aborted here.
  std::shared_ptr<DravelFootballerAnimationCommand> currentDravelCommand;
  std::shared_ptr<FootballerAnimationQueryResult> currentAnimationQueryResult;  // none where nobody had to solve it
  bool isActionFinished = false;

  float lastTimeMovementChanged = 0;  // his direction or pace
  std::shared_ptr<DribbleOption> dribbleData;
  MoveToPointActionContext moveToPoint;
  std::shared_ptr<PassData> passData;
  ShootActionContext shoot;
  TrapActionContext trap;
  std::shared_ptr<TackleOption> tackleData;
  StaggerActionContext stagger;
  std::shared_ptr<DravelFootballerAnimationCommand> dribbleInPlaceCommand;
  bool deflectsNextContact = false;  // he doesn't control the ball that he touches next: it springs off his foot

  // Both throw without a command. A shot that is on its way follows the first.
  void SetAnimationCommandFromQuery(std::shared_ptr<FootballerAnimationQueryResult> queryResult);
  void SetAnimationCommandManual(std::shared_ptr<DravelFootballerAnimationCommand> command);
  void MarkAsFinished();  // the next tick begins with nothing to do

  void VisitFields(StateFields& fields);
};

}  // namespace football
