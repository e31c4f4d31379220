/*
 * Sorts points on the pitch by where they lie from the opponent's goal: x runs along the pitch, y
 * up and z across.
 */
#include "model/matches/GoalUtil.h"

namespace model {
namespace {

struct Distance {
  float along;  // the pitch
  float across;
};

Distance FromGoal(football::Vector3 point) {
  const auto goal = GoalUtil::OpponentGoalPosition;
  // Distances have no sign, so points behind the goal line count like those before it.
  return {std::abs(point.x - goal.x), std::abs(point.z - goal.z)};
}

}  // namespace

bool GoalUtil::IsInsideGoal(football::Vector3 point) {
  return point.y < GoalHeight && std::abs(point.z) < GoalHalfWidth;
}

bool GoalUtil::IsInBox(football::Vector3 point) {
  const auto [along, across] = FromGoal(point);
  return along <= 16.35f && across <= 20;
}

bool GoalUtil::IsBottom(football::Vector3 point) { return point.y < 1; }

bool GoalUtil::IsTopCorner(football::Vector3 point, bool targetLeftCorner) {
  // Left is positive z. For the right corner z = -2.5 becomes 2.5, so one range serves both.
  const float towardsCorner = targetLeftCorner ? point.z : -point.z;
  return point.y >= 1.5f && towardsCorner >= 2 && towardsCorner <= GoalHalfWidth;
}

bool GoalUtil::IsFromCross(football::Vector3 startPosition, football::Vector3 endPosition) {
  const auto start = FromGoal(startPosition);
  const auto end = FromGoal(endPosition);
  // From 30 along and 25 across to 8 and 3 is a cross; a start 10 across is too central.
  return end.along <= 20 && end.across <= 20 && start.along < 40 && start.across > 18;
}

}  // namespace model
