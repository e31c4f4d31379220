#include "model/squad/BestTeam.h"

#include <limits>

#include "wire/messages/Packs.h"

namespace model {
namespace {

using Communication::PositionOnPitch;
using Worths = std::vector<int64_t>;  // of one position: of each player there

// What counts most comes first: that somebody is there, that he can play, and his rating. Of equal ones whoever is good
// on his own position plays there, and then the first of the list in the first slot.
int64_t WorthOf(const PlayerDataWrapper& player, size_t place, PositionOnPitch position, size_t slot) {
  constexpr int64_t OwnRating = 10'000'000, Rating = 10'000 * OwnRating, CanPlay = 10'000 * Rating;
  constexpr int64_t Somebody = 100 * CanPlay;
  int64_t worth = Somebody + player.OvrOnPositionWithModifiers(position) * Rating - int64_t(place * (22 - slot));
  if (player.CanPlay()) worth += CanPlay;
  if (player.position == position) worth += player.OvrWithoutModifiers() * OwnRating;
  return worth;
}

// The player for each position with whom all are worth most together, by the Hungarian method: one position after the
// other finds somebody, and those who have to give way for him move on along the chain that costs least.
std::vector<size_t> Assign(const std::vector<Worths>& worths) {
  constexpr size_t Nobody = std::numeric_limits<size_t>::max();
  const size_t players = worths.front().size();
  Worths wages(players + 1), gains(worths.size());  // what keeps everybody where he is; the last player is no player
  std::vector<size_t> positionOf(players + 1, Nobody);

  for (size_t position = 0; position < worths.size(); ++position) {
    Worths losses(players, std::numeric_limits<int64_t>::max());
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
        const int64_t loss = gains[from] + wages[player] - worths[from][player];
        if (loss < losses[player]) {
          losses[player] = loss;
          before[player] = last;
        }
        if (next == Nobody || losses[player] < losses[next]) next = player;
      }
      const int64_t least = losses[next];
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
