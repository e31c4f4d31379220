#pragma once

#include "football/ai/Player.h"

namespace football {

// Where a player wants to be while he isn't on the ball, by the line in which he plays.
class PlayerBehaviourStrategy {
 public:
  explicit PlayerBehaviourStrategy(Player& player) : player(player) {}
  virtual ~PlayerBehaviourStrategy() = default;
  PlayerBehaviourStrategy(const PlayerBehaviourStrategy&) = delete;
  PlayerBehaviourStrategy& operator=(const PlayerBehaviourStrategy&) = delete;

  virtual InputVelocity RequestInput(const MentalImage& mentalImage) = 0;

  // Makes him mark an opponent, until the next call. What is left out is as always.
  void ForceDefensiveComponent(std::optional<float> minDistanceFromTheAttacker, PlayerId forcedOpponent,
                               std::optional<float> bias);

 protected:
  Player& player;
  std::optional<float> forcedBias;
  PlayerId forcedOpponentId;
  std::optional<float> minDistanceFromAttacker;
};

class DefaultDefenseStrategy final : public PlayerBehaviourStrategy {
 public:
  using PlayerBehaviourStrategy::PlayerBehaviourStrategy;
  InputVelocity RequestInput(const MentalImage& mentalImage) override;
};

class DefaultMidfieldStrategy final : public PlayerBehaviourStrategy {
 public:
  using PlayerBehaviourStrategy::PlayerBehaviourStrategy;
  InputVelocity RequestInput(const MentalImage& mentalImage) override;
};

class DefaultOffenseStrategy final : public PlayerBehaviourStrategy {
 public:
  using PlayerBehaviourStrategy::PlayerBehaviourStrategy;
  InputVelocity RequestInput(const MentalImage& mentalImage) override;
};

}  // namespace football
