#pragma once

#include <memory>
#include <string>

#include "football/animation/AnimationEngine.h"
#include "football/animation/AnimationTypes.h"
#include "football/animation/DravelTransform.h"
#include "football/animation/PlayerSkeleton.h"
#include "football/animation/RuntimeKeyFrame.h"
#include "football/match/PlayerId.h"

namespace football {

class BaseFootballPlayer;
class DravelFootballerAnimationCommand;
class FEStateCollector;
struct BallContactDescriptor;
struct FootballMatchContext;

// What the clip that a player plays is and does, for those who ask what he is up to.
struct PlayingClip {
  BallContactType ballContactType = BallContactType::None;  // None for goalkeepers always
  PlayerSpecialActionType specialActionType = PlayerSpecialActionType::None;
  float outOrientation = 0;  // the turn that it makes
  bool isKickInProgress = false;
  float timeToKick = -1;  // seconds until it touches the ball; -1 without a kick in progress
};

struct DravelAnimationControllerState {
  bool useRootMotion = true;  // his clips move him
  Vector3 velocity;           // with which his clip ends
  Vector3 deltaPosition;      // how far he moved in the last tick
  int32_t numTicks = 0;
  DravelTransform currentTransform;
  DravelTransform previousTransform;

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
  // The clips go with the match.
  virtual void LeaveMatch() {
    player = nullptr;
    context = nullptr;
  }

  bool HasBall() const;

  const DravelAnimationControllerState& State() const { return state; }
  const DravelTransform& CurrentTransform() const { return state.currentTransform; }
  const DravelTransform& PreviousTransform() const { return state.previousTransform; }
  Vector3 Velocity() const { return state.velocity; }
  virtual PlayingClip Playing() const = 0;

  // Collisions push players.
  void Move(Vector3 offset) { state.currentTransform.position += offset; }
  // Whether his clips move him.
  void SetUseRootMotion(bool value) { state.useRootMotion = value; }

  // Where his joints are, in his own space.
  virtual BonePositions CurrentBonePositions() const = 0;
  // Whoever looks at him wants his pose after each tick, and the one before.
  void SetUpdatePose(bool value);
  const RuntimeKeyFrame& CurrentKeyFrame() const { return poses->current; }
  const RuntimeKeyFrame& PreviousKeyFrame() const { return poses->previous; }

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
  virtual std::string CurrentSourceClipName() const = 0;

  virtual Vector3 LookAtTarget() const = 0;
  virtual void SetLookAtTarget(Vector3 value) = 0;

  virtual void RegisterTo(FEStateCollector& collector);

  void InternalBeforeUpdate(const AnimationTime& time) override;
  void SetFootballEventListener(IFootballEventListener*) override {}  // it reports through the context

 protected:
  // The match has clips, and so he has a state machine.
  bool HasClips() const;
  void Place(Vector3 position, float orientation);
  void UpdatePose();
  virtual void GetCurrentFrame(PoseBuffers& buffers, RuntimeKeyFrame& out) const = 0;

  DravelAnimationControllerState state;

 private:
  BaseFootballPlayer* player = nullptr;
  FootballMatchContext* context = nullptr;

  struct Poses {
    RuntimeKeyFrame previous{PlayerSkeleton::BoneCount};
    RuntimeKeyFrame current{PlayerSkeleton::BoneCount};
    PoseBuffers buffers{PlayerSkeleton::BoneCount};
  };
  std::unique_ptr<Poses> poses;  // only while someone looks
};

// Who holds the ball, and the like, travels as the player's number.
void VisitField(StateFields& fields, DravelAnimationController*& controller);

}  // namespace football
