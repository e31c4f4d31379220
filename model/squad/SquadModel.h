#pragma once

#include "model/squad/BasicSettingsWrapper.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/state/GameModel.h"
#include "model/state/Result.h"

namespace model {

class StandardOfferInfo;
class TransferPlayerInfoWrapper;

// The user's squad: players, lineup, and how they rest. ModelUpdated tells of every change.
//
//   auto& squad = SquadModel::Instance();
//   squad.SwapPlayers(tired, fresh);                            // the server learns of it within a second
//   squad.RestNowPlayersOnPitch(true, {this, &Screen::OnRested});
//
// When too few can play, the user may fill the gaps of one match with youth players: between InitializeSquadNotReady
// and ClearSquadNotReadyMode "the lineup" is one of its own, which the server never gets.
//
// Lists are copies, good for as long as they are held. Where a slot of the lineup means nobody, PlayersOnPitch has a
// null; every number and mean leaves it out.
class SquadModel : public GameModel<SquadModel> {
 public:
  using Player = std::shared_ptr<PlayerDataWrapper>;
  using SquadFormation = Communication::SquadFormation;
  using PositionOnPitch = Communication::PositionOnPitch;
  using Done = base::Callback<void(bool success)>;

  const std::shared_ptr<SquadDataWrapper>& Data() const { return data; }  // null before the first login
  const std::shared_ptr<const BasicSettingsWrapper>& BasicSettings() const { return basicSettings; }  // or null
  const PlayerList& SavedPlayersData() const { return savedPlayersData; }  // before the last idle training was claimed

  // Lineup
  std::shared_ptr<LineupDataWrapper> CurrentLineup() const;
  SquadFormation Formation() const;
  std::vector<std::string> PlayersOnPitchIds() const;
  std::vector<std::string> OnlySeniorPlayerIds() const;  // without youth players
  PlayerList PlayersOnPitch() const;
  PlayerList AllPlayers() const;
  PlayerList SubstitutePlayers() const;

  Result SwapPlayers(const std::string& player0Id, const std::string& player1Id);  // fails when both are substitutes
  void ChangeFormation(SquadFormation formation);
  void PutBestAvailableSquadOnPitch();
  void ScheduleSaveModel();  // of the lineup, within a second
  void SaveModelImmediately();

  // Youth players
  bool IsSquadNotReadyMode() const { return squadNotReadyLineup != nullptr; }
  const std::shared_ptr<LineupDataWrapper>& SquadNotReadyLineup() const { return squadNotReadyLineup; }
  const std::optional<PlayerList>& FillerPlayers() const { return fillerPlayers; }  // none until the server named them
  void InitializeSquadNotReady();
  void ClearSquadNotReadyMode();
  void RefreshSquadFiller();
  Result SwapPlayersInSquadNotReadyMode(const std::string& player0Id, const std::string& player1Id);
  Result SwapWithYouthPlayer(const std::string& playerId, const std::string& youthPlayerId);
  bool IsYouthPlayer(const PlayerDataWrapper& player) const;

  // Players
  Player GetPlayer(const std::string& playerId) const;           // also a youth player; or null
  Player GetPlayerWithError(const std::string& playerId) const;  // logs what isn't found
  Player GetRandomPlayer() const;
  Player FindBestPlayerOnPosition(PositionOnPitch position) const;  // the best of all where nobody plays there
  bool IsPlayerOnPitch(const std::string& playerId) const;          // also while there is no squad
  bool IsPlayerBestOnHisPosition(const PlayerDataWrapper& player) const;
  std::optional<PositionOnPitch> GetPositionThatPlayerCurrentlyOccupy(const std::string& playerId) const;
  void MarkNewPlayersAsSeen();
  void MarkPlayerAsBeingSold(const std::string& playerId, int64_t price);

  // The team on the pitch
  bool IsSquadReady() const;  // everybody can play
  bool IsSquadFullyRested() const;
  bool IsFreeResting() const { return false; }
  int32_t NumberOfReadyPlayers() const;
  int32_t NumberOfTiredPlayers() const;
  int32_t NumberOfPlayersOnWrongPosition() const;
  int32_t NumberOfPitchPlayersOnSale() const;
  int32_t NumberOfPlayerWithoutContract() const;
  int32_t NumberOfContractExpiringPlayer() const;
  int32_t NumberOfPlayersWithPossibleTrainingCards() const;
  float OverallQualityOnPitch() const;
  int32_t OverallQualityOnPitchFloored() const;
  float OverallQualityOnPitchWithoutStaminaImpact() const;
  int32_t OverallQualityOnPitchWithoutStaminaImpactFloored() const;

  // The whole squad
  int32_t MinimalNumberOfPlayers() const;  // for a match
  bool HasMinimumPlayersInSquad() const;   // exactly those, without players on sale: nobody may be sold
  int32_t NumberOfNewPlayers() const;
  int32_t NumberOfPlayersOnSale() const;
  int32_t NumberOfLevelUpPlayers() const;
  int32_t NumberOfBetterPlayersOnBench();  // remembered until something changes
  int32_t GetNumOfBetterPlayersOnBench() const;
  int32_t GetNumOfBetterAvailablePlayersOnBench() const;
  float BestAvailableTeamOVR() const;
  int32_t BestAvailableTeamOVRFloored() const;
  bool CanMakeNotTiredTeam() const;
  bool IsGreatTransfer(const TransferPlayerInfoWrapper& transferPlayer) const;  // better than one on the pitch
  bool ShouldShowTeamUpgradeOffer(const StandardOfferInfo& offer) const;

  // Rest. Prices are boosters.
  std::optional<StaminaInfoWrapper> StaminaInfo() const;
  int32_t GetPlayersOnThePitchAvgStamina() const;
  int32_t GetFullRestPrice(const PlayerDataWrapper& player) const;
  int32_t GetRestTiredPlayerPrice(const PlayerDataWrapper& player) const;  // until he can almost play
  int32_t GetPriceForFullRestingPlayersOnPitch() const;
  int32_t GetPriceForRestingTiredPlayersOnPitch() const;
  void RestNowPlayer(const PlayerDataWrapper& player, int32_t boostersUsed, int32_t hardCurrencyUsed,
                     Done callback = {});
  void RestNowPlayersOnPitch(bool full, Done callback = {});  // tokens pay for missing boosters
  void RestPlayersOnPitchWithTokens();  // shows everybody rested; the server's next squad takes it back

  // What other models' answers bring.
  void UpdateData(const Communication::SquadData& squadData, bool savePreviousSquad = false);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;
  void Unsubscribe() override;
  void OnTick() override;
  void Clear() override;

  // For analytics: one event for each player.
  void TrackSquadSnapshot(const std::string& onEvent) const;

 private:
  using RestRequests = std::vector<std::shared_ptr<Communication::RestSinglePlayerRequest>>;

  void OnModelUpdated(bool refreshStuffCalculatedOnClient);
  void RefreshStuffCalculatedOnClient();
  void OnSquadBroadcast(const std::shared_ptr<Communication::SquadBroadcast>& broadcast);
  void OnTrainingModelUpdate();
  void OnWeeklyBuffChanged();
  void RefreshSquadIfRested();
  void SaveLineup();
  void KeepLineup(const LineupDataWrapper& unsaved);
  void SendRest(RestRequests players, Done callback, base::Callback<void()> track);

  std::shared_ptr<SquadDataWrapper> data;
  std::shared_ptr<const BasicSettingsWrapper> basicSettings;
  PlayerList savedPlayersData;
  std::optional<PlayerList> fillerPlayers;
  std::shared_ptr<LineupDataWrapper> squadNotReadyLineup;
  std::optional<int32_t> numberOfBetterPlayersOnBenchCached;
  bool isSavePending = false;
  int32_t savesUnderWay = 0;
  bool isLoadingNewSquadBecauseOfAutoRest = false;
  bool isLoadingSquadFillerPlayers = false;
};

}  // namespace model
