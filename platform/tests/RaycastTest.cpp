#include "platform/physics/Raycast.h"

#include <gmock/gmock.h>

#include "platform/hosts/HeadlessHost.h"

namespace platform {
namespace {

using base::Vector3;

struct RaycastTest : testing::Test {
  HeadlessHost host;

  template <class Shape, class... Args>
  Shape& Place(std::string name, Vector3 position, Args... args) {
    SceneNode& node = Scenes().Create(std::move(name));
    node.SetPosition(position);
    return node.AddComponent<Shape>(args...);
  }
};

TEST_F(RaycastTest, HitsEachShapeWhereItsSurfaceIs) {
  SceneNode& box = Place<BoxCollider>("Box", {0, 0, 10}, Vector3{2, 2, 2}).Node();
  box.SetLocalScale({1, 3, 1});
  box.SetRotation(base::Quaternion::Euler(0, 45, 0));
  Place<SphereCollider>("Sphere", {20, 0, 10}, 2.0f, Vector3{0, 1, 0});
  Place<CapsuleCollider>("Capsule", {40, 0, 10}, 1.0f, 4.0f);

  const Vector3 forward = {0, 0, 1};
  struct Case {
    Vector3 from, direction;
    std::string_view name;  // empty: nothing
    Vector3 point, normal;
  } cases[] = {
      {{0.5f, 2.9f, 0}, forward, "Box", {0.5f, 2.9f, 10.5f - std::sqrt(2.0f)}, Vector3{1, 0, -1}.Normalized()},
      {{0.5f, 3.1f, 0}, forward, "", {}, {}},
      {{0, 9, 10}, {0, -5, 0}, "Box", {0, 3, 10}, base::Up},
      {{0, 0, 10}, forward, "", {}, {}},  // from inside
      {{0, 0, 20}, forward, "", {}, {}},  // behind
      {{20, 1, 0}, forward, "Sphere", {20, 1, 8}, -forward},
      {{20, 3.1f, 0}, forward, "", {}, {}},
      {{40, 0.5f, 0}, forward, "Capsule", {40, 0.5f, 9}, -forward},
      {{40, 9, 10}, {0, -1, 0}, "Capsule", {40, 2, 10}, base::Up},
      {{40, 1.6f, 0}, forward, "Capsule", {40, 1.6f, 9.2f}, {0, 0.6f, -0.8f}},
      {{40.9f, 1.9f, 0}, forward, "", {}, {}},  // past its shoulder
  };
  for (const auto& [from, direction, name, point, normal] : cases) {
    const auto hit = Raycast({from, direction});
    ASSERT_EQ(hit.has_value(), !name.empty()) << from.x << " " << from.y;
    if (!hit) continue;
    EXPECT_EQ(hit->collider->Node().Name(), name);
    EXPECT_LT(Distance(hit->point, point), 1e-4f) << name << " " << hit->point.z;
    EXPECT_LT(Distance(hit->normal, normal), 1e-4f) << name;
    EXPECT_NEAR(hit->distance, Distance(from, point), 1e-4f);
  }
}

TEST_F(RaycastTest, SortsHitsAndKeepsToLayersAndDistance) {
  Place<SphereCollider>("Far", {0, 0, 30}).Node().SetLayer(23);
  Place<SphereCollider>("Near", {0, 0, 10}).Node().SetLayer(5);
  Place<SphereCollider>("Middle", {0, 0, 20}).Node().SetLayer(23);
  Place<SphereCollider>("Hidden", {0, 0, 5}).Node().SetActive(false);
  const auto names = [](float distance, uint32_t layers) {
    std::vector<std::string> names;
    for (const RayHit& hit : RaycastAll({{}, base::Forward}, distance, layers))
      names.push_back(hit.collider->Node().Name());
    return names;
  };
  EXPECT_THAT(names(1000, AllLayers), testing::ElementsAre("Near", "Middle", "Far"));
  EXPECT_THAT(names(1000, LayerMask(23)), testing::ElementsAre("Middle", "Far"));
  EXPECT_THAT(names(25, LayerMask(23)), testing::ElementsAre("Middle"));
}

}  // namespace
}  // namespace platform
