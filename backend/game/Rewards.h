#pragma once

#include "backend/game/Requests.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrophyRoad.h"
#include "wire/messages/Wallet.h"

namespace backend {

// What the user can spend: money that he has offered in an auction is reserved.
int64_t Available(const Turn& turn, Communication::CurrencyType currency);

// False, and nothing happens, where the user has too little.
bool Pay(const Turn& turn, Communication::CurrencyType currency, int64_t amount);

void Add(Communication::Wallet& to, const Communication::Wallet& amount);
void AddCards(const Turn& turn, const Communication::TrainingXp& card, int32_t count = 1);
void AddSessions(const Turn& turn, const Communication::TrainingSession& sessions);
bool SpendSessions(const Turn& turn, const std::vector<std::shared_ptr<Communication::TrainingSession>>& price);

// Whatever a reward or a pack holds goes to the user at once; the result says what it was.
std::shared_ptr<Communication::GainedRewardInfo> Give(
    const Turn& turn, const std::vector<std::shared_ptr<Communication::RewardContent>>& contents);
std::shared_ptr<Communication::PackContentInfo> Unpack(const Turn& turn, const Communication::PackInfo& pack);

// Training sessions, also for so many countries, led by those whose players need them most.
std::vector<std::shared_ptr<Communication::ShopOffer>> SessionOffers(const Turn& turn, size_t countries = SIZE_MAX);

// The shop shows as many as it has room for.
void OfferSessionsInNeed(const Turn& turn);

// Null where the user has too few fans for the milestone, or has claimed it before.
std::shared_ptr<Communication::ClaimedTrophyRoadMilestone> ClaimMilestone(
    const Turn& turn, const std::shared_ptr<Communication::TrophyRoadMilestone>& milestone);

// Stadiums and new features come by themselves, once the user has the fans. All else waits for his tap.
std::vector<std::shared_ptr<Communication::ClaimedTrophyRoadMilestone>> ClaimWhatClaimsItself(const Turn& turn);

// What a claim gave the first time, so that a client whose answer was lost learns it when it asks again. Empty before.
Gain& FirstGain(const Turn& turn, const std::string& claim);

}  // namespace backend
