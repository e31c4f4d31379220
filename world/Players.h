#pragma once

#include <array>

#include "wire/messages/Players.h"
#include "wire/messages/Squad.h"
#include "wire/messages/Transfers.h"

namespace Communication::world {

constexpr int32_t HighestOvr = 100;  // that training can give; no skill is higher either

struct Person {
  const char* firstName;
  const char* lastName;
  int32_t nationality;
  int32_t age;
  int32_t ovr;
  std::vector<PositionOnPitch> canPlay;  // the best one first
};

// Somebody of that rating, always the same for the same number.
Person Stranger(int64_t number, int32_t ovr, std::vector<PositionOnPitch> canPlay);

// All of a club, whoever manages it: the eleven of the 4-4-2, then the substitutes. Only their ratings follow the
// club's.
std::vector<Person> PeopleOf(int64_t userId, int32_t ovr);

std::shared_ptr<BuffInformation> BuffFor(int32_t nationality);  // for a season
std::shared_ptr<BuffInformation> Buff();                        // of the first season

// Whether a season makes somebody better.
bool Favours(const BuffInformation& buff, int32_t nationality, int32_t age);

// A person's card. The number is his alone.
std::string CardId(int64_t number);
std::shared_ptr<PlayerData> Card(const Person& person, int64_t number);

// One that nobody else there has, while there are such faces. His country has a say in it.
using Players = std::vector<std::shared_ptr<PlayerData>>;
void GiveFace(PlayerData& player, int64_t number, const Players& others);

PlayerRarity RarityOf(int32_t ovr);

// All sixteen, so that they can grow together.
std::array<int32_t*, 16> SkillsOf(PlayerAttributes& attributes);

// As others see him on the transfer market.
std::shared_ptr<TransferPlayerInfo> Offered(const Person& person, int64_t number);

// What somebody of that rating costs, in money, and all prices of a card: those that follow from it, and the training
// sessions that raise the player's maximum. Others pay so many percent of that for him.
int64_t ValueOf(int32_t ovr);
void Appraise(PlayerData& player, int32_t percent = 100);

// The first eleven play 4-4-2 in its order. Numbers go up from the given one. None of them looks like one of the others
// whom they will meet.
std::shared_ptr<SquadData> SquadOf(const std::vector<Person>& people, int64_t firstNumber, int64_t now,
                                   Players others = {});

}  // namespace Communication::world
