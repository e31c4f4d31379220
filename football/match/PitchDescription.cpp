/*
 * Works out the places on the pitch from its sizes, with the origin at the centre spot, x along
 * the length and z across the width. Goals, posts and corners are half sizes with a sign chosen by
 * the side, and the nearest-place questions pick a side first and then choose among its points.
 */
#include "football/match/PitchDescription.h"

#include "base/Exception.h"
#include "football/match/StateFields.h"

namespace football {
namespace {

// In metres, and the same on a pitch of any size.
constexpr float PenaltyMarkDistance = 11;
constexpr float PenaltyBoxDepth = 16.25f;
constexpr float PenaltyBoxHalfWidth = 20;

}  // namespace

bool PitchDescription::IsOutOfBounds(Vector3 position, float padding) const {
  // Points on the line are still in. With a length of 105 and a padding of 2, x is out beyond
  // 50.5; a negative padding widens the field instead.
  return position.x < padding - sizeX / 2 || position.x > sizeX / 2 - padding || position.z < padding - sizeZ / 2 ||
         position.z > sizeZ / 2 - padding;
}

Vector3 PitchDescription::LeftPostPosition(bool leftSideOfPitch) const {
  // The sign of z flips with the side because the two goalkeepers face each other: by default the
  // left post is at z = -3.65 in the left goal and at 3.65 in the right one.
  return {GetGoalX(leftSideOfPitch), 0, leftSideOfPitch ? -goalFrameWidth / 2 : goalFrameWidth / 2};
}

Vector3 PitchDescription::RightPostPosition(bool leftSideOfPitch) const {
  return {GetGoalX(leftSideOfPitch), 0, leftSideOfPitch ? goalFrameWidth / 2 : -goalFrameWidth / 2};
}

Vector3 PitchDescription::LeftCornerPosition(bool leftSideOfPitch) const {
  // Mirrored like the posts, with half the pitch's width in place of half the goal's.
  return {GetGoalX(leftSideOfPitch), 0, leftSideOfPitch ? -sizeZ / 2 : sizeZ / 2};
}

Vector3 PitchDescription::RightCornerPosition(bool leftSideOfPitch) const {
  return {GetGoalX(leftSideOfPitch), 0, leftSideOfPitch ? sizeZ / 2 : -sizeZ / 2};
}

Vector3 PitchDescription::GetCornerPosition(CornerID id) const {
  switch (id) {
    case CornerID::LeftClose: return {-sizeX / 2, 0, -sizeZ / 2};
    case CornerID::LeftFar: return {-sizeX / 2, 0, sizeZ / 2};
    case CornerID::RightClose: return {sizeX / 2, 0, -sizeZ / 2};
    case CornerID::RightFar: return {sizeX / 2, 0, sizeZ / 2};
    default: throw base::Exception("Unknown corner ID: " + base::ToText(id));
  }
}

Vector3 PitchDescription::GetNearestCornerPosition(Vector3 position) const {
  // On the middle line between two corners the left side gives the far one and the right side the close one.
  if (position.x < 0) return GetCornerPosition(position.z < 0 ? CornerID::LeftClose : CornerID::LeftFar);
  return GetCornerPosition(position.z > 0 ? CornerID::RightFar : CornerID::RightClose);
}

Vector3 PitchDescription::GetNearestPostPosition(Vector3 position) const {
  // A point with x = 0 goes to the right goal.
  const bool leftSide = IsOnLeftSideOfPitch(position);
  const Vector3 left = LeftPostPosition(leftSide);
  const Vector3 right = RightPostPosition(leftSide);
  // At equal distances, as for a point with z = 0, the right post wins.
  return Distance(position, left) < Distance(position, right) ? left : right;
}

Vector3 PitchDescription::GetPenaltyMarkPosition(bool leftSideOfPitch) const {
  // On the default pitch this is x = -41.5 or 41.5.
  return {leftSideOfPitch ? -sizeX / 2 + PenaltyMarkDistance : sizeX / 2 - PenaltyMarkDistance, 0, 0};
}

bool PitchDescription::IsInsideThePenaltyBox(Vector3 position) const {
  return IsInsideThePenaltyBox(position, true) || IsInsideThePenaltyBox(position, false);
}

bool PitchDescription::IsInsideThePenaltyBox(Vector3 position, bool leftSideOfPitch) const {
  // The edges themselves are outside: by default the left box ends just short of x = -36.25. The
  // distance from the goal line has no sign, so points behind the line are measured alike.
  return std::abs(position.x - GetGoalX(leftSideOfPitch)) < PenaltyBoxDepth &&
         std::abs(position.z) < PenaltyBoxHalfWidth;
}

Vector3 PitchDescription::ClampToPitch(Vector3 position, float allowedDelta) {
  const PitchDescription pitch;
  // A delta of 1 lets x reach ±53.5 and z ±35. It must not fall below -34, or the lower bound for
  // z would exceed the upper one, which std::clamp doesn't allow.
  const float x = pitch.sizeX / 2 + allowedDelta;
  const float z = pitch.sizeZ / 2 + allowedDelta;
  return {std::clamp(position.x, -x, x), position.y, std::clamp(position.z, -z, z)};
}

void PitchDescription::VisitFields(StateFields& fields) {
  fields("SizeX", sizeX)("SizeZ", sizeZ)("GoalFrameHeight", goalFrameHeight)("GoalFrameWidth", goalFrameWidth);
}

}  // namespace football
