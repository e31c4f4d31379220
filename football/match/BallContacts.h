#pragma once

#include <memory>

#include "football/animation/AnimationTypes.h"
#include "football/ball/KickDescriptor.h"
#include "football/match/MatchTypes.h"
#include "football/match/Time.h"

// Who touched the ball, and what came of it. Players are those of the match and outlive these records.
namespace football {

class BaseFootballPlayer;
class FootballPlayer;

struct PlayerContactWithBallDescriptor {
  BaseFootballPlayer* player = nullptr;
  Vector3 contactPosition;
  AnimationTime contactTime;
  ContactWithBallType contactWithBallType = ContactWithBallType::Unknown;

  void VisitFields(StateFields& fields);
};

// The outcome of one contact of an animation.
struct BallContactDescriptor {
  bool isSuccessfulContact = false;
  std::shared_ptr<KickDescriptor> kickDescriptor;  // how the ball leaves it, if it does
  BallContactType ballContactType = BallContactType::None;

  BallContactDescriptor() = default;
  BallContactDescriptor(BallContactType contactType, bool isBallContactAborted)
      : isSuccessfulContact(!isBallContactAborted), ballContactType(contactType) {}

  bool KickDataIsSet() const { return kickDescriptor != nullptr; }
};

// A contact that was planned and given up.
struct AbortedContactWithBallDescriptor {
  BaseFootballPlayer* player = nullptr;
  Vector3 contactPosition;
  AnimationTime contactTime;
  BallContactType abortedBallContactType = BallContactType::None;
};

struct TackleDescriptor {
  FootballPlayer* tacklingPlayer = nullptr;
  FootballPlayer* tackledPlayer = nullptr;
  Vector3 position;
  AnimationTime time;
  bool isSliding = false;
  bool isSuccessful = false;

  void VisitFields(StateFields& fields);
};

// A pass at the moment of its kick.
struct PassDescriptor {
  FootballPlayer* fromPlayer = nullptr;
  FootballPlayer* toPlayer = nullptr;
  Vector3 fromPosition;
  Vector3 toPosition;  // where the receiver meets the ball
  float kickSpeed = 0;
  AnimationTime passTime;
  bool isOneTouch = false;
  bool isTwoTouch = false;
  bool isPassAndMove = false;
  bool isOffsideViolation = false;
  BallPathEnvelope ballPathEnvelope;
  PassType passType = PassType::ShortPass;

  void VisitFields(StateFields& fields);
};

// Where and when a player touches the ball next.
struct NextContactAnimationInfo {
  Vector3 position;
  float time = -1;  // of the match; negative when there is none

  bool IsValid() const { return time >= 0; }
};

}  // namespace football
