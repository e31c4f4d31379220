/*
 * Reads the force spots in two ways: as a weighted mean that moves a point, and as bodies that
 * could cut off a straight run. Distance, decay and power count for the mean; the collision check
 * looks at the places of repelling spots alone and treats each as able to move at 7 m/s.
 */
#include "football/behaviours/ForceSpotCalculator.h"

#include "football/ai/Line.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

constexpr float MaxSpeed = 7;

float Strength(const ForceSpot& spot, float distance) {
  if (spot.decayType == e_DecayType::Constant) return 1;
  const float left = 1 - distance / spot.scale;
  // Distance and scale both 0 give NaN, which fails the comparison and counts as 1, full strength.
  const float factor = std::max(left <= 1 ? left : 1, spot.lowercap);
  return spot.exp == 1 || factor == 0 ? factor : std::pow(factor, spot.exp);
}

}  // namespace

Vector3 ForceSpotCalculator::GetForceFieldMovement(Vector3 currentPos, float attractorDampingDistance) const {
  float sum = 0;
  Vector3 pull;
  for (const ForceSpot& spot : forceSpots) {
    const Vector3 offset = Get2D(spot.origin - currentPos);
    const float distance = offset.Length();
    const float strength = Strength(spot, distance);
    if (!(strength > 0)) continue;

    // On top of a spot there is no direction. Its weight still counts in the sum and so slows him.
    Vector3 direction = offset.SquaredLength() > base::MinSquaredLength ? offset / distance : Vector3();
    if (spot.magnetType == e_MagnetType::Repel)
      direction = -direction;
    else if (distance < attractorDampingDistance)
      direction = direction * (distance / attractorDampingDistance);
    const float weight = spot.power * strength;
    pull += direction * weight;
    sum += weight;
  }
  // Opposed spots cost speed: weights of 3 and 1 against each other give (3 - 1) / 4 * 7 = 3.5.
  return sum != 0 ? pull / sum * MaxSpeed : Vector3();
}

bool ForceSpotCalculator::CollidesWithRepelAtSpeed(Vector3 currentPosition, Vector3 direction, float speed,
                                                   float duration) const {
  const ai::Line path = {currentPosition, currentPosition + direction * speed * duration};
  const float length = path.GetLength();
  for (const ForceSpot& spot : forceSpots) {
    if (spot.magnetType != e_MagnetType::Repel) continue;
    float u;
    const float distance = path.GetDistanceToPointImproved(spot.origin, u, speed, MaxSpeed);
    // Compares his time to that point of the path with the spot's. At 6 m/s, halfway along 6 m, he
    // needs 0.5 s; a spot 3 m off needs 0.43 s and is there first.
    if (u * length / speed > distance / MaxSpeed) return true;
  }
  return false;
}

}  // namespace football
