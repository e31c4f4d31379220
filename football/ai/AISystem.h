#pragma once

#include <array>
#include <memory>
#include <vector>

#include "football/ai/AISwitches.h"
#include "football/ai/MentalImage.h"

namespace football {

class BaseFootballPlayer;
class FEStateCollector;
class HumanTeamController;
class MatchDirector;
class MovementDiagnosticsReporter;
class Team;
struct FootballMatchContext;

// The root of a match's AI: the two teams, the delayed images through which their players see the world, and who is on
// the ball, or next to it, in the whole match.
//
// Its clock is a tick ahead of the match's while players decide.
class AISystem {
 public:
  static constexpr int32_t HumanTeamId = 0;
  static constexpr int32_t AITeamId = 1;
  static constexpr float PossessionSeconds = 20;

  AISwitches switches;  // at first those of the match's configuration

  // Enters the context. It is known who begins where, but nobody is there yet.
  AISystem(FootballMatchContext& matchContext, FEStateCollector& collector);
  ~AISystem();
  AISystem(const AISystem&) = delete;
  AISystem& operator=(const AISystem&) = delete;

  void OnPostInitialization(FEStateCollector& collector);  // everybody stands in his place
  void Process();                                          // in each tick

  FootballMatchContext& MatchContext() const { return matchContext; }
  Team& GetTeam(int32_t teamId) const { return *base::At(teams, teamId); }
  Player* GetPlayer(PlayerId player) const;  // none for a number that nobody can have
  Player* PlayerWithBall() const;
  PlayerId GetPlayerWithBallId() const;
  Player* SetPieceTaker() const;  // none where the match began without a set piece
  float ActualTime_ms() const { return runtimeState.actualTime_ms; }

  Team* BestPossessionTeam() const { return runtimeState.bestPossessionTeam; }  // none when both are as near the ball
  Player& DesignatedPossessionPlayer() const { return *runtimeState.designatedPossessionPlayer; }
  bool PossessionChanged() const { return runtimeState.possessionChanged; }
  float GetPossessionFactor(int32_t teamId) const;  // from 0 to 1: how much of the ball it has had lately
  // Whose side had the ball in the last six seconds, as the sign of its own goal.
  float GetAveragePossessionSide() const { return runtimeState.averagePossessionSide; }

  // The world as it was so long ago. Throws before the first tick.
  const MentalImage& GetMentalImage(float history_ms) const;

  // Who of the team on the ball is behind the opponents' line at this moment.
  base::FixedList<PlayerId, PlayersInTeam> CheckAndReportOffside() const;
  bool IsPlayerInOffside(PlayerId player) const;

  void OnBallCollisionWithPlayer(BaseFootballPlayer& player);

  football::MatchDirector& MatchDirector() const { return *matchDirector; }
  football::MovementDiagnosticsReporter* MovementDiagnosticsReporter() const {
    return movementDiagnosticsReporter.get();
  }

 private:
  struct RuntimeData {
    ValueHistory possessionSideHistory{6000};
    float averagePossessionSide = 0;  // of all of it
    Team* bestPossessionTeam = nullptr;
    Player* designatedPossessionPlayer = nullptr;
    float actualTime_ms = 0;
    float possessionXSeconds = 0;  // the balance of the last seconds on the ball: below 0 for team 0, above for team 1
    int32_t lastPossessionTeamId = 0;
    bool possessionChanged = false;
    MentalImages mentalImages;

    void VisitFields(StateFields& fields);
  };

  void SetUpHumanGamer();
  Team* FindBestPossessionTeam() const;
  Player& FindDesignatedPossessionPlayer() const;
  void UpdatePossessionBalance();
  void UpdatePossessionHistory();
  void ReportPossession();

  FootballMatchContext& matchContext;
  RuntimeData runtimeState;
  std::array<std::unique_ptr<Team>, 2> teams;
  std::unique_ptr<football::MatchDirector> matchDirector;
  std::unique_ptr<HumanTeamController> humanTeamController;
  std::unique_ptr<football::MovementDiagnosticsReporter> movementDiagnosticsReporter;  // only while somebody wants it
};

}  // namespace football
