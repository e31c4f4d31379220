#pragma once

#include "football/animation/AnimationTypes.h"
#include "football/match/BallContacts.h"
#include "match/FootballTypes.h"

namespace match {

// One tackle, whose outcome is drawn before it begins and forced upon the players when they meet: the attacker staggers
// and loses the ball, or he spins past the defender.
class TackleContext {
 public:
  enum class TacklePhase : int32_t { None, PreTackle, Tackle, PostTackle };

  // The type is that of a standing or a sliding tackle. The players are those of the match.
  TackleContext(football::FootballPlayer& tacklingPlayer, football::FootballPlayer& targetPlayer,
                football::TrickType trickType, football::BallContactType tackleType, bool tackleSuccessful);

  bool TackleSuccessful() const { return tackleSuccessful; }
  football::TrickType TrickType() const { return trickType; }
  football::BallContactType TackleType() const { return tackleType; }
  TacklePhase Phase() const { return phase; }
  football::FootballPlayer& TacklingPlayer() const { return tacklingPlayer; }
  football::FootballPlayer& TargetPlayer() const { return targetPlayer; }
  PlayerId TacklingPlayerId() const;
  PlayerId TargetPlayerId() const;

  // Nobody looks at two players in one place: whoever tackles stays a body's width away. In each tick.
  void KeepApart() const;

  // The tackling player's command says when.
  void TackleInitiated();
  void TackleStarted();
  void TackleFinished(football::BallContactDescriptor& descriptor);  // of his contact, which it changes

 private:
  void SpinAway();
  void WinTheBall(football::BallContactDescriptor& descriptor);

  football::FootballPlayer& tacklingPlayer;
  football::FootballPlayer& targetPlayer;
  const football::TrickType trickType;
  const football::BallContactType tackleType;
  const bool tackleSuccessful;
  TacklePhase phase = TacklePhase::None;
};

}  // namespace match
