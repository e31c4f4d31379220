#pragma once

#include <array>
#include <memory>

#include "base/EnumNames.h"

namespace Communication {

struct CleanLoginResponse;

// How far a user has come. Steps files name these: "let account full season".
enum class Career : int32_t {
  BrandNew,            // nothing learned, nothing won; new users of the local server begin so
  FirstWeek,           // the lessons are over, and the league has opened
  FullSeason,          // a club in the middle of a season, with something in every corner of the game
  EverythingUnlocked,  // the whole trophy road and more money than he can spend
  Empty                // all that can run out has: no cards, quests, offers or substitutes, and no pack is ready
};
constexpr auto EnumNames(Career) {
  return std::to_array<base::EnumName<Career>>({{Career::BrandNew, "brand new"},
                                                {Career::FirstWeek, "first week"},
                                                {Career::FullSeason, "full season"},
                                                {Career::EverythingUnlocked, "everything unlocked"},
                                                {Career::Empty, "everything empty"}});
}

// A complete account, as a server sends it at login, for the local server, tests and benchmarks.
//
// The same for the same time; all that expires does so after `now`, which is in milliseconds since 1970.
std::shared_ptr<CleanLoginResponse> SampleAccount(int64_t now, Career career = Career::FullSeason);

}  // namespace Communication
