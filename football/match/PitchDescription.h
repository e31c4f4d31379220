#pragma once

#include <array>
#include <cstdint>

#include "base/EnumNames.h"
#include "football/match/Vectors.h"

namespace football {

class StateFields;

// A corner of the pitch: left is negative x, close is negative z.
enum class CornerID : int32_t { None, LeftClose, LeftFar, RightClose, RightFar };

constexpr auto EnumNames(CornerID) {
  return std::to_array<base::EnumName<CornerID>>({{CornerID::None, "None"},
                                                  {CornerID::LeftClose, "LeftClose"},
                                                  {CornerID::LeftFar, "LeftFar"},
                                                  {CornerID::RightClose, "RightClose"},
                                                  {CornerID::RightFar, "RightFar"}});
}

// The size of the pitch and of its goals in metres, and the places on it. All four are numbers, so name them:
//
//   PitchDescription pitch = {.sizeX = 100, .sizeZ = 64};
//
// Heights are ignored where the pitch is asked about a point; the points it gives lie on the ground.
struct PitchDescription {
  float sizeZ = 68;   // its width
  float sizeX = 105;  // its length
  float goalFrameHeight = 2.44f;
  float goalFrameWidth = 7.3f;

  float HalfSizeZ() const { return sizeZ * 0.5f; }
  float HalfSizeX() const { return sizeX * 0.5f; }
  float GoalFrameHalfWidth() const { return goalFrameWidth * 0.5f; }
  Vector3 Size() const { return {sizeX, 0, sizeZ}; }
  Vector3 HalfSize() const { return {sizeX / 2, 0, sizeZ / 2}; }
  Vector3 ScalingFactors() const { return {sizeX / 2, 1, sizeZ / 2}; }  // from normalised positions to metres

  bool IsValid() const { return sizeZ > 0 && sizeX > sizeZ; }
  // A positive padding moves every line inwards.
  bool IsOutOfBounds(Vector3 position, float padding = 0) const;

  float GetGoalX(bool leftSideOfPitch) const { return leftSideOfPitch ? -sizeX / 2 : sizeX / 2; }
  Vector3 GetGoalPosition(bool leftSideOfPitch) const { return {GetGoalX(leftSideOfPitch), 0, 0}; }
  Vector3 GetGoalPositionOfSide(int32_t teamSide) const { return {sizeX / 2 * float(teamSide), 0, 0}; }  // -1 or 1
  Vector3 GetMyGoalPosition(int32_t myTeamId) const { return GetGoalPosition(myTeamId == 0); }
  Vector3 GetOpponentGoalPosition(int32_t myTeamId) const { return GetGoalPosition(myTeamId != 0); }

  // Left and right as the goalkeeper sees them who looks out of the goal towards the other one.
  Vector3 LeftPostPosition(bool leftSideOfPitch) const;
  Vector3 RightPostPosition(bool leftSideOfPitch) const;
  Vector3 LeftCornerPosition(bool leftSideOfPitch) const;
  Vector3 RightCornerPosition(bool leftSideOfPitch) const;

  Vector3 GetCornerPosition(CornerID id) const;  // throws for None
  Vector3 GetNearestCornerPosition(Vector3 position) const;
  Vector3 GetNearestPostPosition(Vector3 position) const;  // the one place where a point's height counts

  Vector3 GetPenaltyMarkPosition(bool leftSideOfPitch) const;
  bool IsInsideThePenaltyBox(Vector3 position) const;
  bool IsInsideThePenaltyBox(Vector3 position, bool leftSideOfPitch) const;

  static bool IsOnLeftSideOfPitch(Vector3 position) { return position.x < 0; }
  // Holds a point on the default pitch, whatever pitch the match is played on.
  static Vector3 ClampToPitch(Vector3 position, float allowedDelta = 0);

  void VisitFields(StateFields& fields);

  friend bool operator==(const PitchDescription&, const PitchDescription&) = default;
};

}  // namespace football
