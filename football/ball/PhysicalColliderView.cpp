/*
 * Ties a collider to a scene node. Initialize has the subclass make the collider, and from then on
 * each update copies the node's shape, the elasticity and the active state into it. Hits come back
 * the other way: the collider calls OnCollision through its view handle, which tells the tracker
 * first and then the listeners.
 */
#include "football/ball/PhysicalColliderView.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "core/QvLog.h"
#include "football/match/VectorText.h"
#include "platform/scene/SceneNode.h"

namespace football {
namespace {

// As one writes it in code.
std::string ToCode(Vector3 v) {
  return "float3(" + base::ToText(v.x) + "f, " + base::ToText(v.y) + "f, " + base::ToText(v.z) + "f)";
}

}  // namespace

base::Callback<void(const PhysicalColliderView::Report&)> PhysicalColliderView::TrackCollision;

void PhysicalColliderView::Initialize() {
  // Keeps the first collider when OnStart follows an earlier call: whoever holds that one would
  // otherwise be left with a collider that no longer follows the node.
  if (collider) return;
  collider = CreateCollider();
  collider->name = Node().Name();
  collider->view = this;
  collider->enabled = Node().IsActive();
  // Gathered once, so a listener that joins the tree later isn't called.
  for (auto* listener : Node().GetComponentsOfTree<PhysicalCollisionListener>())
    collisionListeners.emplace_back(listener);
}

void PhysicalColliderView::OnUpdate() {
  if (!collider) return;
  UpdateCollider();
  collider->elasticity = elasticity;
  collider->enabled = Node().IsActive();
}

void PhysicalColliderView::OnDisabled() {
  // Others may share the collider, so it is switched off rather than just let go. The next
  // OnUpdate sets the flag from the node again.
  if (collider) collider->enabled = false;
}

void PhysicalColliderView::OnCollision(Vector3 hitPoint, Vector3 velocity, int32_t numberOfColliders) {
  // A failing tracker must not keep the listeners from hearing of the hit. They are called outside
  // the try, so what they throw reaches the caller.
  try {
    if (TrackCollision) {
      TrackCollision({.colliderName = Node().Name(),
                      .isSceneNodeActiveInHierarchy = Node().IsActive(),
                      .isSceneNodeActiveSelf = Node().IsActiveSelf(),
                      .rootObjectName = Node().Root().Name(),
                      .hitPoint = ToCode(hitPoint),
                      .velocity = ToCode(velocity),
                      .sceneNodePosition = ToFixed(Node().Position(), 2),
                      .numberOfColliders = numberOfColliders});
    }
  } catch (...) {
    core::QvLog::Error("Failed to track event with id 8015. " + base::Exception::Current().Text());
  }
  for (const auto& listener : collisionListeners)
    if (listener) listener->OnCollision(hitPoint, velocity);
}

Box3 PhysicalBoxColliderView::Box() const {
  return {.center = Node().Position(),
          .axes = {Node().Right(), Node().Up(), Node().Forward()},
          .extents = Node().Scale() / 2};
}

std::shared_ptr<PhysicalCollider> PhysicalBoxColliderView::CreateCollider() {
  auto created = std::make_shared<PhysicalBoxCollider>(Box());
  // Set here too, since a hit may come before the first update.
  created->elasticity = elasticity;
  return created;
}

// The cast holds because CreateCollider of this same class made the object, and OnUpdate has
// checked that there is one.
void PhysicalBoxColliderView::UpdateCollider() { static_cast<PhysicalBoxCollider&>(*Collider()).SetBoundingBox(Box()); }

Capsule3 PhysicalCapsuleColliderView::Capsule() const {
  // The radius comes on top at both ends: a local height of 2.4 with radius 0.055 reaches 2.51
  // from tip to tip.
  const Vector3 half = Node().Up() * (Node().LocalScale().y / 2);
  return {.segment = {Node().Position() - half, Node().Position() + half}, .radius = radius};
}

std::shared_ptr<PhysicalCollider> PhysicalCapsuleColliderView::CreateCollider() {
  auto created = std::make_shared<PhysicalCapsuleCollider>(Capsule());
  created->elasticity = elasticity;
  return created;
}

void PhysicalCapsuleColliderView::UpdateCollider() {
  static_cast<PhysicalCapsuleCollider&>(*Collider()).SetCapsule(Capsule());
}

}  // namespace football
