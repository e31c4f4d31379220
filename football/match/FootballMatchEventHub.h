#pragma once

#include "football/match/FootballEventListener.h"
#include "football/match/FootballMatchLog.h"

namespace football {

struct FootballMatchContext;
struct FootballMatchTrackerData;
struct TrackCounter;
struct TackleOption;

// The one place where the systems of a match report what happened on the pitch. Each report is kept in the match log
// and in the tick's log, is counted where a tracker runs, and raises the event of its kind.
//
// What a handler throws reaches the system that reported, and the rest of that report is left out.
class FootballMatchEventHub final : public IFootballEventListener, public IRevaziroVivariEvents {
 public:
  base::Event<const AbortedContactWithBallDescriptor&> OnBallContactAborted;
  base::Event<BaseFootballPlayer&, const AnimationEvent&, const BallContactDescriptor&> OnBallAnimationEvent;

  FootballMatchEventHub(FootballMatchContext& context, FEStateCollector& collector);

  // The match calls these around each tick.
  void BeginFrame();
  void ReportTick();
  void Dispose();  // nobody hears anything from then on

  const FootballMatchLog& MatchLog() const { return matchLog; }
  PlayerId GetLastPlayerToTouchTheBall() const;

  void ReportFootballEvent(const FootballEvent& event) override;
  void ReportPlayerTakesTheBallEvent(FootballPlayer& player, AnimationTime time) override;
  void ReportDribbleEvent(FootballPlayer& player, AnimationTime time) override;
  // Left out, also of the log, while nobody listens to staggers.
  void ReportStaggerEvent(BaseFootballPlayer& staggered, BaseFootballPlayer* other, AnimationTime time) override;
  void ReportAnimationEvent(BaseFootballPlayer& player, const AnimationEvent& event,
                            const BallContactDescriptor& descriptor) override;

  void ReportBallContactAborted(const AbortedContactWithBallDescriptor& descriptor);
  void ReportShotAtGoalStarted(FootballPlayer& player, AnimationTime time);
  void ReportShotExecuted(FootballPlayer& player, AnimationTime time, Vector3 target, bool isOneTouch);
  void ReportPassEvent(const PassDescriptor& pass);
  void ReportClearEvent(const PlayerContactWithBallDescriptor& descriptor);
  void ReportTrapEvent(const PlayerContactWithBallDescriptor& descriptor);
  void ReportBallCollisionWithPlayer(const PlayerContactWithBallDescriptor& descriptor);
  void ReportTackleInitiatedEvent(AnimationTime time, const TackleOption& option);
  void ReportTackleEvent(const TackleDescriptor& tackle);
  void ReportGoalkeeperCaughtTheBall(Goalkeeper& goalkeeper, AnimationTime time);
  void ReportGoalkeeperDeflectedTheBall(Goalkeeper& goalkeeper, AnimationTime time);
  void ReportBallKicked(const PlayerContactWithBallDescriptor& descriptor);
  void ReportOpponentTookTheBall(const PlayerContactWithBallDescriptor& descriptor);

 private:
  template <class Event, class Raised>
  void LogAndRaise(Event event, const Raised& raised);
  void AttributeToPlayers(BallEvent& event) const;
  void Count(TrackCounter FootballMatchTrackerData::*counter) const;

  FootballMatchContext& context;
  FootballMatchLog matchLog;
};

}  // namespace football
