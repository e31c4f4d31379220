#pragma once

#include "football/match/PlayerId.h"

namespace football {

class BaseFootballPlayer;
class DravelAnimationController;
class DravelFootballerAnimationCommand;
class DravelFootballerAnimationController;
class DravelGoalkeeperAnimationController;
class FEStateCollector;
class StateFields;
struct BallContactDescriptor;
struct FootballMatchContext;

// Knows who has the ball: nobody, a field player who dribbles it, or a goalkeeper who holds it. What a goalkeeper holds
// nobody can take, and he carries it: it doesn't fly.
class BallAuthority {
 public:
  BallAuthority(FootballMatchContext& context, FEStateCollector& collector);
  BallAuthority(const BallAuthority&) = delete;
  BallAuthority& operator=(const BallAuthority&) = delete;

  DravelFootballerAnimationController* PlayerWithBall() const;
  DravelGoalkeeperAnimationController* GoalkeeperHoldingBall() const;

  void TakeTheBall(DravelFootballerAnimationController& player);
  void HoldTheBall(DravelGoalkeeperAnimationController& goalkeeper);
  void ReleaseTheBall(DravelAnimationController& player);  // of somebody else: nothing

  // Somebody touched the ball: the others have to give up the contacts that they were about to make. The command is
  // none for a goalkeeper's.
  void OnBallContact(BaseFootballPlayer& player, const DravelFootballerAnimationCommand* command,
                     const BallContactDescriptor& descriptor);
  // He missed it: those who waited for just that contact give up theirs.
  void OnBallContactMissed(BaseFootballPlayer& player, const DravelFootballerAnimationCommand* command);

 private:
  struct BallAuthorityState {
    DravelAnimationController* playerWithBall = nullptr;
    void VisitFields(StateFields& fields);
  };

  FootballMatchContext& context;
  BallAuthorityState state;
};

}  // namespace football
