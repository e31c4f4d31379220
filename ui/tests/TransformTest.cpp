#include <gtest/gtest.h>

#include <random>

#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

class Box : public Control {
 public:
  static void Describe(base::Description<Box>& type) { type.Name("Box").Base<Control>(); }
};

void ExpectNear(UiVector3 a, UiVector3 b) {
  EXPECT_NEAR(a.x, b.x, 2e-3);
  EXPECT_NEAR(a.y, b.y, 2e-3);
  EXPECT_NEAR(a.z, b.z, 2e-3);
}

TEST(UiTransform, ScalesAndTurnsAboutThePivot) {
  UiTransform square;
  square.SetSize({100, 100});
  square.SetPivot({0.5f, 0.5f, 0});
  square.SetRotation(UiQuaternion::Euler(0, 0, 90));
  ExpectNear(square.GlobalPosition(), {100, 0, 0});
  ExpectNear(square.GlobalPivotPosition(), {50, 50, 0});
  square.SetScale({2, 2, 1});
  ExpectNear(square.GlobalPivotPosition(), {50, 50, 0});
  EXPECT_NEAR(square.GlobalAABB().x, -50, 1e-3);
  EXPECT_NEAR(square.GlobalAABB().width, 200, 1e-3);
  ExpectNear(square.ToLocalSpace(square.ToWorldSpace({30, 40, 0})), {30, 40, 0});
}

// Global values are shifted, flagged or kept, whatever is cheapest. They must be those of a tree that was made anew.
TEST(UiTransform, KeepsGlobalValuesRightThroughAnyChanges) {
  std::mt19937 random(7);
  const auto number = [&](float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); };
  std::vector<std::unique_ptr<UiTransform>> nodes;
  std::vector<int> parents;
  for (int i = 0; i < 12; ++i) {
    nodes.push_back(std::make_unique<UiTransform>());
    parents.push_back(i == 0 ? -1 : (i - 1) / 2);
    if (i > 0) nodes.back()->SetParent(nodes[size_t(parents.back())].get());
  }
  for (int step = 0; step < 400; ++step) {
    UiTransform& node = *nodes[random() % nodes.size()];
    switch (random() % 8) {
      case 0: node.SetRotation(UiQuaternion::Euler(0, 0, number(0, 360))); break;
      case 1: node.SetScale(UiVector3::All(number(0.5f, 1.5f))); break;
      case 2: node.SetPivot({number(0, 1), number(0, 1), 0}); break;
      case 3: node.SetSize({number(0, 50), number(0, 50)}); break;
      case 4: node.SetIsRenderGroup(random() % 2 == 0); break;
      case 5: node.GlobalAABB(); break;
      default: node.MoveTo(number(-50, 50), number(-50, 50)); break;
    }
    if (random() % 3 != 0) continue;  // let changes pile up

    std::vector<std::unique_ptr<UiTransform>> fresh;
    for (size_t i = 0; i < nodes.size(); ++i) {
      fresh.push_back(std::make_unique<UiTransform>());
      if (i > 0) fresh[i]->SetParent(fresh[size_t(parents[i])].get());
      fresh[i]->SetPosition(nodes[i]->Position());
      fresh[i]->SetRotation(nodes[i]->Rotation());
      fresh[i]->SetScale(nodes[i]->Scale());
      fresh[i]->SetPivot(nodes[i]->Pivot());
      fresh[i]->SetSize(nodes[i]->Size());
    }
    const size_t looked = random() % nodes.size();
    ExpectNear(nodes[looked]->GlobalPosition(), fresh[looked]->GlobalPosition());
    const UiBounds &box = nodes[looked]->GlobalAABB(), &expected = fresh[looked]->GlobalAABB();
    ExpectNear({box.x, box.y, box.width}, {expected.x, expected.y, expected.width});
    ASSERT_FALSE(HasFailure()) << "step " << step;
  }
}

class RenderGroupTest : public ::testing::Test {
 protected:
  RenderGroupTest() {
    group->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    group->SetIsRenderGroup(true);
    group->SetSize({100, 100});
    group->SetCustomPivotPoint({0.5f, 0.5f});
    world.Frame();
  }

  UiWorld world;
  std::shared_ptr<Box> group = world.app->AddChild<Box>();
  std::shared_ptr<Box> inside = group->AddChild<Box>();
};

TEST_F(RenderGroupTest, MovesWithoutDrawingItsDescendantsAnew) {
  const UiVector3 before = inside->GlobalPosition();
  group->MoveTo(10, 20);
  EXPECT_EQ(world.infrastructure->groupMove, (UiVector3{10, 20, 0}));
  EXPECT_EQ(inside->GlobalPosition(), before + UiVector3(10, 20, 0));
  EXPECT_FALSE(inside->Transform().IsChanged());
  world.Frame();
  EXPECT_EQ(world.infrastructure->refreshed, std::vector<Control*>{group.get()});
}

// The renderer turns by the change that leads from the old picture to the new one, and not back.
TEST_F(RenderGroupTest, TellsHowToTurnAndScaleThePicture) {
  group->SetRotation(20);
  group->SetRotation(50);
  EXPECT_NEAR(ToEuler(world.infrastructure->groupRotation).z, 30, 1e-3);
  ExpectNear(world.infrastructure->groupPivot, {50, 50, 0});

  inside->SetIsRenderGroup(true);
  group->SetUniformScale(2);  // which leaves the values of `inside` out of date
  inside->SetUniformScale(3);
  ExpectNear(world.infrastructure->groupScale, {3, 3, 3});

  world.Frame();
  group->SetUniformScale(0);  // from which no picture can be grown back
  world.Frame();
  EXPECT_EQ(world.infrastructure->refreshed.size(), 2u);
}

}  // namespace
}  // namespace ui
