#include "tools/sandboxes/Box3CollisionTest.h"

#include <imgui/imgui.h>

#include "core/helpers/StringFormat.h"
#include "platform/debug/Gizmos.h"
#include "platform/debug/Widgets.h"

namespace football {

namespace gui = platform::gui;
using platform::DebugGizmos;

void Box3CollisionTest::Collider::Describe(base::Description<Collider>& type) {
  type.Name("Collider");
  type.Field<&Collider::position>("Position");
  type.Field<&Collider::rotation>("Rotation");
  type.Field<&Collider::scale>("Scale");
}

void Box3CollisionTest::Describe(base::Description<Box3CollisionTest>& type) {
  type.Name("Box3CollisionTest");
  type.Field<&Box3CollisionTest::collider1>("Collider1");
  type.Field<&Box3CollisionTest::collider2>("Collider2");
}

OrientedBox Box3CollisionTest::Collider::Box() const {
  const Quaternion turn = Quaternion::Euler(rotation);
  return {position, {turn * base::Right, turn * base::Up, turn * base::Forward}, scale};
}

void Box3CollisionTest::OnStart() { DebugGizmos().SetOn(true); }

void Box3CollisionTest::OnUpdate() {
  contact = BoxCollision::TestCollision(collider1.Box(), collider2.Box());
  const base::Color color = contact.Touches() ? base::Color{1, 0, 0, 1} : base::Color{1, 1, 1, 1};
  if (contact.Touches()) {
    const Vector3 way = contact.normal * contact.overlap;
    DebugGizmos().Line(collider1.position, collider1.position + way, color);
    DebugGizmos().Line(collider2.position, collider2.position - way, color);
  }
  for (const Collider* collider : {&collider1, &collider2})
    DebugGizmos().Cube(collider->position, collider->scale * 2, color, Quaternion::Euler(collider->rotation));
}

void Box3CollisionTest::Draw() {
  const gui::Panel panel("Boxes", {.corner = {1, 1}, .width = 300});
  if (!panel) return;
  gui::Heading("First box");
  gui::Inspector(collider1);
  gui::Heading("Second box");
  ImGui::PushID("second");
  gui::Inspector(collider2);
  ImGui::PopID();
  gui::Label(
      core::Substitute(contact.Touches() ? "{0:F2} m in each other" : "{0:F2} m apart", std::abs(contact.overlap)));
}

}  // namespace football
