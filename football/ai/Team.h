#pragma once

#include <memory>
#include <vector>

#include "football/ai/PlayerList.h"
#include "football/ai/TeamTactics.h"

namespace football {

class AISystem;
class FEStateCollector;
class HumanGamer;
class HumanTeamController;
class PlayerController;
class TeamAIController;
class TeamOffsideService;
class TeamSensorSystem;
struct AIDifficulty;
struct FootballMatchContext;

// One of the two sides as the AI sees it: who plays, where it attacks, how near it is to the ball, and which of its
// players is on the ball or next to it.
class Team {
 public:
  // The side is the sign of the x of its own goal, -1 or 1: it attacks the other way.
  Team(football::AISystem& aiSystem, int32_t id, int32_t side, bool teamWithBall,
       const football::AIDifficulty& difficulty, FEStateCollector& collector);
  ~Team();
  Team(const Team&) = delete;
  Team& operator=(const Team&) = delete;

  // Set-up, in this order.
  void InitPlayers(FEStateCollector& collector);
  void OnPostInitialization(FEStateCollector& collector);

  // In each tick.
  void UpdateSwitch();  // only where a user plays
  void Process();
  void UpdatePossessionStats();

  // --- Which team
  int32_t Id() const { return id; }
  int32_t OpponentTeamId() const { return 1 - id; }
  Team& OpponentTeam() const;
  football::AISystem& AISystem() const { return aiSystem; }
  FootballMatchContext& MatchContext() const;
  int32_t GetSide() const { return side; }
  Vector3 GetSideVector() const { return {float(side), 0, 0}; }
  Vector3 MyGoalPosition() const;
  Vector3 OpponentGoalPosition() const;
  // In front of the opponents' goal, and so far across.
  Vector3 GetOpponentGoalPositionOffset(float inFrontOffset, float sideOffset) const;

  // --- Who plays
  const base::FixedList<football::Player*, PlayersInTeam>& AllPlayers() const { return players; }
  football::Player& Player(int32_t index) const { return *base::At(players, index); }
  football::Player* GetPlayerByIdentifier(PlayerId player) const;  // none for the other team's
  football::Player* Goalkeeper() const { return players[0]; }
  int32_t ActivePlayerCount() const;
  void GetActivePlayers(PlayerList& result) const;  // adds them

  // By the distance to a point; the first of equally near ones.
  football::Player* GetClosestPlayer(Vector3 position, const football::Player* playerToIgnore = nullptr,
                                     bool ignoreGK = false) const;
  // Adds as many as there are, the nearest first.
  void GetClosestPlayers(Vector3 position, PlayerList& result, int32_t playerCount,
                         const football::Player* playerToIgnore = nullptr, bool ignoreGK = false) const;

  // --- The ball
  bool HasPossession() const { return state.hasPossession; }
  float LastPossessionTime() const { return state.lastPossessionTime; }  // of the match, in seconds
  float TimeNeededToGetToBall_ms() const { return state.timeNeededToGetToBall_ms; }
  float TeamPossessionAmount() const { return state.teamPossessionAmount; }
  float FadingTeamPossessionAmount() const { return state.fadingTeamPossessionAmount; }
  football::Player& DesignatedTeamPossessionPlayer() const { return *state.designatedTeamPossessionPlayer; }
  football::Player* GetBestPossessionPlayer() const;    // the field player who is there first
  football::Player* GetBestPlayerForSwitching() const;  // none where the designated player should stay
  void SelectPlayer(football::Player& player);
  PassType LastPassType() const { return state.lastPassType; }
  void SetLastPassType(PassType value) { state.lastPassType = value; }

  // --- How it plays
  const football::AIDifficulty& AiDifficulty() const { return *aiDifficulty; }
  void SetAiDifficulty(const football::AIDifficulty& value) { aiDifficulty = &value; }
  football::TeamData& TeamData() { return teamData; }
  const football::TeamData& TeamData() const { return teamData; }
  void UpdateTacticsFromDifficulty();
  FormationPositionData GetFormationPositionData(PlayerId player) const;
  void SetFormationPositionData(PlayerId player, const FormationPositionData& value);
  football::TeamAIController& TeamAIController() const { return *teamController; }
  football::TeamOffsideService& TeamOffsideService() const { return *teamOffsideService; }
  float TeamOffsideLine() const;
  float GetOffsideLine(float futureSim) const;  // so many seconds ahead
  int32_t HuntingPlayersNum() const { return state.huntingPlayersNum; }
  void SetHuntingPlayersNum(int32_t value) { state.huntingPlayersNum = value; }
  float ZonalPressHuntingDistanceScaler() const { return state.zonalPressHuntingDistanceScaler; }
  void SetZonalPressHuntingDistanceScaler(float value) { state.zonalPressHuntingDistanceScaler = value; }

  // --- The user
  void AddHumanGamer(HumanTeamController& controller);
  football::HumanGamer* HumanGamer() const { return humanGamer.get(); }  // none where nobody plays this team
  bool StopTickingPlayers() const;                                       // developers hold the team

 private:
  struct TeamState {
    float lastPossessionTime = 0;
    bool hasPossession = false;
    float timeNeededToGetToBall_ms = 100;
    football::Player* designatedTeamPossessionPlayer = nullptr;
    float teamPossessionAmount = 0;
    float fadingTeamPossessionAmount = -0.5f;
    float recalculateDynamicRolesTime = 0;
    float recalculateManMarkingTime = 0;
    int32_t huntingPlayersNum = 1;
    float zonalPressHuntingDistanceScaler = 1;
    PassType lastPassType = PassType::ShortPass;

    void VisitFields(StateFields& fields);
  };

  void UpdatePossessionAmount();
  football::Player* GetBestPlayerToSwitch(const football::Player& opponent) const;
  bool ShouldSwitchInDefence() const;

  football::AISystem& aiSystem;
  const int32_t id;
  const int32_t side;
  TeamState state;
  football::TeamData teamData;
  const football::AIDifficulty* aiDifficulty;
  std::vector<std::unique_ptr<football::Player>> ownedPlayers;
  base::FixedList<football::Player*, PlayersInTeam> players;  // by number
  std::unique_ptr<football::TeamAIController> teamController;
  std::unique_ptr<football::TeamOffsideService> teamOffsideService;
  std::unique_ptr<football::HumanGamer> humanGamer;
};

void VisitField(StateFields& fields, Team*& team);

}  // namespace football
