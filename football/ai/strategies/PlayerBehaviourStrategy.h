#pragma once

#include "football/ai/MentalImage.h"
#include "football/ai/Player.h"

namespace football {

// Where he is then, if he runs on.
inline Vector3 Ahead(const Player& player, float seconds) { return player.Position() + player.GetMovement() * seconds; }

// Where a player wants to be while he isn't on the ball, by the line in which he plays.
class PlayerBehaviourStrategy {
 public:
  explicit PlayerBehaviourStrategy(Player& player) : player(player) {}
  virtual ~PlayerBehaviourStrategy() = default;
  PlayerBehaviourStrategy(const PlayerBehaviourStrategy&) = delete;
  PlayerBehaviourStrategy& operator=(const PlayerBehaviourStrategy&) = delete;

  virtual InputVelocity RequestInput(const MentalImage& mentalImage) = 0;

  // Makes him mark an opponent until the next call, also when he changes the line. What is left out is as always.
  void ForceDefensiveComponent(std::optional<float> minDistanceFromTheAttacker, PlayerId forcedOpponent,
                               std::optional<float> bias);

 protected:
  // How much his team has had of the ball lately: 1 is half of it. Whoever is on the ball feels the present more.
  float GetFadingTeamPossessionAmount() const;

  Player& player;
};

}  // namespace football
