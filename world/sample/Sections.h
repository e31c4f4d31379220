#pragma once

#include "wire/messages/Divisions.h"
#include "wire/messages/Login.h"
#include "wire/messages/Users.h"
#include "world/Clubs.h"

// What the account is put together from, besides the rules of the game world.
namespace Communication::sample {

int64_t UserId();
constexpr int64_t Fans = 3'400;

std::shared_ptr<CleanLoginResponse> FullSeason(int64_t now);  // the account from which the others are made

std::shared_ptr<SquadData> Squad(int64_t now);
std::shared_ptr<TrainingData> Training();
std::shared_ptr<QuestData> Quests(int64_t now);
std::shared_ptr<UserInfo> User();
std::shared_ptr<ClubInfo> Club();
std::shared_ptr<DivisionInfo> Division();

// All clubs, the account's own first.
std::vector<world::Team> TeamsWithUser();

constexpr int32_t CurrentRound = 1;  // in all competitions, from 0
int64_t EndOfRound(int32_t round, int64_t now);

}  // namespace Communication::sample
