#pragma once

#include <vector>

#include "football/match/BallContacts.h"
#include "football/match/PlayerId.h"

namespace football {

class FEStateCollector;
class FootballMatchEventHub;

// What the log of a match holds, each list in the order of recording.
struct FootballMatchLogState {
  std::vector<PlayerContactWithBallDescriptor> playersWhoKickedTheBall;
  std::vector<PlayerContactWithBallDescriptor> goalkeepersWhoDeflectedTheBall;
  std::vector<PlayerContactWithBallDescriptor> goalkeepersWhoCaughtTheBall;
  std::vector<PlayerContactWithBallDescriptor> playersWhoTouchedTheBall;
  std::vector<PassDescriptor> playersWhoMadePasses;
  std::vector<PlayerContactWithBallDescriptor> playersWhoClearedTheBall;
  std::vector<TackleDescriptor> tackles;

  void VisitFields(StateFields& fields);
};

// Remembers who touched the ball and how. Touches of one player in a row count as one, and the hub hears when the ball
// goes from one team to the other.
class FootballMatchLog {
 public:
  FootballMatchLog(FEStateCollector& collector, FootballMatchEventHub& eventHub);
  FootballMatchLog(const FootballMatchLog&) = delete;
  FootballMatchLog& operator=(const FootballMatchLog&) = delete;

  const FootballMatchLogState& State() const { return state; }

  void AddPlayerKick(const PlayerContactWithBallDescriptor& contact);
  void AddGoalkeeperCatch(const PlayerContactWithBallDescriptor& contact);
  void AddGoalkeeperDeflect(const PlayerContactWithBallDescriptor& contact);
  void AddClear(const PlayerContactWithBallDescriptor& contact);
  void AddPass(const PassDescriptor& pass);
  void AddTackle(const TackleDescriptor& tackle);  // a failed one is no touch
  void AddPlayerContact(const PlayerContactWithBallDescriptor& contact);

  // None where nobody has.
  BaseFootballPlayer* GetLastPlayerToTouchTheBall() const;
  BaseFootballPlayer* GetLastPlayerToKickTheBall() const;
  BaseFootballPlayer* GetLastPlayerToClearTheBall() const;
  BaseFootballPlayer* GetLastPassToPlayer(const BaseFootballPlayer* targetPlayer) const;  // who passed to him last

 private:
  FootballMatchEventHub& eventHub;
  FootballMatchLogState state;
};

}  // namespace football
