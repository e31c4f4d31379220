#include "football/ai/strategies/PlayerBehaviourStrategy.h"

namespace football {

void PlayerBehaviourStrategy::ForceDefensiveComponent(std::optional<float> minDistanceFromTheAttacker,
                                                      PlayerId forcedOpponent, std::optional<float> bias) {
  minDistanceFromAttacker = minDistanceFromTheAttacker;
  forcedOpponentId = forcedOpponent;
  forcedBias = bias;
}

InputVelocity DefaultDefenseStrategy::RequestInput(const MentalImage&) { return {.desiredPoint = player.Position()}; }

InputVelocity DefaultMidfieldStrategy::RequestInput(const MentalImage&) { return {.desiredPoint = player.Position()}; }

InputVelocity DefaultOffenseStrategy::RequestInput(const MentalImage&) { return {.desiredPoint = player.Position()}; }

}  // namespace football
