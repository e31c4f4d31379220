#pragma once

#include "football/ai/TeamTactics.h"

namespace football {

// The frame in which a formation stands at a moment, and what draws its players out of their places. In metres on the
// pitch; strengths are from 0 to 1.
struct FormationShape {
  float side = 1;  // of the own goal: the team attacks the other way
  float pitchHalfWidth = 34;
  float back = 0;  // x of the last line, and of the first
  float front = 0;
  float low = 0;  // z of the two edges
  float high = 0;

  float midfieldFocus = 0;  // from 0 for the back to 1 for the front: where players of the middle gather
  float midfieldFocusStrength = 0;
  float zFocus = 0;  // where the team moves across the pitch
  float zFocusStrength = 0;
  Vector3 microFocus;  // what those near it close in on
  float microFocusStrength = 0;

  // Of a place in the formation.
  Vector3 PositionOf(const FormationPositionData& slot) const;

 private:
  Vector3 ApplyMidfieldFocus(Vector3 slot) const;
  Vector3 ApplyZFocus(Vector3 position) const;
  Vector3 ApplyMicroFocus(Vector3 position, Vector3 purePosition) const;
};

// The team's tactics as a role carries them out.
TeamTacticsProperties AdaptToRole(const TeamTacticsProperties& tactics, e_PlayerRole role);

}  // namespace football
