#pragma once

#include "backend/game/Requests.h"

namespace backend {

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

// Fans bring milestones, which are claimed on the way. The result lists them.
std::vector<std::shared_ptr<Communication::ClaimedTrophyRoadMilestone>> AddFans(const Turn& turn, int64_t fans);

}  // namespace backend
