/*
 * Turns and moves a position with a heading on the ground plane, and measures points against
 * segments and lines. ForwardVector is the base of Rotate, which ApplyDeltaMotion uses in turn;
 * the distance and normal functions rest on the closest point and the projection.
 */
#include "football/animation/DravelTransform.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "football/animation/GeometryUtilities.h"
#include "football/match/FootballMath.h"
#include "football/match/StateFields.h"
#include "football/match/VectorText.h"

namespace football {
namespace {

constexpr float MinSquaredSegment = 0.001f;

}  // namespace

Vector3 DravelTransform::ForwardVector() const { return GFUtil::ConvertOrientationToDirection(orientation); }

Vector3 DravelTransform::Rotate(Vector3 local) const {
  // Facing +x, where forward is (1, 0, 0), a local (1, 0, 0) becomes (0, 0, -1).
  const Vector3 forward = ForwardVector();
  return {forward.z * local.x + forward.x * local.z, local.y, forward.z * local.z - forward.x * local.x};
}

base::Matrix4 DravelTransform::Matrix() const {
  return base::Matrix4::Transform(position, Quaternion::Euler(0, orientation, 0));
}

void DravelTransform::ApplyDeltaMotion(Vector3 positionDelta, float orientationDelta) {
  // Folds the sum back into range: 170 plus 20 becomes -170. Rotate below reads this new
  // orientation.
  orientation = base::DeltaAngle(0, orientation + orientationDelta);
  positionDelta.y = 0;
  position += Rotate(positionDelta);
}

void DravelTransform::Mirror() {
  position.x = -position.x;
  orientation = -orientation;
}

std::string DravelTransform::ToString() const { return ToFixed(position, 3) + ":" + base::ToFixed(orientation, 2); }

void DravelTransform::VisitFields(StateFields& fields) { fields("Position", position)("Orientation", orientation); }

namespace GeometryUtilities {

Vector3 CalculateClosestPointOnSegment(Vector3 point, Vector3 from, Vector3 to) {
  const Vector3 segment = to - from;
  const float squaredLength = segment.SquaredLength();
  // Guards the division below, which needs a length; so short a segment counts as its start point.
  if (squaredLength <= MinSquaredSegment) return from;
  return from + segment * base::Clamp01(Dot(point - from, segment) / squaredLength);
}

float DistanceFromPointToSegment(Vector3 point, Vector3 from, Vector3 to) {
  return Distance(point, CalculateClosestPointOnSegment(point, from, to));
}

Vector3 CalculateProjectionOntoLine(Vector3 pointToProject, Vector3 from, Vector3 to) {
  const Vector3 line = to - from;
  if (line.SquaredLength() <= MinSquaredSegment)
    throw base::Exception("Line " + ToFixed(from, 3) + " - " + ToFixed(to, 3) + " not well defined");
  const Vector3 direction = line.Normalized();
  // Not clamped, so the foot may lie beyond either of the two points.
  return from + direction * Dot(pointToProject - from, direction);
}

// Leads from the point to the line, with the distance as its length, not 1; zero for a point on
// the line.
Vector3 CalculateNormalToLine(Vector3 fromPoint, Vector3 lineFrom, Vector3 lineTo) {
  return CalculateProjectionOntoLine(fromPoint, lineFrom, lineTo) - fromPoint;
}

}  // namespace GeometryUtilities
}  // namespace football
