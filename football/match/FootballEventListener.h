#pragma once

#include <memory>
#include <vector>

#include "base/Event.h"
#include "football/match/FootballEvents.h"

namespace football {

class Goalkeeper;
struct AnimationEvent;

// What ball, colliders and animation controllers report to. The hub of the match answers it; a test may instead.
class IFootballEventListener {
 public:
  virtual ~IFootballEventListener() = default;

  virtual void ReportFootballEvent(const FootballEvent& event) = 0;  // only ball events are taken
  virtual void ReportPlayerTakesTheBallEvent(FootballPlayer& player, AnimationTime time) = 0;
  virtual void ReportDribbleEvent(FootballPlayer& player, AnimationTime time) = 0;
  virtual void ReportStaggerEvent(BaseFootballPlayer& staggered, BaseFootballPlayer* other, AnimationTime time) = 0;
  virtual void ReportAnimationEvent(BaseFootballPlayer& player, const AnimationEvent& event,
                                    const BallContactDescriptor& descriptor) = 0;
};

// What happened in one tick, in the order of the reports; valid until the next tick begins.
using PerFrameEventsLog = std::vector<std::shared_ptr<const FootballEvent>>;

// What one may subscribe to in a match:
//
//   context.eventHub->OnPass += base::Callback<void(const PassEvent&)>(this, &Commentator::OnPass);
//
// An event lives until the next tick begins: keep a copy, no reference. Whoever subscribes unsubscribes before it dies.
class IRevaziroVivariEvents {
 public:
  base::Event<const PerFrameEventsLog&> OnTick;  // at its end
  base::Event<const GoalkeeperEvent&> OnGoalkeeperDeflected;
  base::Event<const ShootEvent&> OnShotAtGoalStarted;
  base::Event<const BallKickedEvent&> OnBallKicked;  // passes, shots and clearances alike
  base::Event<const ShootEvent&> OnShotFinished;     // it was kicked
  base::Event<const BallEvent&> OnBallEvent;
  base::Event<const PassEvent&> OnPass;
  base::Event<const TrapEvent&> OnTrap;
  base::Event<const DribbleEvent&> OnDribbleEvent;
  base::Event<const ClearEvent&> OnBallCleared;
  base::Event<const BallBlockedEvent&> OnBallBlocked;
  base::Event<const TackleEvent&> OnTackle;
  base::Event<const StaggerEvent&> OnStagger;
  base::Event<const TackleInitiatedEvent&> OnTackleInitiated;
  base::Event<const PlayerTakesTheBallEvent&> OnPlayerTakesTheBall;
  base::Event<const OpponentTeamTookTheBallEvent&> OnOpponentTeamTookTheBall;

  const PerFrameEventsLog& Log() const { return log; }
  // The game's own events are only logged: nothing is raised.
  void ReportCustomEvent(std::shared_ptr<const FootballEvent> event) { log.push_back(std::move(event)); }

 protected:
  PerFrameEventsLog log;
};

}  // namespace football
