#include "football/match/FootballMatchEventHub.h"

#include <gtest/gtest.h>

#include "base/Exception.h"
#include "base/Type.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Goalkeeper.h"

namespace football {
namespace {

using Data = FootballMatchTrackerData;

struct EventHub : testing::Test {
  EventHub() {
    DIdidizudDefaultDeploymentProvider kickOff;
    hub = match.Initialize(StadiumSetupData::WithoutScene(), kickOff).eventHub;
    hub->BeginFrame();
    hub->OnBallEvent += [this](const BallEvent& event) { ballEvent = event; };
  }

  FootballPlayer& Player(int32_t id) {
    return static_cast<FootballPlayer&>(*match.MatchContext().footballPlayers[PlayerId{id}]);
  }
  Goalkeeper& Keeper(int32_t id) {
    return static_cast<Goalkeeper&>(*match.MatchContext().footballPlayers[PlayerId{id}]);
  }
  void Pass(int32_t from, int32_t to) { hub->ReportPassEvent({.fromPlayer = &Player(from), .toPlayer = &Player(to)}); }
  BallEvent Report(BallEventType type) {
    hub->ReportFootballEvent(BallEvent({}, type, {}, 0));
    return ballEvent;
  }

  // What was logged since the last time.
  std::vector<std::string> Logged() {
    std::vector<std::string> logged;
    for (const auto& event : hub->Log()) logged.push_back(base::ShortName(typeid(*event)));
    hub->BeginFrame();
    return logged;
  }

  FootballMatch match{{.trackingConfig = FootballMatchTrackerConfig()}};
  FootballMatchEventHub* hub;
  BallEvent ballEvent;
};

using Events = std::vector<std::string>;

TEST_F(EventHub, LogsWhatFollowsFromEachReportInItsOrder) {
  Pass(3, 7);
  EXPECT_EQ(Logged(), (Events{"BallKickedEvent", "PassEvent"}));
  Pass(14, 18);  // who had it a moment ago?
  EXPECT_EQ(Logged(), (Events{"BallKickedEvent", "OpponentTeamTookTheBallEvent", "PassEvent"}));
  hub->ReportPlayerTakesTheBallEvent(Player(3), {});
  EXPECT_EQ(Logged(), (Events{"OpponentTeamTookTheBallEvent", "PlayerTakesTheBallEvent"}));
  hub->ReportShotExecuted(Player(3), {}, {}, false);
  EXPECT_EQ(Logged(), (Events{"ShootEvent", "BallKickedEvent"}));
  hub->ReportClearEvent({&Player(4), {}, {}, ContactWithBallType::BallClear});
  EXPECT_EQ(Logged(), (Events{"ClearEvent", "BallKickedEvent"}));

  const TackleDescriptor failed = {.tacklingPlayer = &Player(14), .tackledPlayer = &Player(3)};
  hub->ReportTackleEvent(failed);
  EXPECT_EQ(Logged(), Events{"TackleEvent"});
  EXPECT_EQ(hub->GetLastPlayerToTouchTheBall(), PlayerId{4});
  EXPECT_THROW(hub->ReportTackleEvent({.tacklingPlayer = &Player(14)}), base::Exception);

  hub->ReportStaggerEvent(Player(3), nullptr, {});
  EXPECT_EQ(Logged(), Events{});
  hub->OnStagger += [](const StaggerEvent& event) { EXPECT_EQ(event.otherPlayerId, InvalidPlayerId); };
  hub->ReportStaggerEvent(Player(3), nullptr, {});
  EXPECT_EQ(Logged(), Events{"StaggerEvent"});
}

TEST_F(EventHub, KnowsWhoScoredAndWhoHelpedHim) {
  EXPECT_EQ(Report(BallEventType::GoalScored).lastPlayerToTouchTheBallId, InvalidPlayerId);
  Pass(3, 7);
  Pass(5, 7);
  Pass(7, 9);
  hub->ReportShotExecuted(Player(7), {}, {}, false);
  hub->ReportGoalkeeperDeflectedTheBall(Keeper(11), {});

  const BallEvent goal = Report(BallEventType::GoalScored);
  EXPECT_EQ(goal.lastPlayerToTouchTheBallId, PlayerId{7});
  EXPECT_EQ(goal.assistingPlayerId, PlayerId{5});
  EXPECT_EQ(Report(BallEventType::GoalOut).lastPlayerToTouchTheBallId, PlayerId{11});
  EXPECT_EQ(Report(BallEventType::GoalOut).assistingPlayerId, InvalidPlayerId);
  EXPECT_EQ(Report(BallEventType::BallHitThePost).lastPlayerToTouchTheBallId, InvalidPlayerId);
  hub->ReportGoalkeeperCaughtTheBall(Keeper(0), {});
  EXPECT_EQ(ballEvent.lastPlayerToTouchTheBallId, PlayerId{0});
  EXPECT_THROW(Report(BallEventType(6)), base::Exception);
}

TEST_F(EventHub, TakesTouchesOfOnePlayerInARowAsOne) {
  const auto touches = [&] { return hub->MatchLog().State().playersWhoTouchedTheBall; };
  hub->ReportPlayerTakesTheBallEvent(Player(3), {});
  hub->ReportShotExecuted(Player(3), {}, {}, false);
  Pass(3, 7);
  ASSERT_EQ(touches().size(), 2u);  // after player 9, who has the ball at kick-off
  EXPECT_EQ(touches()[1].contactWithBallType, ContactWithBallType::ShootKick);  // the first that is known
  Pass(7, 3);
  EXPECT_EQ(touches().size(), 3u);
}

TEST_F(EventHub, CountsForTheTracker) {
  const Data& data = match.MatchContext().matchTracker->data;
  hub->ReportPassEvent(
      {.fromPlayer = &Player(3), .toPlayer = &Player(7), .isOneTouch = true, .isOffsideViolation = true});
  hub->ReportShotExecuted(Player(7), {}, {}, true);
  hub->ReportClearEvent({&Player(4)});
  Report(BallEventType::BallOut);
  EXPECT_EQ(data.passingEventTracker.counter, 1);
  EXPECT_EQ(data.oneTouchPassEventTracker.counter, 1);
  EXPECT_EQ(data.twoTouchPassEventTracker.counter, 0);
  EXPECT_EQ(data.offsideEventTracker.counter, 1);
  EXPECT_EQ(data.shootingEventTracker.counter, 2);
  EXPECT_EQ(data.shootingOneTouchCounter.counter, 1);
  EXPECT_EQ(data.throwInTracker.counter, 1);
}

TEST_F(EventHub, IsSilentOnceTheMatchIsOver) {
  match.Dispose();
  Report(BallEventType::BallOut);
  EXPECT_EQ(ballEvent.eventType, BallEventType::GoalScored);  // as it was
  match.Dispose();
}

}  // namespace
}  // namespace football
