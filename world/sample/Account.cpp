#include "world/sample/Account.h"

#include <algorithm>

#include "wire/messages/Contracts.h"
#include "wire/messages/Quests.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Stadium.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrophyRoad.h"
#include "wire/messages/Wallet.h"
#include "world/Calendar.h"
#include "world/Deals.h"
#include "world/Packs.h"
#include "world/Players.h"
#include "world/Prices.h"
#include "world/Prizes.h"
#include "world/Settings.h"
#include "world/Shop.h"
#include "world/Stars.h"
#include "world/Training.h"
#include "world/TrophyRoad.h"
#include "world/sample/Sections.h"
#include "world/sample/World.h"

namespace Communication {
namespace {

using world::Hour;

std::shared_ptr<UserData> RecordOfUser() {
  std::vector<int32_t> features;  // those of the milestones that are reached
  for (const auto feature : {NewFeatureType::TransferCenterFeature, NewFeatureType::LeagueFeature,
                             NewFeatureType::CupFeature, NewFeatureType::ChampionsLeagueFeature})
    features.push_back(int32_t(feature));
  return New<UserData>({.UserId = sample::UserId(),
                        .UserName = sample::User()->name,
                        .ClubData = sample::Club(),
                        .RegistrationDate = "2026-01-15T10:30:00Z",
                        .UnlockedFeatures = features});
}

std::shared_ptr<TrophyRoadProgress> Progress(const TrophyRoadSettings& road) {
  const auto progress = New<TrophyRoadProgress>({.fans = sample::Fans, .maxFans = sample::Fans + 250});
  for (const auto& milestone : road.milestones)
    if (milestone->fans <= progress->maxFans) progress->claimedMilestones.push_back(milestone->fans);
  return progress;
}

std::shared_ptr<AllMatchesStats> Statistics() {
  const auto matches = [](int32_t won, int32_t draw, int32_t lost) {
    return New<MatchesStats>(
        {.matchesPlayed = won + draw + lost, .matchesWon = won, .matchesLost = lost, .matchesDraw = draw});
  };
  return New<AllMatchesStats>({.stadiumMatches = matches(21, 6, 9),
                               .leagueMatches = matches(10, 3, 4),
                               .cupMatches = matches(4, 0, 1),
                               .championLeagueMatches = matches(3, 1, 1),
                               .tutorialMatches = matches(3, 0, 0)});
}

std::shared_ptr<ShopData> Shop() {
  const auto shop = world::Shop(sample::Division()->division);
  shop->shopHelperData = New<ShopHelperData>({.bestPlayerOvrAtSeasonStart = 68, .bestElevenOvrAtSeasonStart = 64});
  shop->seasonDeal = world::SeasonDeals(world::Stars());
  return shop;
}

std::shared_ptr<SeasonInformation> Season(int64_t now) {
  return New<SeasonInformation>({
      .currentBuff = world::Buff(),
      .previousBuff = world::BuffFor(1),
      .nextBuffs = {world::BuffFor(25), world::BuffFor(6), world::BuffFor(4)},
      .featuredPlayers = New<SeasonFeaturedPlayers>({.featuredPlayers = world::Stars()}),
      .seasonEndsAt = sample::EndOfRound(world::RoundsOfASeason - 1, now),
  });
}

}  // namespace

std::shared_ptr<CleanLoginResponse> sample::FullSeason(int64_t now) {
  const auto squad = sample::Squad(now);
  const auto road = world::TrophyRoad();
  const auto transfers = SampleTransfers(now);
  const auto sales = [&](SellingPlayerCurrentStatus status) {
    return int32_t(
        std::ranges::count(transfers->sellingPlayerInformation, status, &SellingPlayerInformation::currentStatus));
  };
  return New<CleanLoginResponse>({
      .status = CleanLoginResponse::LoginStatus::LoginSuccess,
      .userInfo = sample::User(),
      .tutorialsProgress = New<TutorialsProgress>(),
      .trophyRoadSettings = road,
      .wallet =
          New<Wallet>({.hardCurrency = 250, .softCurrency = 48'500, .goalsCurrency = 7, .staminaBoosterCurrency = 6}),
      .trophyRoadProgress = Progress(*road),
      .trainingData = sample::Training(),
      .squadData = squad,
      .packsData = world::Packs(now),
      .userData = RecordOfUser(),
      .allMatchesStats = Statistics(),
      .leagueInformation = InShort(*SampleLeague(now), sample::UserId()),
      .stadiumData = New<StadiumData>({.stadiumInfo = New<StadiumInfo>(),
                                       .numberOfMatchesWithPackRemaining = world::FriendliesWithPack,
                                       .highlightSettings = New<HighlightSettings>()}),
      .shopData = Shop(),
      .cupInformation = InShort(*SampleCup(now), sample::UserId()),
      .championsLeagueInformation = InShort(*SampleChampionsLeague(now), sample::UserId()),
      .sponsorDeals = world::Sponsors(),
      .myBiddedPlayers = transfers->myBiddedPlayers,
      .successfulSalesCount = sales(SellingPlayerCurrentStatus::SELLING_PLAYER_SOLD),
      .failedSalesCount = sales(SellingPlayerCurrentStatus::SELLING_PLAYER_FAILED),
      .idleTrainingInformation =
          New<IdleTrainingInformation>({.lastClaimTimestamp = now - 3 * Hour,
                                        .claimPossibleAfterSeconds = int32_t(world::FirstIdleGain / world::Second),
                                        .maxIdleTimeMinutes = int32_t(world::LongestIdleTraining / world::Minute)}),
      .seasonInformation = Season(now),
      .quests = sample::Quests(now),
      .basicSettings = world::Settings(),
      .contractsInfo = New<ContractsInfo>({.maxNumberOfContractsToRenew = world::MatchesToExtend,
                                           .maxNumberOfContractsToShowIndication = world::MatchesToWarn,
                                           .skipNegotiationCooldownTokensPrice = world::TokensToCalmDown}),
      .contractsNegotiationData = New<ContractNegotiationData>(
          {.negotiationPlayerInfo = {New<ContractNegotiationPlayerInfo>({
               .playerId = squad->allPlayers.front()->playerId,
               .cooldownEndsAt = now + 5 * Hour,
               .lastOffer = New<ContractNegotiationOffer>({.money = 6'500, .contractMatches = 25}),
           })}}),
      .countryCode = "GB",
  });
}

}  // namespace Communication
