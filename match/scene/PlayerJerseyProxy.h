#pragma once

#include <vector>

#include "match/scene/PlayerJersey.h"

namespace match {

struct MatchData;

// Prints the kits of all players of a match, as its teams have them.
class PlayerJerseyProxy final : public platform::Behaviour {
 public:
  // By place in the line-up, at least as many as each side has players on the pitch.
  std::vector<base::Handle<PlayerJersey>> attackingPlayersJerseys;
  std::vector<base::Handle<PlayerJersey>> defendingPlayerJerseys;
  PlayerJersey::Font nameFont;
  PlayerJersey::Font numberFont;

  void SetPlayerNames(const MatchData& matchData, bool isHomeAttacking);
};

}  // namespace match
