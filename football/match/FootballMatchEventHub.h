#pragma once

#include <vector>

#include "football/match/FootballEventListener.h"

namespace football {

struct TackleOption;

// What happened in one tick, in the order of the reports; valid until the next tick begins.
using PerFrameEventsLog = std::vector<std::shared_ptr<const FootballEvent>>;

// The one place where the systems of a match report what happened on the pitch. Each report is kept in the match log
// and in the tick's log, is counted where a tracker runs, and raises the event of its kind.
class FootballMatchEventHub : public IFootballEventListener, public IRevaziroVivariEvents {
 public:
  base::Event<const PerFrameEventsLog&> OnTick;
  base::Event<const AbortedContactWithBallDescriptor&> OnBallContactAborted;
  base::Event<BaseFootballPlayer&, const AnimationEvent&, const BallContactDescriptor&> OnBallAnimationEvent;

  // Only logged: nothing is raised.
  virtual void ReportCustomEvent(std::shared_ptr<const FootballEvent> event) = 0;
  virtual void ReportBallContactAborted(const AbortedContactWithBallDescriptor& descriptor) = 0;

  virtual void ReportShotAtGoalStarted(FootballPlayer& player, AnimationTime time) = 0;
  virtual void ReportShotExecuted(FootballPlayer& player, AnimationTime time, Vector3 target, bool isOneTouch) = 0;
  virtual void ReportPassEvent(const PassDescriptor& pass) = 0;
  virtual void ReportClearEvent(const PlayerContactWithBallDescriptor& descriptor) = 0;
  virtual void ReportTrapEvent(const PlayerContactWithBallDescriptor& descriptor) = 0;
  virtual void ReportBallCollisionWithPlayer(const PlayerContactWithBallDescriptor& descriptor) = 0;
  virtual void ReportTackleInitiatedEvent(AnimationTime time, const TackleOption& option) = 0;
  virtual void ReportTackleEvent(const TackleDescriptor& tackle) = 0;
  virtual void ReportGoalkeeperCaughtTheBall(Goalkeeper& goalkeeper, AnimationTime time) = 0;
  virtual void ReportGoalkeeperDeflectedTheBall(Goalkeeper& goalkeeper, AnimationTime time) = 0;

  virtual const PerFrameEventsLog& Log() const = 0;
  virtual PlayerId GetLastPlayerToTouchTheBall() const = 0;
};

}  // namespace football
