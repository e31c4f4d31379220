#pragma once

#include <string_view>
#include <vector>

#include "football/match/Vectors.h"

namespace football {

enum class e_MagnetType : int32_t { Attract, Repel };
enum class e_DecayType : int32_t { Constant, Variable };

// A place on the ground that draws a player, or drives him away.
struct ForceSpot {
  Vector3 origin;
  e_MagnetType magnetType = e_MagnetType::Attract;
  e_DecayType decayType = e_DecayType::Constant;  // whether it weakens with the distance
  float exp = 1;                                  // how
  float power = 0;
  float scale = 0;       // metres at which nothing is left of it
  float lowercap = 0;    // what is left in any case
  std::string_view tag;  // a literal, for those who look at it
};

// Adds up what draws and drives a player, and says how he runs. The spots stay until the next use, for those who look
// at them.
class ForceSpotCalculator {
 public:
  ForceSpotCalculator() { forceSpots.reserve(32); }

  void Clear() { forceSpots.clear(); }
  void Add(const ForceSpot& spot) { forceSpots.push_back(spot); }
  const std::vector<ForceSpot>& Spots() const { return forceSpots; }

  // In m/s, and 7 at most. Attracting spots nearer than the damping distance pull less.
  Vector3 GetForceFieldMovement(Vector3 currentPos, float attractorDampingDistance) const;
  // Whether what drives him away could be on his way before him.
  bool CollidesWithRepelAtSpeed(Vector3 currentPosition, Vector3 direction, float speed, float duration) const;

 private:
  std::vector<ForceSpot> forceSpots;
};

}  // namespace football
