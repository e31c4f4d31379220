#pragma once

#include "football/match/PlayerId.h"

namespace football {

class BaseFootballPlayer;
class FEStateCollector;
class Player;
class ProtoHumanoid;
struct FootballMatchContext;

// What thinks for the teams: rigging, AI and decisions, as a match knows them. Each match has one of its own, given by
// its configuration; without one its players stand where they were put.
class IMatchAI {
 public:
  virtual ~IMatchAI() = default;

  // While the match is set up, in this order. The state registered in each is that of the match.
  virtual void CreateSystems(FootballMatchContext& context, FEStateCollector& collector) = 0;  // enter the context
  virtual void Initialize(FEStateCollector& collector) = 0;  // it is known who begins where, but nobody is there yet
  // Both are there for each number under which somebody plays.
  virtual Player* GetPlayer(PlayerId player) = 0;
  virtual ProtoHumanoid* GetHumanoid(PlayerId player) = 0;
  virtual void OnPlayerCreated(BaseFootballPlayer& player) = 0;        // with these two
  virtual void OnPostInitialization(FEStateCollector& collector) = 0;  // everybody stands in his place

  // In each tick, in this order.
  virtual void ProcessRigging() = 0;
  virtual void ProcessTeams() = 0;
  virtual void ProcessDecisions() = 0;
};

}  // namespace football
