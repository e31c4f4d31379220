#pragma once

#include <vector>

#include "wire/Record.h"

namespace Communication {

// The state of a user that changes without his doing, in parts. His client gets all of it at the login, and keeps it by
// what answers and pushes tell.
enum class Part {
  Wallet,
  TrophyRoad,
  Training,
  IdleTraining,
  Season,
  Squad,
  Packs,
  Friendlies,
  League,
  Cup,
  ChampionsLeague,
  Shop,
  Sponsor,
  Quests
};

// What an answer or a push tells, as the schema marks it; see Options.proto. An absent field tells nothing.
std::vector<Part> PartsToldBy(const Record& record);

}  // namespace Communication
