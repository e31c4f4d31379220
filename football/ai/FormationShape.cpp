/*
 * Turns a place in a formation into a position on the pitch and adapts a team's tactics to a role.
 * PositionOf first shifts the place within the formation, then scales it to metres, and finally
 * draws it towards the two focuses.
 */
#include "football/ai/FormationShape.h"

#include "football/match/FootballMath.h"

namespace football {
namespace {

constexpr float MinStrength = 0.01f;

float Mix(float from, float to, float weight) { return from * (1 - weight) + to * weight; }

}  // namespace

Vector3 FormationShape::PositionOf(const FormationPositionData& data) const {
  const Vector3 slot = ApplyMidfieldFocus(data.position);
  // Maps -1 to 1 onto the frame. With back 40 and front -10, a slot.x of 0 lands at 15. The factor
  // -side mirrors z, so that a formation keeps its left and right whichever way the team attacks.
  const Vector3 pure = {back + (front - back) * (0.5f + 0.5f * slot.x), 0,
                        low + (high - low) * (0.5f + 0.5f * slot.z * -side)};
  return ApplyMicroFocus(ApplyZFocus(pure), pure);
}

Vector3 FormationShape::ApplyMidfieldFocus(Vector3 slot) const {
  if (midfieldFocusStrength < MinStrength) return slot;
  // Strongest in the middle and gone from about 0.83 on, so the first and last lines keep their
  // places.
  const float effect = GFUtil::Curve(base::Clamp01(1 - std::abs(1.2f * slot.x)), 1) * midfieldFocusStrength;
  // The focus runs from 0 to 1 but slots from -1 to 1: 0.75 becomes 0.5.
  slot.x = Mix(slot.x, 2 * midfieldFocus - 1, effect);
  return slot;
}

Vector3 FormationShape::ApplyZFocus(Vector3 position) const {
  if (!(zFocusStrength > 0)) return position;
  const float distance = base::Clamp01(std::abs(zFocus - position.z) / std::abs(high - low));
  // A focus in the centre pulls with a fifth of the strength, one at the sideline with all of it.
  const float effect = (0.8f * std::abs(zFocus) / pitchHalfWidth + 0.2f) * (1 - distance) * zFocusStrength;
  position.z = Mix(position.z, zFocus, effect);
  return position;
}

Vector3 FormationShape::ApplyMicroFocus(Vector3 position, Vector3 purePosition) const {
  if (microFocusStrength < MinStrength) return position;
  const Vector3 offset = microFocus - purePosition;
  // Measured from the position before the z focus moved it. Beyond 50 metres there is no pull, and
  // distance across the pitch counts for less.
  const float distance = Vector3{offset.x, 0, 0.8f * offset.z}.Length() / 50;
  if (distance > 1) return position;
  const float nearness =
      GFUtil::Curve(1 - distance, 0.3f) + 0.1f * (1 - GFUtil::NormalizedClamp(std::abs(distance - 0.15f), 0, 0.25f));
  const float effect = base::Clamp01(nearness) * microFocusStrength;
  // Across the pitch a player covers at most 60 percent of the way, so the team keeps some width.
  return {Mix(position.x, microFocus.x, effect), Mix(position.y, microFocus.y, effect),
          Mix(position.z, 0.4f * position.z + 0.6f * microFocus.z, effect)};
}

TeamTacticsProperties AdaptToRole(const TeamTacticsProperties& tactics, e_PlayerRole role) {
  TeamTacticsProperties adapted = tactics;
  // Keeps factors within 0 to 1: 0.9 + 0.2 ends at 1.
  const auto add = [](float& value, float addition) { value = base::Clamp01(value + addition); };
  using enum e_PlayerRole;
  if (role == CB || role == LB || role == RB) add(adapted.position_offense_width_factor, 0.2f);
  if (role == LB || role == RB) add(adapted.position_defense_ownhalf_factor, -0.075f);
  if (role == LM || role == RM) add(adapted.position_defense_ownhalf_factor, -0.05f);
  if (role == LB || role == RB || role == LM || role == RM) add(adapted.position_offense_ownhalf_factor, -0.1f);
  if (role == AM || role == CF) add(adapted.position_defense_depth_factor, 0.125f);
  return adapted;
}

}  // namespace football
