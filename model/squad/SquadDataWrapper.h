#pragma once

#include "base/DateTime.h"
#include "model/squad/LineupDataWrapper.h"
#include "model/squad/PlayerDataWrapper.h"
#include "model/squad/PositionOnPitchUtil.h"

namespace model {

// How players recover. It reads the record at each call.
class StaminaInfoWrapper {
 public:
  explicit StaminaInfoWrapper(std::shared_ptr<Communication::StaminaInfo> info) : info(std::move(info)) {}

  base::DateTime AutomaticRestCompletesAt() const;  // UTC; all players gain stamina then
  int32_t StaminaIncrement() const { return info->staminaIncrement; }
  float BoosterToTokenConversionRate() const { return info->boosterToTokenConversionRate; }
  int32_t MinimumStaminaToPlay() const { return info->minimumStaminaToPlay; }    // not enough by itself
  int32_t BoosterRestingPercent() const { return info->boosterRestingPercent; }  // stamina that a booster gives back

 private:
  const std::shared_ptr<Communication::StaminaInfo> info;
};

// A squad as the server sent it: the user's own, which the squad model holds, or another one. A newer record becomes a
// new object; whoever shows this one may hold it.
class SquadDataWrapper {
 public:
  using PositionOnPitch = Communication::PositionOnPitch;
  using SquadFormation = Communication::SquadFormation;

  // With the flag, the squad model's lineup with youth players counts while there is one.
  SquadDataWrapper(const Communication::SquadData& squadData, const TrainingSettings* trainingSettings,
                   bool useNotReadySquad);

  const PlayerList& AllPlayers() const { return allPlayers; }
  const std::optional<StaminaInfoWrapper>& StaminaInfo() const { return staminaInfo; }
  int32_t MinimalNumberOfPlayers() const { return minimalNumberOfPlayers; }  // for a match
  bool UseNotReadySquad() const { return useNotReadySquad; }

  const std::shared_ptr<LineupDataWrapper>& CurrentLineup() const;
  const std::shared_ptr<LineupDataWrapper>& OriginalCurrentLineup() const { return lineup; }  // the server's
  void SetCurrentLineup(std::shared_ptr<LineupDataWrapper> value) { lineup = std::move(value); }

  SquadFormation Formation() const { return CurrentLineup()->Formation(); }
  void SetFormation(SquadFormation formation) { CurrentLineup()->ChangeFormation(formation); }
  const std::vector<std::string>& PlayersOnPitchIds() const;

  // One for each slot of the lineup: null where its id means nobody.
  PlayerList PlayersOnPitch() const;
  PlayerList SubstitutePlayers() const;
  // Without the goalkeeper, the best shot first.
  PlayerList PlayersOnPitchSortedByPenaltyShooting() const;

  std::shared_ptr<PlayerDataWrapper> GetPlayer(const std::string& playerId) const;  // also a youth player; or null
  std::shared_ptr<PlayerDataWrapper> GetRandomPlayerOnPosition(LineOnPitch lineOnPitch) const;         // or null
  std::shared_ptr<PlayerDataWrapper> GetRandomPlayerOnPositionOnPitch(LineOnPitch lineOnPitch) const;  // or null
  int32_t GetIndexOnPitchOfPlayer(const PlayerDataWrapper& player) const;                              // or -1

  // None for substitutes, who count as being at the wrong position.
  std::optional<PositionOnPitch> GetPositionThatPlayerCurrentlyOccupy(const std::string& playerId) const;
  bool IsAtFirstPosition(const std::string& playerId) const;
  bool IsAtSecondPosition(const std::string& playerId) const;
  bool IsAtAcceptablePosition(const std::string& playerId) const;
  bool IsAtWrongPosition(const std::string& playerId) const;

  // Means over the players on the pitch; 0 without any.
  float OverallQualityOnPitch() const;
  float OverallQualityOnPitchWithoutStaminaImpact() const;
  int32_t OverallQualityOnPitchFloored() const;
  bool IsBuffed() const;

  // The team that would play best: an id for each slot, an empty one where the squad is too small.
  std::vector<std::string> GetBestAvailableTeam(SquadFormation formation);
  void PutBestAvailableTeamOnPitch();
  float BestAvailableTeamOVR();  // in the current formation
  int32_t BestAvailableTeamOVRFloored();

  // After changes of lineup, buffs or cards.
  void RecalculateOvrModifiers();
  void RecalculateOvrModifiersFor(const std::string& playerId);
  void RefreshCanBeTrained();

 private:
  PlayerList BestTeam(SquadFormation formation);
  void RecalculateOvrModifiersFor(PlayerDataWrapper& player) const;

  PlayerList allPlayers;
  std::shared_ptr<LineupDataWrapper> lineup;
  std::optional<StaminaInfoWrapper> staminaInfo;
  int32_t minimalNumberOfPlayers;
  bool useNotReadySquad;
};

}  // namespace model
