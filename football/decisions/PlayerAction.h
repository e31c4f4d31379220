#pragma once

#include "football/animation/FootballerQueries.h"
#include "football/decisions/PlayerActionContext.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/BallContacts.h"

namespace football {

class Humanoid;
struct AnimationEvent;

// One thing that a field player can be doing, from the wish of his controller to the animation that he plays. A player
// has one of each, and one of them is his current action.
//
// A command comes to the action that serves it. The current action may go on with it (TryContinue); another one takes
// over where the current one lets it (CanBeInterrupted) and it can be done (TryEnter). Whoever refuses leaves the
// context as it was.
class PlayerAction {
 public:
  // The name lies in stored states.
  PlayerAction(std::string_view name, PlayerActionType actionType, Humanoid& humanoid)
      : name(name), actionType(actionType), humanoid(humanoid) {}
  virtual ~PlayerAction() = default;
  PlayerAction(const PlayerAction&) = delete;
  PlayerAction& operator=(const PlayerAction&) = delete;

  std::string_view Name() const { return name; }
  PlayerActionType ActionType() const { return actionType; }
  football::Humanoid& Humanoid() const { return humanoid; }

  virtual bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) = 0;
  virtual bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                                PlayerActionContext& context) = 0;
  virtual bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) = 0;
  // The old action is still the current one.
  virtual void OnEnter(const PlayerCommand&, const PlayerAction& /*oldAction*/, PlayerActionContext&) {}
  virtual void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) = 0;

  // While it is the current action: what became of the player's own contact with the ball.
  virtual void OnKickEvent(PlayerActionContext&, const AnimationEvent&, const BallContactDescriptor&) {}
  virtual void OnDribbleEvent(PlayerActionContext&, const AnimationEvent&, const BallContactDescriptor&) {}
  virtual void OnTackle(PlayerActionContext&, const AnimationEvent&, const BallContactDescriptor&) {}
  virtual void OnWillKick(BallContactType, PlayerActionContext&) {}
  virtual void OnBallContactAborted(PlayerActionContext& context, BallContactType) { context.MarkAsFinished(); }
  virtual DribbleKickResult GetDribbleKickDescriptor(PlayerActionContext& context, const AnimationTime& time);
  // That of any player.
  virtual void OnAnimationEvent(BaseFootballPlayer&, PlayerActionContext&, const AnimationEvent&,
                                const BallContactDescriptor&) {}

 protected:
  FootballMatchContext& MatchContext() const;
  FootballPlayer& Player() const;

  // What the actions report to the event hub, at this moment.
  PlayerContactWithBallDescriptor CreateContactDescriptor(BaseFootballPlayer& player, ContactWithBallType type) const;
  TackleDescriptor CreateTackleDescriptor(FootballPlayer& tackledPlayer, bool isSliding, bool isSuccessful) const;
  PassDescriptor CreatePassDescriptor(const PassData& pass, bool offsideViolationDetected) const;

 private:
  const std::string_view name;
  const PlayerActionType actionType;
  football::Humanoid& humanoid;
};

// An action travels as its player's number and its name.
void VisitField(StateFields& fields, PlayerAction*& action);

}  // namespace football
