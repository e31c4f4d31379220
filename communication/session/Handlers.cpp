#include "communication/session/Handlers.h"

#include "communication/session/HandlerCode.h"
#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Contracts.h"
#include "wire/messages/Cup.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/General.h"
#include "wire/messages/Leaderboards.h"
#include "wire/messages/League.h"
#include "wire/messages/MatchRequests.h"
#include "wire/messages/Matches.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Payments.h"
#include "wire/messages/Players.h"
#include "wire/messages/Quests.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Sponsors.h"
#include "wire/messages/Squad.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrainingRequests.h"
#include "wire/messages/Transfers.h"
#include "wire/messages/TrophyRoad.h"
#include "wire/messages/Tutorials.h"
#include "wire/messages/Users.h"
#include "wire/messages/Wallet.h"

namespace communication {

constexpr HandlerDefinition<Communication::SimpleRequest, Communication::SimpleResponse> Handlers::SuicideRequest(902);
constexpr HandlerDefinition<Communication::ChangeUsernameRequest, Communication::ChangeUsernameResponse> Handlers::ChangeUsername(39);
constexpr UnicastDefinition<Communication::PaymentOffer> Handlers::PaymentOfferBroadcast(76);
constexpr UnicastDefinition<Communication::SquadBroadcast> Handlers::SquadBroadcast(84);
constexpr UnicastDefinition<Communication::PaymentRewards> Handlers::PaymenOfferBoughtBroadcast(77);
constexpr UnicastDefinition<Communication::ScheduledMatchInformation> Handlers::ScheduledMatchBroadcast(78);
constexpr HandlerDefinition<Communication::ChangeLanguageRequest, Communication::SimpleResponse> Handlers::ChangeLanguage(40);
constexpr HandlerDefinition<Communication::UpdateWalletRequest, Communication::UpdateWalletResponse> Handlers::UpdateWallet(3000);
constexpr HandlerDefinition<Communication::FinishStadiumMatchRequest, Communication::FinishStadiumMatchResponse> Handlers::FinishMatch(3001);
constexpr HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest, Communication::ClaimTrophyRoadRewardResponse> Handlers::ClaimTrophyRoadReward(3002);
constexpr HandlerDefinition<Communication::GetLeaderboardsRequest, Communication::GetLeaderboardsResponse> Handlers::GetLeaderboards(3003);
constexpr HandlerDefinition<Communication::OpenPackRequest, Communication::OpenPackResponse> Handlers::OpenPack(3008);
constexpr HandlerDefinition<Communication::ShopBuyPackRequest, Communication::ShopBuyPackResponse> Handlers::ShopBuyPack(3006);
constexpr HandlerDefinition<Communication::ShopBuyTxpRequest, Communication::ShopBuyTxpResponse> Handlers::ShopBuyTxp(3007);
constexpr HandlerDefinition<Communication::ShopBuyCurrencyRequest, Communication::ShopBuyCurrencyResponse> Handlers::ShopBuyCurrency(3005);
constexpr HandlerDefinition<Communication::ShopBuyCurrencyRequest, Communication::ShopBuyCurrencyResponse> Handlers::ShopBuyStaminaBoosters(3059);
constexpr HandlerDefinition<Communication::ShopBuyTrainingSessionsRequest, Communication::ShopBuyTrainingSessionsResponse> Handlers::ShopBuyTrainingSessions(3078);
constexpr HandlerDefinition<Communication::BuySeasonDealStepRequest, Communication::BuySeasonDealStepResponse> Handlers::BuySeasonDealStep(3085);
constexpr HandlerDefinition<Communication::UpdateUserDataRequest, Communication::UpdateUserDataResponse> Handlers::UpdateUserData(3013);
constexpr HandlerDefinition<Communication::GetUserSquadInfoRequest, Communication::GetUserSquadInfoResponse> Handlers::GetUserSquadInfo(3015);
constexpr HandlerDefinition<Communication::GetAllDivisionsRequest, Communication::GetAllDivisionsResponse> Handlers::GetAllDivisionsHandler(3017);
constexpr HandlerDefinition<Communication::StartStadiumMatchRequest, Communication::StartStadiumMatchResponse> Handlers::StartStadiumMatch(3022);
constexpr HandlerDefinition<Communication::StartTutorialMatchRequest, Communication::StartTutorialMatchResponse> Handlers::StartTutorialMatch(3110);
constexpr HandlerDefinition<Communication::FinishTutorialMatchRequest, Communication::FinishTutorialMatchResponse> Handlers::FinishTutorialMatch(3111);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::ProcessSeasonDay(3043);
constexpr HandlerDefinition<Communication::UpdateUserSquadLineupRequest, Communication::UpdateUserSquadLineupResponse> Handlers::UpdateUserSquadLineup(3061);
constexpr HandlerDefinition<Communication::GetSquadFillersRequest, Communication::GetSquadFillersResponse> Handlers::GetSquadFillers(3068);
constexpr HandlerDefinition<Communication::GiveTripleCrownRewardRequest, Communication::EmptyMessage> Handlers::GiveTripleCrownReward(3096);
constexpr HandlerDefinition<Communication::GiveDoubleCrownRewardRequest, Communication::EmptyMessage> Handlers::GiveDoubleCrownReward(3097);
constexpr HandlerDefinition<Communication::AddCurrencyHandlerRequest, Communication::AddCurrencyHandlerResponse> Handlers::AddCurrency(3087);
constexpr HandlerDefinition<Communication::SetCurrencyHandlerRequest, Communication::SetCurrencyHandlerResponse> Handlers::SetCurrency(3088);
constexpr HandlerDefinition<Communication::SetDivisionForUserRequest, Communication::EmptyMessage> Handlers::SetDivisionForUserHandler(3098);
constexpr HandlerDefinition<Communication::SetMatchesPlayedRequest, Communication::EmptyMessage> Handlers::SetMatchesPlayedHandler(3106);
constexpr HandlerDefinition<Communication::StartLeagueMatchRequest, Communication::StartLeagueMatchResponse> Handlers::StartLeagueMatch(3025);
constexpr HandlerDefinition<Communication::FinishLeagueMatchRequest, Communication::FinishLeagueMatchResponse> Handlers::FinishLeagueMatch(3026);
constexpr HandlerDefinition<Communication::GetLeagueRequest, Communication::GetLeagueResponse> Handlers::GetLeague(3023);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::FinishLeagueRound(3027);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse> Handlers::ClaimPreviousLeagueReward(3039);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInLeagueRoundResponse> Handlers::WinMatchesInLeagueRound(3100);
constexpr UnicastDefinition<Communication::HomeScreenLeagueInformation> Handlers::LeagueRoundFinished(80);
constexpr HandlerDefinition<Communication::GetCupRequest, Communication::GetCupResponse> Handlers::GetCup(3028);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::CreateCup(3029);
constexpr HandlerDefinition<Communication::StartCupMatchRequest, Communication::StartCupMatchResponse> Handlers::StartCupMatch(3030);
constexpr HandlerDefinition<Communication::FinishCupMatchRequest, Communication::FinishCupMatchResponse> Handlers::FinishCupMatch(3031);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::FinishCupRound(3032);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse> Handlers::ClaimPreviousCupReward(3040);
constexpr UnicastDefinition<Communication::HomeScreenCupInformation> Handlers::CupRoundFinished(79);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInCupRoundResponse> Handlers::WinMatchesInCupRound(3099);
constexpr HandlerDefinition<Communication::GetChampionsLeagueRequest, Communication::GetChampionsLeagueResponse> Handlers::GetChampionsLeague(3035);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::CreateChampionsLeague(3036);
constexpr HandlerDefinition<Communication::StartChampionsLeagueMatchRequest, Communication::StartChampionsLeagueMatchResponse> Handlers::StartChampionsLeagueMatch(3033);
constexpr HandlerDefinition<Communication::FinishChampionsLeagueMatchRequest, Communication::FinishChampionsLeagueMatchResponse> Handlers::FinishChampionsLeagueMatch(3034);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::FinishChampionsLeagueRound(3037);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse> Handlers::ClaimPreviousChampionsLeagueReward(3041);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInChampionsLeagueRoundResponse> Handlers::WinMatchesInChampionsLeagueRound(3101);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::RescheduleNextScheduledMatch(3102);
constexpr UnicastDefinition<Communication::HomeScreenChampionsLeagueInformation> Handlers::ChampionsLeagueRoundFinished(81);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse> Handlers::ClaimTripleCrownReward(3042);
constexpr UnicastDefinition<Communication::PreviousSeasonMultipleCrownsResult> Handlers::MultipleCrownBroadcast(82);
constexpr HandlerDefinition<Communication::GetLegendsLeaderboardRequest, Communication::GetLegendsLeaderboardResponse> Handlers::GetLegendsLeaderboard(3038);
constexpr HandlerDefinition<Communication::GetTransfersRequest, Communication::GetTransfersResponse> Handlers::GetTransfers(3046);
constexpr HandlerDefinition<Communication::AuctionBidRequest, Communication::AuctionBidResponse> Handlers::AuctionBid(3047);
constexpr UnicastDefinition<Communication::AuctionStateBroadcast> Handlers::AuctionStateBroadcast(83);
constexpr HandlerDefinition<Communication::AuctionChangeSubscriptionRequest, Communication::AuctionStateBroadcast> Handlers::AuctionChangeSubscription(3049);
constexpr HandlerDefinition<Communication::BuyScoutPlayerRequest, Communication::BuyScoutPlayerResponse> Handlers::BuyScoutPlayer(3050);
constexpr HandlerDefinition<Communication::SellPlayerRequest, Communication::SellPlayerResponse> Handlers::PutPlayerOnAuction(3053);
constexpr HandlerDefinition<Communication::SellImmediatelyRequest, Communication::SellImmediatelyResponse> Handlers::SellPlayerImmediately(3051);
constexpr HandlerDefinition<Communication::ClaimSoldPlayerRequest, Communication::ClaimSoldPlayerResponse> Handlers::ClaimSoldPlayer(3055);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::MarkNewPlayersAsSeen(3052);
constexpr UnicastDefinition<Communication::PlayerSaleFinished> Handlers::PlayerSaleFinished(85);
constexpr UnicastDefinition<Communication::SeasonInformation> Handlers::SeasonInfoBroadcast(86);
constexpr HandlerDefinition<Communication::GetTransfersRequest, Communication::GetTransfersResponse> Handlers::GetTransfersInTransferCenterTutorial(3066);
constexpr HandlerDefinition<Communication::FinishTransferCenterTutorialRequest, Communication::SimpleResponse> Handlers::FinishTransferCenterTutorial(3067);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::GetTransfersResponse> Handlers::ResetTransfersList(3104);
constexpr HandlerDefinition<Communication::ClaimQuestRequest, Communication::ClaimQuestResponse> Handlers::ClaimQuest(3071);
constexpr HandlerDefinition<Communication::ClaimQuestMilestoneRequest, Communication::ClaimQuestMilestoneResponse> Handlers::ClaimQuestMilestone(3072);
constexpr UnicastDefinition<Communication::QuestData> Handlers::QuestBroadcast(88);
constexpr HandlerDefinition<Communication::GoalAction, Communication::EmptyMessage> Handlers::GoalAction(3070);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::NextQuestSequence(3107);
constexpr HandlerDefinition<Communication::FinishTutorialStepRequest, Communication::SimpleResponse> Handlers::FinishTutorialStep(33);
constexpr HandlerDefinition<Communication::ClaimSponsorRewardRequest, Communication::ClaimSponsorRewardResponse> Handlers::ClaimSponsorship(3044);
constexpr HandlerDefinition<Communication::SignSponsorRequest, Communication::SignSponsorResponse> Handlers::SignSponsorship(3045);
constexpr HandlerDefinition<Communication::SimpleRequest, Communication::SimpleResponse> Handlers::FinishDayForSponsorship(3048);
constexpr UnicastDefinition<Communication::ActiveSponsorDeal> Handlers::SponsorshipUpdatedBroadcast(89);
constexpr HandlerDefinition<Communication::TrainPlayerRequest, Communication::TrainPlayerResponse> Handlers::TrainPlayer(3004);
constexpr HandlerDefinition<Communication::SimpleRequest, Communication::ShowIdleTrainingProgressResponse> Handlers::ShowIdleTrainingProgress(3056);
constexpr UnicastDefinition<Communication::IdleTrainingInformation> Handlers::IdleTraininUpdatedBroadcast(90);
constexpr HandlerDefinition<Communication::IncreaseMaxOvrRequest, Communication::IncreaseMaxOvrResponse> Handlers::IncreaseMaxOvr(3079);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::TrainingModelData> Handlers::GetTxpCards(3080);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> Handlers::FillIdleTraining(3103);
constexpr HandlerDefinition<Communication::AddSpecificTxpRequest, Communication::TrainingData> Handlers::AddSpecificTxp(3105);
constexpr HandlerDefinition<Communication::RestPlayersRequest, Communication::RestPlayersResponse> Handlers::RestPlayers(3060);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::SquadData> Handlers::RefreshSquadRequest(3062);
constexpr HandlerDefinition<Communication::GetContractNegotiationRequest, Communication::GetContractNegotiationResponse> Handlers::GetContractNegotiation(3081);
constexpr HandlerDefinition<Communication::SendContractNegotiationCounterOfferRequest, Communication::SendContractNegotiationCounterOfferResponse> Handlers::SendContractNegotiationCounterOffer(3083);
constexpr HandlerDefinition<Communication::AcceptContractNegotiationOfferRequest, Communication::AcceptContractNegotiationOfferResponse> Handlers::AcceptContractNegotiationOffer(3082);
constexpr HandlerDefinition<Communication::SkipContractNegotiationCooldownRequest, Communication::SkipContractNegotiationCooldownResponse> Handlers::SkipContractNegotiationCooldown(3084);
constexpr HandlerDefinition<Communication::TrackingThroughServerRequest, Communication::EmptyMessage> Handlers::TrackThroughServer(3108);
constexpr HandlerDefinition<Communication::RiggedPlayer, Communication::SquadData> Handlers::AddRandomPlayerRequest(3054);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::SquadData> Handlers::LowerStaminaForWholeSquad(3063);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::SquadData> Handlers::LowerContractMatchesForRandomPlayer(3064);
constexpr HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest, Communication::ClaimTrophyRoadRewardResponse> Handlers::AddFansAndClaimTrophyRoadMilestones(3065);
constexpr HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest, Communication::ClaimTrophyRoadRewardResponse> Handlers::AddFans(3073);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::QuestData> Handlers::ClearUserQuestProgress(3074);
constexpr HandlerDefinition<Communication::FillAllQuestsProgressRequest, Communication::QuestData> Handlers::FillProgressForAllQuests(3109);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::PackModelData> Handlers::UnlockFreePack(3075);
constexpr HandlerDefinition<Communication::EmptyMessage, Communication::PackModelData> Handlers::UnlockGoalsPack(3076);
constexpr HandlerDefinition<Communication::LevelUpLineupRequest, Communication::SquadData> Handlers::SetOvrForLineup(3077);
constexpr HandlerDefinition<Communication::AddFeaturedPlayerRequest, Communication::SquadData> Handlers::AddFeaturedPlayer(3086);
constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> Handlers::SetAgeForPlayers(3089);
constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> Handlers::SetNationalityForPlayers(3090);
constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> Handlers::SetCurrentXpForPlayers(3091);
constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> Handlers::SetOvrForPlayers(3092);
constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> Handlers::SetMaxOvrForPlayers(3093);
constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> Handlers::SetStaminaForPlayers(3094);
constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> Handlers::SetContractMatchesForPlayers(3095);

std::span<const HandlerDefinitionBase* const> Handlers::All() {
  static constexpr const HandlerDefinitionBase* all[] = {
      &SuicideRequest, &ChangeUsername, &PaymentOfferBroadcast, &SquadBroadcast, &PaymenOfferBoughtBroadcast,
      &ScheduledMatchBroadcast, &ChangeLanguage, &UpdateWallet, &FinishMatch, &ClaimTrophyRoadReward, &GetLeaderboards,
      &OpenPack, &ShopBuyPack, &ShopBuyTxp, &ShopBuyCurrency, &ShopBuyStaminaBoosters, &ShopBuyTrainingSessions,
      &BuySeasonDealStep, &UpdateUserData, &GetUserSquadInfo, &GetAllDivisionsHandler, &StartStadiumMatch,
      &StartTutorialMatch, &FinishTutorialMatch, &ProcessSeasonDay, &UpdateUserSquadLineup, &GetSquadFillers,
      &GiveTripleCrownReward, &GiveDoubleCrownReward, &AddCurrency, &SetCurrency, &SetDivisionForUserHandler,
      &SetMatchesPlayedHandler, &StartLeagueMatch, &FinishLeagueMatch, &GetLeague, &FinishLeagueRound,
      &ClaimPreviousLeagueReward, &WinMatchesInLeagueRound, &LeagueRoundFinished, &GetCup, &CreateCup, &StartCupMatch,
      &FinishCupMatch, &FinishCupRound, &ClaimPreviousCupReward, &CupRoundFinished, &WinMatchesInCupRound,
      &GetChampionsLeague, &CreateChampionsLeague, &StartChampionsLeagueMatch, &FinishChampionsLeagueMatch,
      &FinishChampionsLeagueRound, &ClaimPreviousChampionsLeagueReward, &WinMatchesInChampionsLeagueRound,
      &RescheduleNextScheduledMatch, &ChampionsLeagueRoundFinished, &ClaimTripleCrownReward, &MultipleCrownBroadcast,
      &GetLegendsLeaderboard, &GetTransfers, &AuctionBid, &AuctionStateBroadcast, &AuctionChangeSubscription,
      &BuyScoutPlayer, &PutPlayerOnAuction, &SellPlayerImmediately, &ClaimSoldPlayer, &MarkNewPlayersAsSeen,
      &PlayerSaleFinished, &SeasonInfoBroadcast, &GetTransfersInTransferCenterTutorial, &FinishTransferCenterTutorial,
      &ResetTransfersList, &ClaimQuest, &ClaimQuestMilestone, &QuestBroadcast, &GoalAction, &NextQuestSequence,
      &FinishTutorialStep, &ClaimSponsorship, &SignSponsorship, &FinishDayForSponsorship, &SponsorshipUpdatedBroadcast,
      &TrainPlayer, &ShowIdleTrainingProgress, &IdleTraininUpdatedBroadcast, &IncreaseMaxOvr, &GetTxpCards,
      &FillIdleTraining, &AddSpecificTxp, &RestPlayers, &RefreshSquadRequest, &GetContractNegotiation,
      &SendContractNegotiationCounterOffer, &AcceptContractNegotiationOffer, &SkipContractNegotiationCooldown,
      &TrackThroughServer, &AddRandomPlayerRequest, &LowerStaminaForWholeSquad, &LowerContractMatchesForRandomPlayer,
      &AddFansAndClaimTrophyRoadMilestones, &AddFans, &ClearUserQuestProgress, &FillProgressForAllQuests,
      &UnlockFreePack, &UnlockGoalsPack, &SetOvrForLineup, &AddFeaturedPlayer, &SetAgeForPlayers,
      &SetNationalityForPlayers, &SetCurrentXpForPlayers, &SetOvrForPlayers, &SetMaxOvrForPlayers,
      &SetStaminaForPlayers, &SetContractMatchesForPlayers,
  };
  return all;
}

void Handlers::Register() {
  MessageCode::Init();
  SerializationStrategy::ForgetRegisteredTypes();
  for (const HandlerDefinitionBase* each : All()) {
    HandlerCode::DefineCode(each->code, false);
    SerializationStrategy::RegisterResponseType(each->code, each->response);
  }
}

void HandlerDefinitionBase::ThrowExceltionIfDefaultServerNotSet() const {
  if (!IsDefaultServerSet())
    throw base::InvalidOperationException("Default server not set for handler " + std::to_string(code));
}

Session& HandlerDefinitionBase::DefaultSession() const {
  ThrowExceltionIfDefaultServerNotSet();
  return *Session::Instance()[defaultServerType];
}

void Handlers::FinishDayForSponsorshipTest() { FinishDayForSponsorship.Send({}); }
void Handlers::TestStartLeagueMatch() { StartLeagueMatch.Send({}); }
void Handlers::GetLeaderboardsTest() { GetLeaderboards.Send({}); }
void Handlers::ClaimTrophyTest(int64_t fans) { ClaimTrophyRoadReward.Send({.fans = fans}); }

void Handlers::UpdateWalletTest(int64_t hardCurrency, int64_t softCurrency, int64_t goalsCurrency) {
  UpdateWallet.Send({.wallet = Communication::New<Communication::Wallet>(
                         {.hardCurrency = hardCurrency, .softCurrency = softCurrency, .goalsCurrency = goalsCurrency})});
}

void Handlers::SubscribeToAllPaymentBroadcasts() {
  const Session::OnReceive ignore = [](int32_t, const std::shared_ptr<Communication::Record>&) {};
  PaymentOfferBroadcast.Subscribe(ignore);
  PaymenOfferBoughtBroadcast.Subscribe(ignore);
  Session::Instance()[ServerType::World]->Subscribe(MessageCode::WALLET_BROADCAST, ignore);
}

void Handlers::SetDivisionForUser(int32_t userDivision) { SetDivisionForUserHandler.Send({.division = userDivision}); }

void Handlers::SetMatchesPlayed(Communication::MatchType type, int32_t matchCount) {
  SetMatchesPlayedHandler.Send({.matchType = type, .count = matchCount});
}

}  // namespace communication
