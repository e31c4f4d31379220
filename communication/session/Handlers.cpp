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

using namespace Communication;

constexpr HandlerDefinition<SimpleRequest, SimpleResponse> Handlers::SuicideRequest(902);
constexpr HandlerDefinition<ChangeUsernameRequest, ChangeUsernameResponse> Handlers::ChangeUsername(39);
constexpr UnicastDefinition<PaymentOffer> Handlers::PaymentOfferBroadcast(76);
constexpr UnicastDefinition<SquadBroadcast> Handlers::SquadBroadcast(84);
constexpr UnicastDefinition<PaymentRewards> Handlers::PaymenOfferBoughtBroadcast(77);
constexpr UnicastDefinition<ScheduledMatchInformation> Handlers::ScheduledMatchBroadcast(78);
constexpr UnicastDefinition<TrophyRoadProgress> Handlers::TrophyRoadBroadcast(91);
constexpr HandlerDefinition<ChangeLanguageRequest, SimpleResponse> Handlers::ChangeLanguage(40);
constexpr HandlerDefinition<UpdateWalletRequest, UpdateWalletResponse> Handlers::UpdateWallet(3000);
constexpr HandlerDefinition<FinishStadiumMatchRequest, FinishStadiumMatchResponse> Handlers::FinishMatch(3001);
constexpr HandlerDefinition<ClaimTrophyRoadRewardRequest, ClaimTrophyRoadRewardResponse>
    Handlers::ClaimTrophyRoadReward(3002);
constexpr HandlerDefinition<GetLeaderboardsRequest, GetLeaderboardsResponse> Handlers::GetLeaderboards(3003);
constexpr HandlerDefinition<OpenPackRequest, OpenPackResponse> Handlers::OpenPack(3008);
constexpr HandlerDefinition<ShopBuyPackRequest, ShopBuyPackResponse> Handlers::ShopBuyPack(3006);
constexpr HandlerDefinition<ShopBuyTxpRequest, ShopBuyTxpResponse> Handlers::ShopBuyTxp(3007);
constexpr HandlerDefinition<ShopBuyCurrencyRequest, ShopBuyCurrencyResponse> Handlers::ShopBuyCurrency(3005);
constexpr HandlerDefinition<ShopBuyCurrencyRequest, ShopBuyCurrencyResponse> Handlers::ShopBuyStaminaBoosters(3059);
constexpr HandlerDefinition<ShopBuyTrainingSessionsRequest, ShopBuyTrainingSessionsResponse>
    Handlers::ShopBuyTrainingSessions(3078);
constexpr HandlerDefinition<BuySeasonDealStepRequest, BuySeasonDealStepResponse> Handlers::BuySeasonDealStep(3085);
constexpr HandlerDefinition<UpdateUserDataRequest, UpdateUserDataResponse> Handlers::UpdateUserData(3013);
constexpr HandlerDefinition<GetUserSquadInfoRequest, GetUserSquadInfoResponse> Handlers::GetUserSquadInfo(3015);
constexpr HandlerDefinition<GetAllDivisionsRequest, GetAllDivisionsResponse> Handlers::GetAllDivisionsHandler(3017);
constexpr HandlerDefinition<StartStadiumMatchRequest, StartStadiumMatchResponse> Handlers::StartStadiumMatch(3022);
constexpr HandlerDefinition<StartTutorialMatchRequest, StartTutorialMatchResponse> Handlers::StartTutorialMatch(3110);
constexpr HandlerDefinition<FinishTutorialMatchRequest, FinishTutorialMatchResponse> Handlers::FinishTutorialMatch(
    3111);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::ProcessSeasonDay(3043);
constexpr HandlerDefinition<UpdateUserSquadLineupRequest, UpdateUserSquadLineupResponse>
    Handlers::UpdateUserSquadLineup(3061);
constexpr HandlerDefinition<GetSquadFillersRequest, GetSquadFillersResponse> Handlers::GetSquadFillers(3068);
constexpr HandlerDefinition<GiveTripleCrownRewardRequest, EmptyMessage> Handlers::GiveTripleCrownReward(3096);
constexpr HandlerDefinition<GiveDoubleCrownRewardRequest, EmptyMessage> Handlers::GiveDoubleCrownReward(3097);
constexpr HandlerDefinition<AddCurrencyHandlerRequest, AddCurrencyHandlerResponse> Handlers::AddCurrency(3087);
constexpr HandlerDefinition<SetCurrencyHandlerRequest, SetCurrencyHandlerResponse> Handlers::SetCurrency(3088);
constexpr HandlerDefinition<SetDivisionForUserRequest, EmptyMessage> Handlers::SetDivisionForUserHandler(3098);
constexpr HandlerDefinition<SetMatchesPlayedRequest, EmptyMessage> Handlers::SetMatchesPlayedHandler(3106);
constexpr HandlerDefinition<StartLeagueMatchRequest, StartLeagueMatchResponse> Handlers::StartLeagueMatch(3025);
constexpr HandlerDefinition<FinishLeagueMatchRequest, FinishLeagueMatchResponse> Handlers::FinishLeagueMatch(3026);
constexpr HandlerDefinition<GetLeagueRequest, GetLeagueResponse> Handlers::GetLeague(3023);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::FinishLeagueRound(3027);
constexpr HandlerDefinition<EmptyMessage, ClaimPreviousCompetitionRewardResponse> Handlers::ClaimPreviousLeagueReward(
    3039);
constexpr HandlerDefinition<EmptyMessage, WinMatchesInLeagueRoundResponse> Handlers::WinMatchesInLeagueRound(3100);
constexpr UnicastDefinition<HomeScreenLeagueInformation> Handlers::LeagueRoundFinished(80);
constexpr HandlerDefinition<GetCupRequest, GetCupResponse> Handlers::GetCup(3028);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::CreateCup(3029);
constexpr HandlerDefinition<StartCupMatchRequest, StartCupMatchResponse> Handlers::StartCupMatch(3030);
constexpr HandlerDefinition<FinishCupMatchRequest, FinishCupMatchResponse> Handlers::FinishCupMatch(3031);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::FinishCupRound(3032);
constexpr HandlerDefinition<EmptyMessage, ClaimPreviousCompetitionRewardResponse> Handlers::ClaimPreviousCupReward(
    3040);
constexpr UnicastDefinition<HomeScreenCupInformation> Handlers::CupRoundFinished(79);
constexpr HandlerDefinition<EmptyMessage, WinMatchesInCupRoundResponse> Handlers::WinMatchesInCupRound(3099);
constexpr HandlerDefinition<GetChampionsLeagueRequest, GetChampionsLeagueResponse> Handlers::GetChampionsLeague(3035);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::CreateChampionsLeague(3036);
constexpr HandlerDefinition<StartChampionsLeagueMatchRequest, StartChampionsLeagueMatchResponse>
    Handlers::StartChampionsLeagueMatch(3033);
constexpr HandlerDefinition<FinishChampionsLeagueMatchRequest, FinishChampionsLeagueMatchResponse>
    Handlers::FinishChampionsLeagueMatch(3034);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::FinishChampionsLeagueRound(3037);
constexpr HandlerDefinition<EmptyMessage, ClaimPreviousCompetitionRewardResponse>
    Handlers::ClaimPreviousChampionsLeagueReward(3041);
constexpr HandlerDefinition<EmptyMessage, WinMatchesInChampionsLeagueRoundResponse>
    Handlers::WinMatchesInChampionsLeagueRound(3101);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::RescheduleNextScheduledMatch(3102);
constexpr UnicastDefinition<HomeScreenChampionsLeagueInformation> Handlers::ChampionsLeagueRoundFinished(81);
constexpr HandlerDefinition<EmptyMessage, ClaimPreviousCompetitionRewardResponse> Handlers::ClaimTripleCrownReward(
    3042);
constexpr UnicastDefinition<PreviousSeasonMultipleCrownsResult> Handlers::MultipleCrownBroadcast(82);
constexpr HandlerDefinition<GetLegendsLeaderboardRequest, GetLegendsLeaderboardResponse>
    Handlers::GetLegendsLeaderboard(3038);
constexpr HandlerDefinition<GetTransfersRequest, GetTransfersResponse> Handlers::GetTransfers(3046);
constexpr HandlerDefinition<AuctionBidRequest, AuctionBidResponse> Handlers::AuctionBid(3047);
constexpr UnicastDefinition<AuctionStateBroadcast> Handlers::AuctionStateBroadcast(83);
constexpr HandlerDefinition<AuctionChangeSubscriptionRequest, AuctionStateBroadcast>
    Handlers::AuctionChangeSubscription(3049);
constexpr HandlerDefinition<BuyScoutPlayerRequest, BuyScoutPlayerResponse> Handlers::BuyScoutPlayer(3050);
constexpr HandlerDefinition<SellPlayerRequest, SellPlayerResponse> Handlers::PutPlayerOnAuction(3053);
constexpr HandlerDefinition<SellImmediatelyRequest, SellImmediatelyResponse> Handlers::SellPlayerImmediately(3051);
constexpr HandlerDefinition<ClaimSoldPlayerRequest, ClaimSoldPlayerResponse> Handlers::ClaimSoldPlayer(3055);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::MarkNewPlayersAsSeen(3052);
constexpr UnicastDefinition<PlayerSaleFinished> Handlers::PlayerSaleFinished(85);
constexpr UnicastDefinition<SeasonInformation> Handlers::SeasonInfoBroadcast(86);
constexpr HandlerDefinition<GetTransfersRequest, GetTransfersResponse> Handlers::GetTransfersInTransferCenterTutorial(
    3066);
constexpr HandlerDefinition<FinishTransferCenterTutorialRequest, SimpleResponse> Handlers::FinishTransferCenterTutorial(
    3067);
constexpr HandlerDefinition<EmptyMessage, GetTransfersResponse> Handlers::ResetTransfersList(3104);
constexpr HandlerDefinition<ClaimQuestRequest, ClaimQuestResponse> Handlers::ClaimQuest(3071);
constexpr HandlerDefinition<ClaimQuestMilestoneRequest, ClaimQuestMilestoneResponse> Handlers::ClaimQuestMilestone(
    3072);
constexpr UnicastDefinition<QuestData> Handlers::QuestBroadcast(88);
constexpr HandlerDefinition<GoalAction, EmptyMessage> Handlers::GoalAction(3070);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::NextQuestSequence(3107);
constexpr HandlerDefinition<FinishTutorialStepRequest, SimpleResponse> Handlers::FinishTutorialStep(33);
constexpr HandlerDefinition<ClaimSponsorRewardRequest, ClaimSponsorRewardResponse> Handlers::ClaimSponsorship(3044);
constexpr HandlerDefinition<SignSponsorRequest, SignSponsorResponse> Handlers::SignSponsorship(3045);
constexpr HandlerDefinition<SimpleRequest, SimpleResponse> Handlers::FinishDayForSponsorship(3048);
constexpr UnicastDefinition<ActiveSponsorDeal> Handlers::SponsorshipUpdatedBroadcast(89);
constexpr HandlerDefinition<TrainPlayerRequest, TrainPlayerResponse> Handlers::TrainPlayer(3004);
constexpr HandlerDefinition<SimpleRequest, ShowIdleTrainingProgressResponse> Handlers::ShowIdleTrainingProgress(3056);
constexpr UnicastDefinition<IdleTrainingInformation> Handlers::IdleTraininUpdatedBroadcast(90);
constexpr HandlerDefinition<IncreaseMaxOvrRequest, IncreaseMaxOvrResponse> Handlers::IncreaseMaxOvr(3079);
constexpr HandlerDefinition<EmptyMessage, TrainingModelData> Handlers::GetTxpCards(3080);
constexpr HandlerDefinition<EmptyMessage, EmptyMessage> Handlers::FillIdleTraining(3103);
constexpr HandlerDefinition<AddSpecificTxpRequest, TrainingData> Handlers::AddSpecificTxp(3105);
constexpr HandlerDefinition<RestPlayersRequest, RestPlayersResponse> Handlers::RestPlayers(3060);
constexpr HandlerDefinition<EmptyMessage, SquadData> Handlers::RefreshSquadRequest(3062);
constexpr HandlerDefinition<GetContractNegotiationRequest, GetContractNegotiationResponse>
    Handlers::GetContractNegotiation(3081);
constexpr HandlerDefinition<SendContractNegotiationCounterOfferRequest, SendContractNegotiationCounterOfferResponse>
    Handlers::SendContractNegotiationCounterOffer(3083);
constexpr HandlerDefinition<AcceptContractNegotiationOfferRequest, AcceptContractNegotiationOfferResponse>
    Handlers::AcceptContractNegotiationOffer(3082);
constexpr HandlerDefinition<SkipContractNegotiationCooldownRequest, SkipContractNegotiationCooldownResponse>
    Handlers::SkipContractNegotiationCooldown(3084);
constexpr HandlerDefinition<TrackingThroughServerRequest, EmptyMessage> Handlers::TrackThroughServer(3108);
constexpr HandlerDefinition<RiggedPlayer, SquadData> Handlers::AddRandomPlayerRequest(3054);
constexpr HandlerDefinition<EmptyMessage, SquadData> Handlers::LowerStaminaForWholeSquad(3063);
constexpr HandlerDefinition<EmptyMessage, SquadData> Handlers::LowerContractMatchesForRandomPlayer(3064);
constexpr HandlerDefinition<ClaimTrophyRoadRewardRequest, ClaimTrophyRoadRewardResponse>
    Handlers::AddFansAndClaimTrophyRoadMilestones(3065);
constexpr HandlerDefinition<ClaimTrophyRoadRewardRequest, ClaimTrophyRoadRewardResponse> Handlers::AddFans(3073);
constexpr HandlerDefinition<EmptyMessage, QuestData> Handlers::ClearUserQuestProgress(3074);
constexpr HandlerDefinition<FillAllQuestsProgressRequest, QuestData> Handlers::FillProgressForAllQuests(3109);
constexpr HandlerDefinition<EmptyMessage, PackModelData> Handlers::UnlockFreePack(3075);
constexpr HandlerDefinition<EmptyMessage, PackModelData> Handlers::UnlockGoalsPack(3076);
constexpr HandlerDefinition<LevelUpLineupRequest, SquadData> Handlers::SetOvrForLineup(3077);
constexpr HandlerDefinition<AddFeaturedPlayerRequest, SquadData> Handlers::AddFeaturedPlayer(3086);
constexpr HandlerDefinition<SetPlayerAttributeRequest, SquadData> Handlers::SetAgeForPlayers(3089);
constexpr HandlerDefinition<SetPlayerAttributeRequest, SquadData> Handlers::SetNationalityForPlayers(3090);
constexpr HandlerDefinition<SetPlayerAttributeRequest, SquadData> Handlers::SetCurrentXpForPlayers(3091);
constexpr HandlerDefinition<SetPlayerAttributeRequest, SquadData> Handlers::SetOvrForPlayers(3092);
constexpr HandlerDefinition<SetPlayerAttributeRequest, SquadData> Handlers::SetMaxOvrForPlayers(3093);
constexpr HandlerDefinition<SetPlayerAttributeRequest, SquadData> Handlers::SetStaminaForPlayers(3094);
constexpr HandlerDefinition<SetPlayerAttributeRequest, SquadData> Handlers::SetContractMatchesForPlayers(3095);

std::span<const HandlerDefinitionBase* const> Handlers::All() {
  static constexpr const HandlerDefinitionBase* all[] = {
      &SuicideRequest,
      &ChangeUsername,
      &PaymentOfferBroadcast,
      &SquadBroadcast,
      &PaymenOfferBoughtBroadcast,
      &ScheduledMatchBroadcast,
      &TrophyRoadBroadcast,
      &ChangeLanguage,
      &UpdateWallet,
      &FinishMatch,
      &ClaimTrophyRoadReward,
      &GetLeaderboards,
      &OpenPack,
      &ShopBuyPack,
      &ShopBuyTxp,
      &ShopBuyCurrency,
      &ShopBuyStaminaBoosters,
      &ShopBuyTrainingSessions,
      &BuySeasonDealStep,
      &UpdateUserData,
      &GetUserSquadInfo,
      &GetAllDivisionsHandler,
      &StartStadiumMatch,
      &StartTutorialMatch,
      &FinishTutorialMatch,
      &ProcessSeasonDay,
      &UpdateUserSquadLineup,
      &GetSquadFillers,
      &GiveTripleCrownReward,
      &GiveDoubleCrownReward,
      &AddCurrency,
      &SetCurrency,
      &SetDivisionForUserHandler,
      &SetMatchesPlayedHandler,
      &StartLeagueMatch,
      &FinishLeagueMatch,
      &GetLeague,
      &FinishLeagueRound,
      &ClaimPreviousLeagueReward,
      &WinMatchesInLeagueRound,
      &LeagueRoundFinished,
      &GetCup,
      &CreateCup,
      &StartCupMatch,
      &FinishCupMatch,
      &FinishCupRound,
      &ClaimPreviousCupReward,
      &CupRoundFinished,
      &WinMatchesInCupRound,
      &GetChampionsLeague,
      &CreateChampionsLeague,
      &StartChampionsLeagueMatch,
      &FinishChampionsLeagueMatch,
      &FinishChampionsLeagueRound,
      &ClaimPreviousChampionsLeagueReward,
      &WinMatchesInChampionsLeagueRound,
      &RescheduleNextScheduledMatch,
      &ChampionsLeagueRoundFinished,
      &ClaimTripleCrownReward,
      &MultipleCrownBroadcast,
      &GetLegendsLeaderboard,
      &GetTransfers,
      &AuctionBid,
      &AuctionStateBroadcast,
      &AuctionChangeSubscription,
      &BuyScoutPlayer,
      &PutPlayerOnAuction,
      &SellPlayerImmediately,
      &ClaimSoldPlayer,
      &MarkNewPlayersAsSeen,
      &PlayerSaleFinished,
      &SeasonInfoBroadcast,
      &GetTransfersInTransferCenterTutorial,
      &FinishTransferCenterTutorial,
      &ResetTransfersList,
      &ClaimQuest,
      &ClaimQuestMilestone,
      &QuestBroadcast,
      &GoalAction,
      &NextQuestSequence,
      &FinishTutorialStep,
      &ClaimSponsorship,
      &SignSponsorship,
      &FinishDayForSponsorship,
      &SponsorshipUpdatedBroadcast,
      &TrainPlayer,
      &ShowIdleTrainingProgress,
      &IdleTraininUpdatedBroadcast,
      &IncreaseMaxOvr,
      &GetTxpCards,
      &FillIdleTraining,
      &AddSpecificTxp,
      &RestPlayers,
      &RefreshSquadRequest,
      &GetContractNegotiation,
      &SendContractNegotiationCounterOffer,
      &AcceptContractNegotiationOffer,
      &SkipContractNegotiationCooldown,
      &TrackThroughServer,
      &AddRandomPlayerRequest,
      &LowerStaminaForWholeSquad,
      &LowerContractMatchesForRandomPlayer,
      &AddFansAndClaimTrophyRoadMilestones,
      &AddFans,
      &ClearUserQuestProgress,
      &FillProgressForAllQuests,
      &UnlockFreePack,
      &UnlockGoalsPack,
      &SetOvrForLineup,
      &AddFeaturedPlayer,
      &SetAgeForPlayers,
      &SetNationalityForPlayers,
      &SetCurrentXpForPlayers,
      &SetOvrForPlayers,
      &SetMaxOvrForPlayers,
      &SetStaminaForPlayers,
      &SetContractMatchesForPlayers,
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
  UpdateWallet.Send(
      {.wallet =
           New<Wallet>({.hardCurrency = hardCurrency, .softCurrency = softCurrency, .goalsCurrency = goalsCurrency})});
}

void Handlers::SubscribeToAllPaymentBroadcasts() {
  const Session::OnReceive ignore = [](int32_t, const std::shared_ptr<Record>&) {};
  PaymentOfferBroadcast.Subscribe(ignore);
  PaymenOfferBoughtBroadcast.Subscribe(ignore);
  Session::Instance()[ServerType::World]->Subscribe(MessageCode::WALLET_BROADCAST, ignore);
}

void Handlers::SetDivisionForUser(int32_t userDivision) { SetDivisionForUserHandler.Send({.division = userDivision}); }

void Handlers::SetMatchesPlayed(MatchType type, int32_t matchCount) {
  SetMatchesPlayedHandler.Send({.matchType = type, .count = matchCount});
}

}  // namespace communication
