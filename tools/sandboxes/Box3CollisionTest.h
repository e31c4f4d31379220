#pragma once

#include "base/Describe.h"
#include "football/ai/collisions/BoxCollision.h"
#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// Shows whether the players' collision test finds two boxes in each other: they turn red then, with a line as long as
// the way on which each would leave the other.
class Box3CollisionTest final : public PanelBehaviour {
 public:
  struct Collider {
    Vector3 position;
    Vector3 rotation;           // in degrees
    Vector3 scale = {1, 1, 1};  // half its edges

    OrientedBox Box() const;
    static void Describe(base::Description<Collider>& type);
  };

  Collider collider1 = {.position = {-0.75f, 1.2f, 0}};
  Collider collider2 = {.position = {0.75f, 1.2f, 0}};

  static void Describe(base::Description<Box3CollisionTest>& type);

 private:
  void OnStart() override;
  void OnUpdate() override;
  void Draw() override;

  BoxCollision::Contact contact;
};

}  // namespace football
