#pragma once

#include <array>
#include <cstdint>

#include "base/Checked.h"

namespace football {

class StateFields;

constexpr int32_t PlayersInTeam = 11;
constexpr int32_t PlayersInMatch = 22;

// A player's number in a match. Team 0 has 0 to 10 and defends the goal at negative x, team 1 has 11 to 21; the
// goalkeepers are 0 and 11, and -1 is nobody.
struct PlayerId {
  int32_t id = -1;

  constexpr bool IsValid() const { return id != -1; }
  constexpr bool IsGoalkeeper() const { return id == 0 || id == PlayersInTeam; }
  constexpr int32_t TeamId() const { return id >= PlayersInTeam ? 1 : 0; }
  constexpr int32_t OpponentTeamId() const { return 1 - TeamId(); }
  constexpr int32_t PlayerIdInTeam() const { return id >= PlayersInTeam ? id - PlayersInTeam : id; }

  void VisitFields(StateFields& fields);

  friend constexpr bool operator==(PlayerId, PlayerId) = default;
};

constexpr PlayerId InvalidPlayerId = {};

// One value for each of the 22 numbers, whether or not somebody plays under it. What all players need is kept so:
// computed once a tick for all, in one pass over the array, and read by player.
template <class Value>
struct PerPlayer : std::array<Value, PlayersInMatch> {
  using Slots = std::array<Value, PlayersInMatch>;

  using Slots::operator[];  // by number, unchecked, for loops
  Value& operator[](PlayerId player) { return base::At(static_cast<Slots&>(*this), player.id); }
  const Value& operator[](PlayerId player) const { return base::At(static_cast<const Slots&>(*this), player.id); }
};

}  // namespace football
