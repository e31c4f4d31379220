#pragma once

#include <string>

#include "football/animation/AnimationEngine.h"
#include "football/animation/AnimationTypes.h"
#include "football/animation/DravelTransform.h"
#include "football/match/PlayerId.h"

namespace football {

class BaseFootballPlayer;
class DravelFootballerAnimationCommand;
class FEStateCollector;
struct BallContactDescriptor;
struct FootballMatchContext;

// What the clip that a player plays is and does, for those who ask what he is up to. His state machine keeps it.
struct PlayingClip {
  BallContactType ballContactType = BallContactType::None;  // None for goalkeepers always
  PlayerSpecialActionType specialActionType = PlayerSpecialActionType::None;
  float outOrientation = 0;  // the turn that it makes
  bool isKickInProgress = false;
  float timeToKick = -1;  // seconds until it touches the ball; -1 without a kick in progress

  void VisitFields(StateFields& fields);
};

struct DravelAnimationControllerState {
  bool useRootMotion = true;  // his clips move him
  Vector3 velocity;           // with which his clip ends
  Vector3 deltaPosition;      // how far he moved in the last tick
  int32_t numTicks = 0;
  DravelTransform currentTransform;
  DravelTransform previousTransform;
  PlayingClip playingClip;

  void VisitFields(StateFields& fields);
};

// The body of a player: it carries out animation commands, and is where he is. The stadium has one for each player of a
// match. Without clips it stands where it was put.
class DravelAnimationController : public AnimationEngine::Animated {
 public:
  DravelAnimationController() = default;
  DravelAnimationController(const DravelAnimationController&) = delete;
  DravelAnimationController& operator=(const DravelAnimationController&) = delete;

  // None until the match has made its players.
  football::PlayerId PlayerId() const;
  std::string Name() const;  // "Player 7"
  BaseFootballPlayer* Player() const { return player; }
  void SetPlayer(BaseFootballPlayer& value) { player = &value; }

  // The match, from its set-up on.
  FootballMatchContext* Context() const { return context; }
  virtual void SetMatchContext(FootballMatchContext& value) { context = &value; }
  void LeaveMatch() {
    player = nullptr;
    context = nullptr;
  }

  bool HasBall() const;

  const DravelAnimationControllerState& State() const { return state; }
  const DravelTransform& CurrentTransform() const { return state.currentTransform; }
  const DravelTransform& PreviousTransform() const { return state.previousTransform; }
  Vector3 Velocity() const { return state.velocity; }
  const PlayingClip& Playing() const { return state.playingClip; }

  // Collisions push players.
  void Move(Vector3 offset) { state.currentTransform.position += offset; }

  virtual void SetInitialPosition(Vector3 position, float orientation, bool hasBall) = 0;

  // The clip plays on, but doesn't touch the ball.
  virtual void AbortBallContact() = 0;
  virtual bool IsBallContactAborted() const = 0;
  // Whether somebody else's touch ends the hope for this player's own. The command is none for a goalkeeper's.
  virtual bool ShouldAbortMyBallContact(BaseFootballPlayer& /*playerWithContact*/,
                                        const DravelFootballerAnimationCommand* /*commandWithContact*/,
                                        const BallContactDescriptor&) {
    return true;
  }

  // Empty while he plays none.
  virtual std::string CurrentSourceClipName() const { return {}; }

  virtual Vector3 LookAtTarget() const = 0;
  virtual void SetLookAtTarget(Vector3 value) = 0;

  virtual void RegisterTo(FEStateCollector& collector);

  void InternalBeforeUpdate(const AnimationTime& time) override;
  void SetFootballEventListener(IFootballEventListener*) override {}  // it reports through the context

 protected:
  void Place(Vector3 position, float orientation);

  DravelAnimationControllerState state;

 private:
  BaseFootballPlayer* player = nullptr;
  FootballMatchContext* context = nullptr;
};

// Who holds the ball, and the like, travels as the player's number.
void VisitField(StateFields& fields, DravelAnimationController*& controller);

}  // namespace football
