#pragma once

#include "football/match/PitchDescription.h"

namespace model {

// What goals are told apart by, on the default pitch. The user attacks the right goal in every match.
struct GoalUtil {
  static constexpr football::PitchDescription Pitch = {};
  static constexpr float GoalHalfWidth = Pitch.goalFrameWidth / 2;
  static constexpr float GoalHeight = Pitch.goalFrameHeight;
  static constexpr football::Vector3 LeftGoalPosition = {-Pitch.sizeX / 2, 0, 0};
  static constexpr football::Vector3 RightGoalPosition = {Pitch.sizeX / 2, 0, 0};
  static constexpr football::Vector3 OpponentGoalPosition = RightGoalPosition;
  static constexpr bool IsAttackingOnRightGoal = true;

  static bool IsInsideGoal(football::Vector3 point);  // as seen from the front; how deep doesn't count
  static bool IsInBox(football::Vector3 point);
  static bool IsBottom(football::Vector3 point);
  static bool IsTopCorner(football::Vector3 point, bool targetLeftCorner);
  static bool IsFromCross(football::Vector3 startPosition, football::Vector3 endPosition);
};

}  // namespace model
