#pragma once

#include <string>

#include "base/EnumNames.h"
#include "football/match/BallContacts.h"
#include "football/match/PlayerId.h"

// What happens in a match, as the event hub reports it. Events name players by number.
namespace football {

struct FootballEvent {
  AnimationTime eventTime;
  std::string eventDescription = {};

  FootballEvent() = default;
  explicit FootballEvent(AnimationTime time, std::string description = {})
      : eventTime(time), eventDescription(std::move(description)) {}
  FootballEvent(const FootballEvent&) = default;
  virtual ~FootballEvent() = default;
};

// An event about a player's contact with the ball; its time is the contact's.
struct FootballerEvent : FootballEvent {
  PlayerContactWithBallDescriptor descriptor;

  FootballerEvent() = default;
  explicit FootballerEvent(const PlayerContactWithBallDescriptor& descriptor)
      : FootballEvent(descriptor.contactTime), descriptor(descriptor) {}
};

struct DribbleEvent final : FootballerEvent {
  using FootballerEvent::FootballerEvent;
};
struct BallKickedEvent final : FootballerEvent {
  using FootballerEvent::FootballerEvent;
};
struct TrapEvent final : FootballerEvent {
  using FootballerEvent::FootballerEvent;
};
struct PlayerTakesTheBallEvent final : FootballerEvent {
  using FootballerEvent::FootballerEvent;
};
struct OpponentTeamTookTheBallEvent final : FootballerEvent {
  using FootballerEvent::FootballerEvent;
};

enum class ShotPhase : int32_t { NotSet, ShotStarted, ShotExecuted };

struct ShootEvent final : FootballerEvent {
  ShotPhase phase = ShotPhase::NotSet;

  ShootEvent() = default;
  ShootEvent(const PlayerContactWithBallDescriptor& descriptor, ShotPhase phase)
      : FootballerEvent(descriptor), phase(phase) {}
};

struct GoalkeeperEvent final : FootballerEvent {
  enum class GoalkeeperAction : int32_t { None, Deflect, Catch, Collect };
  GoalkeeperAction action = GoalkeeperAction::None;

  GoalkeeperEvent() = default;
  GoalkeeperEvent(const PlayerContactWithBallDescriptor& descriptor, GoalkeeperAction action)
      : FootballerEvent(descriptor), action(action) {}
};

struct PassEvent final : FootballEvent {
  using FootballEvent::FootballEvent;
  PlayerId passingPlayerId;
  PlayerId receivingPlayerId;
  Vector3 passingPosition;
  Vector3 receivingPosition;
  float kickSpeed = 0;
  bool isOffside = false;
  BallPathEnvelope ballPathEnvelope;
  bool isOneTouch = false;
  bool isTwoTouch = false;
  PassType passType = PassType::ShortPass;
};

struct ClearEvent final : FootballEvent {
  using FootballEvent::FootballEvent;
  PlayerId clearingPlayerId;
  Vector3 clearingPosition;
};

struct BallBlockedEvent final : FootballEvent {
  using FootballEvent::FootballEvent;
  PlayerId blockingPlayerId;
  Vector3 blockingPosition;
};

struct StaggerEvent final : FootballEvent {
  using FootballEvent::FootballEvent;
  PlayerId staggeredPlayerId;
  PlayerId otherPlayerId;  // invalid when he stumbled alone
};

// Both tackle events throw for players that are not valid.
struct TackleEventBase : FootballEvent {
  PlayerId tacklingPlayerId;
  PlayerId tackledPlayerId;
  bool isSuccessful = false;
  bool isSlidingTackle = false;

  TackleEventBase() = default;
  TackleEventBase(AnimationTime time, PlayerId tacklingPlayerId, PlayerId tackledPlayerId, bool isSuccessful,
                  bool isSlidingTackle);
};
struct TackleEvent final : TackleEventBase {
  using TackleEventBase::TackleEventBase;
};
struct TackleInitiatedEvent final : TackleEventBase {
  using TackleEventBase::TackleEventBase;
};

enum class BallEventType : int32_t {
  GoalScored,
  GoalOut,
  BallOut,
  BallTouchedTheNet,
  BallHitThePost,
  BallHeldByGoalkeeper,
};

constexpr auto EnumNames(BallEventType) {
  using enum BallEventType;
  return std::to_array<base::EnumName<BallEventType>>({{GoalScored, "GoalScored"},
                                                       {GoalOut, "GoalOut"},
                                                       {BallOut, "BallOut"},
                                                       {BallTouchedTheNet, "BallTouchedTheNet"},
                                                       {BallHitThePost, "BallHitThePost"},
                                                       {BallHeldByGoalkeeper, "BallHeldByGoalkeeper"}});
}

struct BallEvent final : FootballEvent {
  BallEventType eventType = BallEventType::GoalScored;
  float ballVelocity = 0;
  Vector3 ballPosition;
  PlayerId lastPlayerToTouchTheBallId;  // this and the next are filled in by the hub
  PlayerId assistingPlayerId;

  BallEvent() = default;
  BallEvent(AnimationTime time, BallEventType type, Vector3 position, float velocity)
      : FootballEvent(time), eventType(type), ballVelocity(velocity), ballPosition(position) {}
};

enum class FootballActionEventType : int32_t { Start, End };
struct FootballActionEvent final : FootballEvent {
  using FootballEvent::FootballEvent;
  FootballActionEventType eventType = FootballActionEventType::Start;
};

enum class CrowdEventType : int32_t { CrowdIdle, CrowdTensionLevel1, CrowdTensionLevel2 };
struct CrowdEvent final : FootballEvent {
  using FootballEvent::FootballEvent;
  CrowdEventType eventType = CrowdEventType::CrowdIdle;
};

enum class FootballRuleViolationEventType : int32_t { Offside };
struct FootballRuleViolationEvent final : FootballEvent {
  using FootballEvent::FootballEvent;
  FootballRuleViolationEventType eventType = FootballRuleViolationEventType::Offside;
  PlayerId offendingPlayer1ID;
  PlayerId offendingPlayer2ID;
};

}  // namespace football
