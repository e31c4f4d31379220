#pragma once

#include <memory>
#include <string>
#include <vector>

#include "football/ball/PhysicalCollider.h"
#include "platform/scene/Component.h"

namespace football {

// Sits on a scene node, or below a collider's node, to hear when the ball hits that: for sounds and moving nets.
class PhysicalCollisionListener : public platform::Behaviour {
 public:
  virtual void OnCollision(Vector3 hitPoint, Vector3 velocity) = 0;
};

// Gives the ball something solid in the place and size of a scene node: a goal frame, a net, a thing beside the pitch.
// The collider follows the node, and is switched off with it.
class PhysicalColliderView : public platform::Behaviour {
 public:
  // What happened, for those who watch the game's quality.
  struct Report {
    std::string colliderName;
    bool isSceneNodeActiveInHierarchy = false;
    bool isSceneNodeActiveSelf = false;
    std::string rootObjectName;
    std::string hitPoint;
    std::string velocity;
    std::string sceneNodePosition;
    int32_t numberOfColliders = 0;
  };
  // Set by the start-up. Where it throws, the error is logged and the game goes on.
  static base::Callback<void(const Report&)> TrackCollision;

  float elasticity = 1;

  // Makes the collider. The first frame does it too, but a match may be set up before.
  void Initialize();
  const std::shared_ptr<PhysicalCollider>& Collider() const { return collider; }  // none before that

  void OnCollision(Vector3 hitPoint, Vector3 velocity, int32_t numberOfColliders);

 protected:
  virtual std::shared_ptr<PhysicalCollider> CreateCollider() = 0;
  virtual void UpdateCollider() = 0;

  void OnStart() override { Initialize(); }
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  std::shared_ptr<PhysicalCollider> collider;
  std::vector<base::Handle<PhysicalCollisionListener>> collisionListeners;
};

// The node's scale is the size of the box.
class PhysicalBoxColliderView final : public PhysicalColliderView {
 private:
  Box3 Box() const;
  std::shared_ptr<PhysicalCollider> CreateCollider() override;
  void UpdateCollider() override;
};

// Stands along the node's upward direction, as long as the node is high.
class PhysicalCapsuleColliderView final : public PhysicalColliderView {
 public:
  float radius = 0.055f;

 private:
  Capsule3 Capsule() const;
  std::shared_ptr<PhysicalCollider> CreateCollider() override;
  void UpdateCollider() override;
};

}  // namespace football
