#pragma once

#include <optional>
#include <vector>

#include "base/FixedList.h"
#include "football/ai/CustomBehaviorTeamController.h"
#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

namespace football {

class FEStateCollector;
class Player;

// Finds the place where a player is of most use to the team-mate on the ball: the best of a grid of places around him,
// or the one that he is already running to.
class SupportPlayerCalculator {
 public:
  SupportPlayerCalculator(Player& player, FEStateCollector& collector);

  // Throws where the settings have no grid.
  Vector3 FindBestPosition();

  // The places of the grid at this moment, each rated from 0 to 1: for those who watch him choose.
  struct RatedPlace {
    Vector3 position;
    float rating = 0;
  };
  std::vector<RatedPlace> RatePlaces() const;

 private:
  // The match as it will be when the ball is next touched.
  struct Moment {
    Vector3 passOrigin;
    PerPlayer<Vector3> positions = {};
    std::array<base::FixedList<Vector3, PlayersInTeam>, 2> fieldPlayers;  // those of both teams who play
  };
  Moment Foresee() const;
  template <class Visit>
  void ForEachPlace(Visit visit) const;
  // From 0 to 1. A place that can't be rated higher than `least` gets any rating up to that.
  float Rate(const Moment& moment, Vector3 place, float least) const;
  bool IsLaneFree(const Moment& moment, Vector3 place) const;
  float EvaluateFactorClearPassingLane(const Moment& moment, Vector3 place) const;

  Player& player;
  std::optional<Vector3> lastChosenPosition;
};

// Chooses who of a team supports its player on the ball.
class SupportPlayerTeamController final : public CustomBehaviorTeamController {
 public:
  SupportPlayerTeamController(Team& team, FEStateCollector& collector);

  void Process() override;
  Player* ChosenSupportPlayer() const { return chosenSupportPlayer; }

 private:
  void UpdateDesires() const;
  void Release();

  Player* chosenSupportPlayer = nullptr;
};

}  // namespace football
