#pragma once

#include "football/animation/FootballerAnimationQueryResult.h"
#include "football/match/PlayerCommand.h"
#include "football/match/PlayerId.h"

// What players could do with the ball, solved: each option carries the animation that does it. Commands and kicks share
// options, so make them with the match's memory. Those without anything in them are for stored states to read into.
namespace football {

class FootballPlayer;

// The shot that follows a pass.
struct ReceiverKickOption final : SerializableObject {
  PlayerCommand shootAICommand;

  std::string_view ClassName() const override { return "ReceiverKickOption"; }
  void VisitFields(StateFields& fields) override;
};

struct PassOption final : SerializableObject {
  std::shared_ptr<FootballerAnimationQueryResult> kickQueryResult;
  std::shared_ptr<FootballerAnimationQueryResult> receiveQueryResult;
  int32_t targetPlayerId = -1;
  PassType passType = PassType::ShortPass;
  bool isOneTouch = false;
  std::shared_ptr<ReceiverKickOption> receiverKickOption;
  BallContactKickType kickType = BallContactKickType::Kick;
  std::shared_ptr<FootballerAnimationQueryResult> interceptQueryResult;  // of the best interceptor, if there is one
  PlayerId interceptor;
  bool isKickAnimationRefined = false;

  PassOption() = default;
  // The receiver's animation waits for the kicker's from then on.
  PassOption(int32_t targetPlayerId, PassType passType, BallContactKickType kickType,
             std::shared_ptr<FootballerAnimationQueryResult> receiveQueryResult,
             std::shared_ptr<FootballerAnimationQueryResult> kickQueryResult, bool isOneTouch,
             std::shared_ptr<ReceiverKickOption> receiverKickOption = nullptr, bool isRefined = false);

  float KickTime() const { return kickQueryResult->CompletionTime(); }
  float RecieveTime() const { return receiveQueryResult->CompletionTime(); }
  float PassDuration() const { return RecieveTime() - KickTime(); }
  Vector3 BallKickPosition() const { return kickQueryResult->ReachedPosition(); }
  Vector3 BallRecievePosition() const { return receiveQueryResult->ReachedPosition(); }
  float PassDistance() const { return Distance(BallKickPosition(), BallRecievePosition()); }
  BehaviourType PassBehaviour() const { return kickQueryResult->command->playerBehaviourType; }
  BehaviourType ReceiveBehaviour() const { return receiveQueryResult->command->playerBehaviourType; }
  bool ReceiveCanBeDelayed() const { return receiveQueryResult->command->BallContactCanBeDelayed(); }

  bool Validate() const { return !(RecieveTime() <= KickTime()); }  // it is received after it is kicked
  void DelayReceive(float receiveTimeDelay) { receiveQueryResult->command->DelayBallContactEntry(receiveTimeDelay); }

  std::string ToString() const;

  std::string_view ClassName() const override { return "PassOption"; }
  void VisitFields(StateFields& fields) override;
};

struct ShootOption final : SerializableObject {
  std::shared_ptr<FootballerAnimationQueryResult> kickQueryResult;
  bool isOneTouch = false;
  KickType kickType = KickType::Regular;
  bool isKickAnimationRefined = false;

  ShootOption() = default;
  ShootOption(std::shared_ptr<FootballerAnimationQueryResult> kickQueryResult, bool isOneTouch, KickType kickType)
      : kickQueryResult(std::move(kickQueryResult)), isOneTouch(isOneTouch), kickType(kickType) {}

  float KickTime() const { return kickQueryResult->CompletionTime(); }
  Vector3 BallKickPosition() const { return kickQueryResult->ReachedPosition(); }

  std::string_view ClassName() const override { return "ShootOption"; }
  void VisitFields(StateFields& fields) override;
};

struct DribbleOption final : SerializableObject {
  FootballPlayer* player = nullptr;
  std::shared_ptr<FootballerAnimationQueryResult> dribbleResult;
  std::shared_ptr<DravelFootballerAnimationCommand> inPlaceCommand;  // in place of a result: he doesn't leave the spot

  DribbleOption() = default;
  // Both throw where something is missing.
  DribbleOption(FootballPlayer* player, std::shared_ptr<FootballerAnimationQueryResult> dribbleResult);
  DribbleOption(FootballPlayer* player, std::shared_ptr<DravelFootballerAnimationCommand> inPlaceCommand);

  bool IsInPlaceCommand() const { return inPlaceCommand != nullptr; }
  Vector3 ContactPosition() const { return dribbleResult->ReachedPosition(); }
  float ContactTime() const { return dribbleResult->CompletionTime(); }
  SpeedCategory Speed() const;

  std::string_view ClassName() const override { return "DribbleOption"; }
  void VisitFields(StateFields& fields) override;
};

struct TackleOption final : SerializableObject {
  FootballPlayer* player = nullptr;
  FootballPlayer* targetPlayer = nullptr;
  std::shared_ptr<FootballerAnimationQueryResult> tackleResult;
  bool isSlidingTackle = false;
  TackleOutcome desiredOutcome = TackleOutcome::Any;

  TackleOption() = default;
  // Throws where something is missing.
  TackleOption(FootballPlayer* player, FootballPlayer* targetPlayer,
               std::shared_ptr<FootballerAnimationQueryResult> tackleResult, bool isSlidingTackle,
               TackleOutcome desiredOutcome);

  bool IsSuccessful() const { return tackleResult->isPossible; }
  Vector3 ContactPosition() const { return tackleResult->ReachedPosition(); }
  float TackleTime() const { return tackleResult->CompletionTime(); }
  e_FunctionType TackleType() const {
    return isSlidingTackle ? e_FunctionType::SlidingTackle : e_FunctionType::StandingTackle;
  }
  bool FailureIsExpected() const { return desiredOutcome == TackleOutcome::FailOnly; }

  std::string_view ClassName() const override { return "TackleOption"; }
  void VisitFields(StateFields& fields) override;
};

// To a point or the ball, in milliseconds; the names without them give seconds.
struct TimeNeeded {
  float usual_ms = 0;
  float optimistic_ms = 0;

  float usual() const { return usual_ms / 1000; }
  float optimistic() const { return optimistic_ms / 1000; }
};

}  // namespace football
