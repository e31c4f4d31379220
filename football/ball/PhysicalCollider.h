#pragma once

#include <string>

#include "base/Callback.h"
#include "base/Handle.h"
#include "football/ball/Shapes.h"

namespace football {

class IFootballEventListener;
class PhysicalBall;
class PhysicalColliderView;

// Something solid that the ball bounces off: a goal frame, a net, a player, a thing beside the pitch. The ball shares
// it with its owner, who switches it off when he ends.
class PhysicalCollider {
 public:
  virtual ~PhysicalCollider() = default;

  std::string name;
  float elasticity = 1;  // what a bounce leaves of the ball's speed
  bool enabled = true;
  base::Callback<void()> onCollision;       // after each bounce
  base::Handle<PhysicalColliderView> view;  // where it comes from, if from a scene

  virtual void SetFootballEventListener(IFootballEventListener* value) { footballEventListener = value; }

  // A cheap test whether the ball, on the way of its last step, may have come near.
  virtual bool TestIntersection(const Sphere3& sphere) const = 0;
  // Where the last step led into the collider, moves the ball back to where it touched, turns its velocity and reports.
  virtual bool CollisionDetectionAndResolution(PhysicalBall& ball) = 0;

 protected:
  void ReportCollision(Vector3 hitPoint, Vector3 velocityBefore, const PhysicalBall& ball) const;

  IFootballEventListener* footballEventListener = nullptr;
};

class PhysicalBoxCollider final : public PhysicalCollider {
 public:
  explicit PhysicalBoxCollider(const Box3& box = {}) { SetBoundingBox(box); }

  const Box3& BoundingBox() const { return boundingBox; }
  void SetBoundingBox(const Box3& box);

  bool TestIntersection(const Sphere3& sphere) const override { return boundingBox.Touches(sphere); }
  bool CollisionDetectionAndResolution(PhysicalBall& ball) override;

 private:
  struct Plane {
    Vector3 normal;  // into the box
    float constant = 0;
  };

  Box3 boundingBox;
  std::array<Plane, 6> planes;  // the faces; of equally near ones the first is hit
};

// Posts and players. With a listener it is a post: it reports the ball that hits it.
class PhysicalCapsuleCollider : public PhysicalCollider {
 public:
  explicit PhysicalCapsuleCollider(const Capsule3& capsule = {})
      : capsule(capsule), boundingBox(capsule.BoundingBox()) {}

  const Capsule3& Capsule() const { return capsule; }
  void SetCapsule(const Capsule3& value);

  bool TestIntersection(const Sphere3& sphere) const override { return boundingBox.Touches(sphere); }
  bool CollisionDetectionAndResolution(PhysicalBall& ball) override;

 private:
  Capsule3 capsule;
  Box3 boundingBox;
};

// A player's body.
class PhysicalPlayerCollider final : public PhysicalCapsuleCollider {
 public:
  using PhysicalCapsuleCollider::PhysicalCapsuleCollider;
};

}  // namespace football
