#pragma once

#include "wire/messages/Login.h"

// What the account is put together from.
namespace Communication::sample {

constexpr int64_t Hour = 3'600'000;
constexpr int64_t Day = 24 * Hour;
int64_t UserId();
constexpr int64_t Fans = 3'400;

std::shared_ptr<CleanLoginResponse> FullSeason(int64_t now);  // the account from which the others are made

std::shared_ptr<SquadData> Squad(int64_t now);
std::shared_ptr<TrainingData> Training();

std::shared_ptr<PackModelData> Packs(int64_t now);
std::shared_ptr<ShopData> Shop();
std::vector<std::shared_ptr<ShopOffer>> PackOffers(int32_t division);

// The featured players of a season, the striker first. Who has all others is given the last one.
std::vector<std::shared_ptr<RiggedPlayer>> Stars();
std::vector<std::shared_ptr<RiggedPlayer>> StarsOfSeason(int32_t season, int32_t ovr);  // others each time
std::vector<std::shared_ptr<SeasonDeal>> SeasonDeals(const std::vector<std::shared_ptr<RiggedPlayer>>& stars);

std::vector<std::shared_ptr<SponsorDeal>> Sponsors();
std::shared_ptr<QuestData> Quests(int64_t now);
std::shared_ptr<TrophyRoadSettings> TrophyRoad();

std::shared_ptr<BasicSettings> Settings();
std::shared_ptr<UserInfo> User();
std::shared_ptr<ClubInfo> Club();
std::shared_ptr<DivisionInfo> Division();
std::shared_ptr<BuffInformation> BuffFor(int32_t nationality);  // for a season
std::shared_ptr<BuffInformation> Buff();                        // of this season

// Rewards that offers, quests and milestones share.
std::shared_ptr<RewardContent> SoftCurrency(int64_t amount);
std::shared_ptr<RewardContent> HardCurrency(int64_t amount);
std::shared_ptr<RewardContent> StaminaBoosters(int64_t amount);
std::shared_ptr<RewardContent> XpCard(TrainingXp::TrainingXpType type, TrainingXp::TrainingXpAmount amount);
std::shared_ptr<RewardContent> Sessions(TrainingSession::Type type, int32_t amount, int32_t nationality = 0);
std::shared_ptr<RewardContent> Pack(PackInfo::PackType type, int32_t level);
std::shared_ptr<RewardContent> PackAsPrize(PackInfo::PackType type, int32_t level = 1);  // of a season's end
std::shared_ptr<RewardContent> Signing(std::shared_ptr<RiggedPlayer> player);
std::shared_ptr<RewardContent> Feature(NewFeatureType feature);
std::shared_ptr<RewardInfo> Rewards(std::vector<std::shared_ptr<RewardContent>> contents);

}  // namespace Communication::sample
