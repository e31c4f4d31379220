#pragma once

#include "communication/session/HandlerDefinition.h"

namespace Communication {
struct AcceptContractNegotiationOfferRequest;
struct AcceptContractNegotiationOfferResponse;
struct ActiveSponsorDeal;
struct AddCurrencyHandlerRequest;
struct AddCurrencyHandlerResponse;
struct AddFeaturedPlayerRequest;
struct AddSpecificTxpRequest;
struct AuctionBidRequest;
struct AuctionBidResponse;
struct AuctionChangeSubscriptionRequest;
struct AuctionStateBroadcast;
struct BuyScoutPlayerRequest;
struct BuyScoutPlayerResponse;
struct BuySeasonDealStepRequest;
struct BuySeasonDealStepResponse;
struct ChangeLanguageRequest;
struct ChangeUsernameRequest;
struct ChangeUsernameResponse;
struct ClaimPreviousCompetitionRewardResponse;
struct ClaimQuestMilestoneRequest;
struct ClaimQuestMilestoneResponse;
struct ClaimQuestRequest;
struct ClaimQuestResponse;
struct ClaimSoldPlayerRequest;
struct ClaimSoldPlayerResponse;
struct ClaimSponsorRewardRequest;
struct ClaimSponsorRewardResponse;
struct ClaimTrophyRoadRewardRequest;
struct ClaimTrophyRoadRewardResponse;
struct EmptyMessage;
struct FillAllQuestsProgressRequest;
struct FinishChampionsLeagueMatchRequest;
struct FinishChampionsLeagueMatchResponse;
struct FinishCupMatchRequest;
struct FinishCupMatchResponse;
struct FinishLeagueMatchRequest;
struct FinishLeagueMatchResponse;
struct FinishStadiumMatchRequest;
struct FinishStadiumMatchResponse;
struct FinishTransferCenterTutorialRequest;
struct FinishTutorialMatchRequest;
struct FinishTutorialMatchResponse;
struct FinishTutorialStepRequest;
struct GetAllDivisionsRequest;
struct GetAllDivisionsResponse;
struct GetChampionsLeagueRequest;
struct GetChampionsLeagueResponse;
struct GetContractNegotiationRequest;
struct GetContractNegotiationResponse;
struct GetCupRequest;
struct GetCupResponse;
struct GetLeaderboardsRequest;
struct GetLeaderboardsResponse;
struct GetLeagueRequest;
struct GetLeagueResponse;
struct GetLegendsLeaderboardRequest;
struct GetLegendsLeaderboardResponse;
struct GetSquadFillersRequest;
struct GetSquadFillersResponse;
struct GetTransfersRequest;
struct GetTransfersResponse;
struct GetUserSquadInfoRequest;
struct GetUserSquadInfoResponse;
struct GiveDoubleCrownRewardRequest;
struct GiveTripleCrownRewardRequest;
struct GoalAction;
struct HomeScreenChampionsLeagueInformation;
struct HomeScreenCupInformation;
struct HomeScreenLeagueInformation;
struct IdleTrainingInformation;
struct IncreaseMaxOvrRequest;
struct IncreaseMaxOvrResponse;
struct LevelUpLineupRequest;
struct OpenPackRequest;
struct OpenPackResponse;
struct PackModelData;
struct PaymentOffer;
struct PaymentRewards;
struct PlayerSaleFinished;
struct PreviousSeasonMultipleCrownsResult;
struct QuestData;
struct RestPlayersRequest;
struct RestPlayersResponse;
struct RiggedPlayer;
struct ScheduledMatchInformation;
struct SeasonInformation;
struct SellImmediatelyRequest;
struct SellImmediatelyResponse;
struct SellPlayerRequest;
struct SellPlayerResponse;
struct SendContractNegotiationCounterOfferRequest;
struct SendContractNegotiationCounterOfferResponse;
struct SetCurrencyHandlerRequest;
struct SetCurrencyHandlerResponse;
struct SetDivisionForUserRequest;
struct SetMatchesPlayedRequest;
struct SetPlayerAttributeRequest;
struct ShopBuyCurrencyRequest;
struct ShopBuyCurrencyResponse;
struct ShopBuyPackRequest;
struct ShopBuyPackResponse;
struct ShopBuyTrainingSessionsRequest;
struct ShopBuyTrainingSessionsResponse;
struct ShopBuyTxpRequest;
struct ShopBuyTxpResponse;
struct ShowIdleTrainingProgressResponse;
struct SignSponsorRequest;
struct SignSponsorResponse;
struct SimpleRequest;
struct SimpleResponse;
struct SkipContractNegotiationCooldownRequest;
struct SkipContractNegotiationCooldownResponse;
struct SquadBroadcast;
struct SquadData;
struct StartChampionsLeagueMatchRequest;
struct StartChampionsLeagueMatchResponse;
struct StartCupMatchRequest;
struct StartCupMatchResponse;
struct StartLeagueMatchRequest;
struct StartLeagueMatchResponse;
struct StartStadiumMatchRequest;
struct StartStadiumMatchResponse;
struct StartTutorialMatchRequest;
struct StartTutorialMatchResponse;
struct TrackingThroughServerRequest;
struct TrainPlayerRequest;
struct TrainPlayerResponse;
struct TrainingData;
struct TrainingModelData;
struct TrophyRoadProgress;
struct UpdateUserDataRequest;
struct UpdateUserDataResponse;
struct UpdateUserSquadLineupRequest;
struct UpdateUserSquadLineupResponse;
struct UpdateWalletRequest;
struct UpdateWalletResponse;
struct WinMatchesInChampionsLeagueRoundResponse;
struct WinMatchesInCupRoundResponse;
struct WinMatchesInLeagueRoundResponse;
enum class MatchType : int32_t;
}  // namespace Communication

namespace communication {

// Everything that the game asks of the game world, and everything that the game world tells on its own.
//
//   Handlers::OpenPack.Send({.packId = id}, {this, &PackModel::OnPackOpened});
//   Handlers::QuestBroadcast.Subscribe({this, &QuestModel::OnQuests});
//
// Include the headers of the messages too: wire/messages/Packs.h.
struct Handlers {
  // Once at start-up, before there is a session: makes all codes and their messages known.
  static void Register();

  static std::span<const HandlerDefinitionBase* const> All();

  static const HandlerDefinition<Communication::SimpleRequest, Communication::SimpleResponse> SuicideRequest;
  static const HandlerDefinition<Communication::ChangeUsernameRequest, Communication::ChangeUsernameResponse>
      ChangeUsername;
  static const UnicastDefinition<Communication::PaymentOffer> PaymentOfferBroadcast;
  static const UnicastDefinition<Communication::SquadBroadcast> SquadBroadcast;
  static const UnicastDefinition<Communication::PaymentRewards> PaymenOfferBoughtBroadcast;
  static const UnicastDefinition<Communication::ScheduledMatchInformation> ScheduledMatchBroadcast;
  static const UnicastDefinition<Communication::TrophyRoadProgress> TrophyRoadBroadcast;
  static const HandlerDefinition<Communication::ChangeLanguageRequest, Communication::SimpleResponse> ChangeLanguage;
  static const HandlerDefinition<Communication::UpdateWalletRequest, Communication::UpdateWalletResponse> UpdateWallet;
  static const HandlerDefinition<Communication::FinishStadiumMatchRequest, Communication::FinishStadiumMatchResponse>
      FinishMatch;
  static const HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest,
                                 Communication::ClaimTrophyRoadRewardResponse>
      ClaimTrophyRoadReward;
  static const HandlerDefinition<Communication::GetLeaderboardsRequest, Communication::GetLeaderboardsResponse>
      GetLeaderboards;
  static const HandlerDefinition<Communication::OpenPackRequest, Communication::OpenPackResponse> OpenPack;
  static const HandlerDefinition<Communication::ShopBuyPackRequest, Communication::ShopBuyPackResponse> ShopBuyPack;
  static const HandlerDefinition<Communication::ShopBuyTxpRequest, Communication::ShopBuyTxpResponse> ShopBuyTxp;
  static const HandlerDefinition<Communication::ShopBuyCurrencyRequest, Communication::ShopBuyCurrencyResponse>
      ShopBuyCurrency;
  static const HandlerDefinition<Communication::ShopBuyCurrencyRequest, Communication::ShopBuyCurrencyResponse>
      ShopBuyStaminaBoosters;
  static const HandlerDefinition<Communication::ShopBuyTrainingSessionsRequest,
                                 Communication::ShopBuyTrainingSessionsResponse>
      ShopBuyTrainingSessions;
  static const HandlerDefinition<Communication::BuySeasonDealStepRequest, Communication::BuySeasonDealStepResponse>
      BuySeasonDealStep;
  static const HandlerDefinition<Communication::UpdateUserDataRequest, Communication::UpdateUserDataResponse>
      UpdateUserData;
  static const HandlerDefinition<Communication::GetUserSquadInfoRequest, Communication::GetUserSquadInfoResponse>
      GetUserSquadInfo;
  static const HandlerDefinition<Communication::GetAllDivisionsRequest, Communication::GetAllDivisionsResponse>
      GetAllDivisionsHandler;
  static const HandlerDefinition<Communication::StartStadiumMatchRequest, Communication::StartStadiumMatchResponse>
      StartStadiumMatch;
  static const HandlerDefinition<Communication::StartTutorialMatchRequest, Communication::StartTutorialMatchResponse>
      StartTutorialMatch;
  static const HandlerDefinition<Communication::FinishTutorialMatchRequest, Communication::FinishTutorialMatchResponse>
      FinishTutorialMatch;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> ProcessSeasonDay;
  static const HandlerDefinition<Communication::UpdateUserSquadLineupRequest,
                                 Communication::UpdateUserSquadLineupResponse>
      UpdateUserSquadLineup;
  static const HandlerDefinition<Communication::GetSquadFillersRequest, Communication::GetSquadFillersResponse>
      GetSquadFillers;
  static const HandlerDefinition<Communication::GiveTripleCrownRewardRequest, Communication::EmptyMessage>
      GiveTripleCrownReward;
  static const HandlerDefinition<Communication::GiveDoubleCrownRewardRequest, Communication::EmptyMessage>
      GiveDoubleCrownReward;
  static const HandlerDefinition<Communication::AddCurrencyHandlerRequest, Communication::AddCurrencyHandlerResponse>
      AddCurrency;
  static const HandlerDefinition<Communication::SetCurrencyHandlerRequest, Communication::SetCurrencyHandlerResponse>
      SetCurrency;
  static const HandlerDefinition<Communication::SetDivisionForUserRequest, Communication::EmptyMessage>
      SetDivisionForUserHandler;
  static const HandlerDefinition<Communication::SetMatchesPlayedRequest, Communication::EmptyMessage>
      SetMatchesPlayedHandler;
  static const HandlerDefinition<Communication::StartLeagueMatchRequest, Communication::StartLeagueMatchResponse>
      StartLeagueMatch;
  static const HandlerDefinition<Communication::FinishLeagueMatchRequest, Communication::FinishLeagueMatchResponse>
      FinishLeagueMatch;
  static const HandlerDefinition<Communication::GetLeagueRequest, Communication::GetLeagueResponse> GetLeague;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FinishLeagueRound;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
      ClaimPreviousLeagueReward;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInLeagueRoundResponse>
      WinMatchesInLeagueRound;
  static const UnicastDefinition<Communication::HomeScreenLeagueInformation> LeagueRoundFinished;
  static const HandlerDefinition<Communication::GetCupRequest, Communication::GetCupResponse> GetCup;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> CreateCup;
  static const HandlerDefinition<Communication::StartCupMatchRequest, Communication::StartCupMatchResponse>
      StartCupMatch;
  static const HandlerDefinition<Communication::FinishCupMatchRequest, Communication::FinishCupMatchResponse>
      FinishCupMatch;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FinishCupRound;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
      ClaimPreviousCupReward;
  static const UnicastDefinition<Communication::HomeScreenCupInformation> CupRoundFinished;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInCupRoundResponse>
      WinMatchesInCupRound;
  static const HandlerDefinition<Communication::GetChampionsLeagueRequest, Communication::GetChampionsLeagueResponse>
      GetChampionsLeague;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> CreateChampionsLeague;
  static const HandlerDefinition<Communication::StartChampionsLeagueMatchRequest,
                                 Communication::StartChampionsLeagueMatchResponse>
      StartChampionsLeagueMatch;
  static const HandlerDefinition<Communication::FinishChampionsLeagueMatchRequest,
                                 Communication::FinishChampionsLeagueMatchResponse>
      FinishChampionsLeagueMatch;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FinishChampionsLeagueRound;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
      ClaimPreviousChampionsLeagueReward;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInChampionsLeagueRoundResponse>
      WinMatchesInChampionsLeagueRound;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> RescheduleNextScheduledMatch;
  static const UnicastDefinition<Communication::HomeScreenChampionsLeagueInformation> ChampionsLeagueRoundFinished;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
      ClaimTripleCrownReward;
  static const UnicastDefinition<Communication::PreviousSeasonMultipleCrownsResult> MultipleCrownBroadcast;
  static const HandlerDefinition<Communication::GetLegendsLeaderboardRequest,
                                 Communication::GetLegendsLeaderboardResponse>
      GetLegendsLeaderboard;
  static const HandlerDefinition<Communication::GetTransfersRequest, Communication::GetTransfersResponse> GetTransfers;
  static const HandlerDefinition<Communication::AuctionBidRequest, Communication::AuctionBidResponse> AuctionBid;
  static const UnicastDefinition<Communication::AuctionStateBroadcast> AuctionStateBroadcast;
  static const HandlerDefinition<Communication::AuctionChangeSubscriptionRequest, Communication::AuctionStateBroadcast>
      AuctionChangeSubscription;
  static const HandlerDefinition<Communication::BuyScoutPlayerRequest, Communication::BuyScoutPlayerResponse>
      BuyScoutPlayer;
  static const HandlerDefinition<Communication::SellPlayerRequest, Communication::SellPlayerResponse>
      PutPlayerOnAuction;
  static const HandlerDefinition<Communication::SellImmediatelyRequest, Communication::SellImmediatelyResponse>
      SellPlayerImmediately;
  static const HandlerDefinition<Communication::ClaimSoldPlayerRequest, Communication::ClaimSoldPlayerResponse>
      ClaimSoldPlayer;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> MarkNewPlayersAsSeen;
  static const UnicastDefinition<Communication::PlayerSaleFinished> PlayerSaleFinished;
  static const UnicastDefinition<Communication::SeasonInformation> SeasonInfoBroadcast;
  static const HandlerDefinition<Communication::GetTransfersRequest, Communication::GetTransfersResponse>
      GetTransfersInTransferCenterTutorial;
  static const HandlerDefinition<Communication::FinishTransferCenterTutorialRequest, Communication::SimpleResponse>
      FinishTransferCenterTutorial;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::GetTransfersResponse> ResetTransfersList;
  static const HandlerDefinition<Communication::ClaimQuestRequest, Communication::ClaimQuestResponse> ClaimQuest;
  static const HandlerDefinition<Communication::ClaimQuestMilestoneRequest, Communication::ClaimQuestMilestoneResponse>
      ClaimQuestMilestone;
  static const UnicastDefinition<Communication::QuestData> QuestBroadcast;
  static const HandlerDefinition<Communication::GoalAction, Communication::EmptyMessage> GoalAction;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> NextQuestSequence;
  static const HandlerDefinition<Communication::FinishTutorialStepRequest, Communication::SimpleResponse>
      FinishTutorialStep;
  static const HandlerDefinition<Communication::ClaimSponsorRewardRequest, Communication::ClaimSponsorRewardResponse>
      ClaimSponsorship;
  static const HandlerDefinition<Communication::SignSponsorRequest, Communication::SignSponsorResponse> SignSponsorship;
  static const HandlerDefinition<Communication::SimpleRequest, Communication::SimpleResponse> FinishDayForSponsorship;
  static const UnicastDefinition<Communication::ActiveSponsorDeal> SponsorshipUpdatedBroadcast;
  static const HandlerDefinition<Communication::TrainPlayerRequest, Communication::TrainPlayerResponse> TrainPlayer;
  static const HandlerDefinition<Communication::SimpleRequest, Communication::ShowIdleTrainingProgressResponse>
      ShowIdleTrainingProgress;
  static const UnicastDefinition<Communication::IdleTrainingInformation> IdleTraininUpdatedBroadcast;
  static const HandlerDefinition<Communication::IncreaseMaxOvrRequest, Communication::IncreaseMaxOvrResponse>
      IncreaseMaxOvr;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::TrainingModelData> GetTxpCards;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FillIdleTraining;
  static const HandlerDefinition<Communication::AddSpecificTxpRequest, Communication::TrainingData> AddSpecificTxp;
  static const HandlerDefinition<Communication::RestPlayersRequest, Communication::RestPlayersResponse> RestPlayers;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::SquadData> RefreshSquadRequest;
  static const HandlerDefinition<Communication::GetContractNegotiationRequest,
                                 Communication::GetContractNegotiationResponse>
      GetContractNegotiation;
  static const HandlerDefinition<Communication::SendContractNegotiationCounterOfferRequest,
                                 Communication::SendContractNegotiationCounterOfferResponse>
      SendContractNegotiationCounterOffer;
  static const HandlerDefinition<Communication::AcceptContractNegotiationOfferRequest,
                                 Communication::AcceptContractNegotiationOfferResponse>
      AcceptContractNegotiationOffer;
  static const HandlerDefinition<Communication::SkipContractNegotiationCooldownRequest,
                                 Communication::SkipContractNegotiationCooldownResponse>
      SkipContractNegotiationCooldown;
  static const HandlerDefinition<Communication::TrackingThroughServerRequest, Communication::EmptyMessage>
      TrackThroughServer;
  static const HandlerDefinition<Communication::RiggedPlayer, Communication::SquadData> AddRandomPlayerRequest;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::SquadData> LowerStaminaForWholeSquad;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::SquadData>
      LowerContractMatchesForRandomPlayer;
  static const HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest,
                                 Communication::ClaimTrophyRoadRewardResponse>
      AddFansAndClaimTrophyRoadMilestones;
  static const HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest,
                                 Communication::ClaimTrophyRoadRewardResponse>
      AddFans;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::QuestData> ClearUserQuestProgress;
  static const HandlerDefinition<Communication::FillAllQuestsProgressRequest, Communication::QuestData>
      FillProgressForAllQuests;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::PackModelData> UnlockFreePack;
  static const HandlerDefinition<Communication::EmptyMessage, Communication::PackModelData> UnlockGoalsPack;
  static const HandlerDefinition<Communication::LevelUpLineupRequest, Communication::SquadData> SetOvrForLineup;
  static const HandlerDefinition<Communication::AddFeaturedPlayerRequest, Communication::SquadData> AddFeaturedPlayer;
  static const HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> SetAgeForPlayers;
  static const HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
      SetNationalityForPlayers;
  static const HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
      SetCurrentXpForPlayers;
  static const HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> SetOvrForPlayers;
  static const HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
      SetMaxOvrForPlayers;
  static const HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
      SetStaminaForPlayers;
  static const HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
      SetContractMatchesForPlayers;

  // For developers; answers are ignored.
  static void FinishDayForSponsorshipTest();
  static void TestStartLeagueMatch();
  static void UpdateWalletTest(int64_t hardCurrency, int64_t softCurrency, int64_t goalsCurrency);
  static void ClaimTrophyTest(int64_t fans);
  static void GetLeaderboardsTest();
  static void SubscribeToAllPaymentBroadcasts();
  static void SetDivisionForUser(int32_t userDivision);
  static void SetMatchesPlayed(Communication::MatchType type, int32_t matchCount);
};

}  // namespace communication
