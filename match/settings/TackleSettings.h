#pragma once

#include <optional>

#include "match/settings/StatRange.h"

namespace match {

// How defenders win the ball from its carrier.
struct TackleSettings {
  static const TackleSettings& I();  // those of SimulationSettings

  bool tacklesEnabled = true;
  std::optional<bool> forceTackleOutcome;
  float standingTackleChance = 0.7f;  // the others slide
  float markDistance = 4;             // metres from the attacker, on the way to the goal
  float tackleCooldownTime = 0.5f;    // seconds
  // Whoever finds the ball right before him tackles by himself.
  bool collisionTacklingEnabled = false;
  float collisionTacklingRadius = 3;
  float collisionTacklingVisibilityAngle = 20;  // degrees to either side
  StatRange<float> tackleChance;                // that he tackles at all, by his skill
  StatRange<float> tackleSuccessChance;         // by how much better he is
};

void Describe(base::Description<TackleSettings>& type);

}  // namespace match
