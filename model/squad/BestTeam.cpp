#include "model/squad/BestTeam.h"

#include <limits>

#include "wire/messages/Packs.h"

namespace model {
namespace {

using Communication::PositionOnPitch;

// What speaks for a player on a position, or for a whole team. What counts most comes first.
struct Worth {
  int64_t present = 0;     // that there is somebody at all
  int64_t canPlay = 0;     // and that he isn't tired, for instance
  int64_t rating = 0;      // there and now
  int64_t ownRating = 0;   // of those who play on their own position
  int64_t usualPlace = 0;  // of equal ones the first of the list is in the first slot

  friend auto operator<=>(const Worth&, const Worth&) = default;

  Worth& Add(const Worth& other, int64_t times) {
    present += times * other.present;
    canPlay += times * other.canPlay;
    rating += times * other.rating;
    ownRating += times * other.ownRating;
    usualPlace += times * other.usualPlace;
    return *this;
  }
  Worth& operator+=(const Worth& other) { return Add(other, 1); }
  Worth& operator-=(const Worth& other) { return Add(other, -1); }
  friend Worth operator+(Worth a, const Worth& b) { return a += b; }
  friend Worth operator-(Worth a, const Worth& b) { return a -= b; }
};
using Worths = std::vector<Worth>;  // of one position: of each player there

Worth WorthOf(const PlayerDataWrapper& player, size_t place, PositionOnPitch position, size_t slot) {
  return {.present = 1,
          .canPlay = player.CanPlay(),
          .rating = player.OvrOnPositionWithModifiers(position),
          .ownRating = player.position == position ? player.OvrWithoutModifiers() : 0,
          .usualPlace = -int64_t(place * (22 - slot))};
}

// The player for each position with whom all are worth most together, by the Hungarian method: one position after the
// other finds somebody, and those who have to give way for him move on along the chain that costs least.
std::vector<size_t> Assign(const std::vector<Worths>& worths) {
  constexpr size_t Nobody = std::numeric_limits<size_t>::max();
  constexpr Worth Unknown = {.present = std::numeric_limits<int64_t>::max()};
  const size_t players = worths.front().size();
  Worths wages(players + 1), gains(worths.size());  // what keeps everybody where he is; the last player is no player
  std::vector<size_t> positionOf(players + 1, Nobody);

  for (size_t position = 0; position < worths.size(); ++position) {
    Worths losses(players, Unknown);
    std::vector<size_t> before(players, players);  // in the chain
    std::vector<bool> isInChain(players + 1);
    size_t last = players;
    positionOf[last] = position;
    while (positionOf[last] != Nobody) {
      isInChain[last] = true;
      const size_t from = positionOf[last];
      size_t next = Nobody;
      for (size_t player = 0; player < players; ++player) {
        if (isInChain[player]) continue;
        const Worth loss = gains[from] + wages[player] - worths[from][player];
        if (loss < losses[player]) {
          losses[player] = loss;
          before[player] = last;
        }
        if (next == Nobody || losses[player] < losses[next]) next = player;
      }
      const Worth least = losses[next];
      for (size_t player = 0; player <= players; ++player) {
        if (!isInChain[player]) {
          losses[player] -= least;
          continue;
        }
        gains[positionOf[player]] -= least;
        wages[player] += least;
      }
      last = next;
    }
    for (; last != players; last = before[last]) positionOf[last] = positionOf[before[last]];
  }

  std::vector<size_t> team(worths.size());
  for (size_t player = 0; player < players; ++player)
    if (positionOf[player] != Nobody) team[positionOf[player]] = player;
  return team;
}

}  // namespace

PlayerList FindBestTeam(const PlayerList& players, std::span<const PositionOnPitch> positions) {
  std::vector<Worths> worths;
  for (size_t slot = 0; slot < positions.size(); ++slot) {
    Worths& ofPosition = worths.emplace_back();
    for (const auto& player : players) ofPosition.push_back(WorthOf(*player, ofPosition.size(), positions[slot], slot));
    ofPosition.resize(std::max(players.size(), positions.size()));  // where there are too few, nobody plays
  }
  PlayerList team;
  for (const size_t player : Assign(worths)) team.push_back(player < players.size() ? players[player] : nullptr);
  return team;
}

}  // namespace model
