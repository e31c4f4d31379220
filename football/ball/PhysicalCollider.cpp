/*
 * Finds where the ball's last step led into a box or a capsule, sets the ball back in front of it
 * and reflects its velocity. Both shapes look for the hit in a box and differ in the normal: the
 * box takes that of its nearest face, the capsule the direction away from its segment. The ball is
 * moved before the bounce is reported, so the old velocity is read first and handed on.
 */
#include "football/ball/PhysicalCollider.h"

#include "football/ball/PhysicalBall.h"
#include "football/ball/PhysicalColliderView.h"
#include "football/match/FootballEventListener.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

constexpr float Gap = 0.02f;  // left between the ball and what it hit

bool IsNumber(Vector3 v) { return !std::isnan(v.x) && !std::isnan(v.y) && !std::isnan(v.z); }

struct Hit {
  Vector3 point;  // on the line of the ball's centre
  Vector3 direction;
};

// The ball's way of the last step: its centre, then its top, then its bottom.
std::optional<Hit> FindHit(const Box3& box, const PhysicalBall& ball) {
  const Vector3 movement = ball.MovementDelta();
  const Vector3 direction = movement.Normalized();
  // The line starts a radius behind the old centre, to catch a surface that lies just behind it.
  // As the reach grows by the same radius, it still ends at the new centre.
  const Vector3 origin = ball.PreviousPosition() - direction * BallRadius;
  const float reach = movement.Length() + BallRadius;
  for (const float level : {0.0f, 1.0f, -1.0f}) {
    const Vector3 offset = base::Up * (level * BallRadius);
    const auto point = box.Enter({origin + offset, direction});
    if (point && IsNumber(*point) && Distance(*point, origin) <= reach) return Hit{*point - offset, direction};
  }
  return std::nullopt;
}

// Scales the whole velocity, not just the part along the normal: (3, -4, 0) against (0, 1, 0) with
// elasticity 0.5 gives (1.5, 2, 0). The normal counts twice, so its sign doesn't matter.
Vector3 Reflect(Vector3 velocity, Vector3 normal, float elasticity) {
  return elasticity * (velocity - 2 * Dot(velocity, normal) * normal);
}

void MoveBack(PhysicalBall& ball, const Hit& hit, Vector3 velocity) {
  ball.SetNewPositionAndVelocity(hit.point - (BallRadius + Gap) * hit.direction, velocity);
}

}  // namespace

void PhysicalCollider::ReportCollision(Vector3 hitPoint, Vector3 velocityBefore, const PhysicalBall& ball) const {
  if (view) view->OnCollision(hitPoint, velocityBefore, ball.NumberOfColliders());
  if (onCollision) onCollision();
}

void PhysicalBoxCollider::SetBoundingBox(const Box3& box) {
  if (boundingBox == box) return;
  boundingBox = box;
  const auto corners = box.Corners();
  // Three corners of each face, in an order that makes the cross product point into the box: 0, 1
  // and 2 span x and x + y, which gives +z at the near end of the third axis.
  constexpr size_t Faces[6][3] = {{0, 1, 2}, {2, 6, 3}, {1, 5, 2}, {0, 3, 4}, {4, 6, 5}, {0, 4, 1}};
  for (size_t i = 0; i < planes.size(); ++i) {
    const Vector3 a = corners[Faces[i][0]];
    const Vector3 normal = Cross(corners[Faces[i][1]] - a, corners[Faces[i][2]] - a).Normalized();
    planes[i] = {normal, Dot(normal, a)};
  }
}

bool PhysicalBoxCollider::CollisionDetectionAndResolution(PhysicalBall& ball) {
  const auto hit = FindHit(boundingBox, ball);
  if (!hit) return false;
  const auto distance = [&](const Plane& plane) { return std::abs(Dot(plane.normal, hit->point) - plane.constant); };
  const Plane& face = *std::min_element(planes.begin(), planes.end(),
                                        [&](const Plane& a, const Plane& b) { return distance(a) < distance(b); });

  const Vector3 velocityBefore = ball.Velocity();
  const Vector3 velocity = Reflect(velocityBefore, face.normal, elasticity);
  // Gives up while the ball is still unchanged.
  if (!IsNumber(velocity)) return false;
  MoveBack(ball, *hit, velocity);
  ReportCollision(hit->point, velocityBefore, ball);
  return true;
}

void PhysicalCapsuleCollider::SetCapsule(const Capsule3& value) {
  if (capsule == value) return;
  const auto length = [](const Capsule3& of) { return of.segment.p1 - of.segment.p0; };
  // The lambda gives a vector, so this compares direction as well as length. If both stay, the box
  // keeps its axes and extents.
  const bool onlyMoves = value.radius == capsule.radius && AreIdentical(length(value), length(capsule));
  capsule = value;
  if (onlyMoves)
    boundingBox.center = value.segment.Center();
  else
    boundingBox = value.BoundingBox();
}

bool PhysicalCapsuleCollider::CollisionDetectionAndResolution(PhysicalBall& ball) {
  const auto hit = FindHit(boundingBox, ball);
  if (!hit) return false;
  const Vector3 normal = (hit->point - capsule.segment.ClosestPoint(hit->point)).Normalized();
  const Vector3 velocityBefore = ball.Velocity();
  if (Dot(velocityBefore, normal) > 0) return false;  // it leaves already

  MoveBack(ball, *hit, Reflect(velocityBefore, normal, elasticity));
  ReportCollision(hit->point, velocityBefore, ball);
  if (footballEventListener) {
    // Position and speed are those after the bounce, unlike what ReportCollision was given.
    footballEventListener->ReportFootballEvent(
        BallEvent({}, BallEventType::BallHitThePost, ball.Position(), ball.Velocity().Length()));
  }
  return true;
}

}  // namespace football
