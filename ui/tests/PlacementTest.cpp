#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "ui/overlays/FollowControlAddon.h"
#include "ui/overlays/PopupUtil.h"
#include "ui/overlays/Tooltip.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

struct PlacementTest : ::testing::Test {
  UiWorld world;

  std::shared_ptr<Group> Add(UiBounds bounds) {
    const auto control = world.app->AddChild<Group>();
    control->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    control->SetBounds(bounds);
    return control;
  }
  void MoveMouse(float x, float y) {
    platform::Input().Post(platform::InputState::MouseMove{{x, y}});
    world.Frame();
  }
};

TEST_F(PlacementTest, PutsPopupsBesideTheirTargetsWhereThereIsRoom) {
  constexpr UiSize Screen = {1000, 1000};
  struct Case {
    Direction side;
    UiBounds target;
    UiSize popup;
    UiVector2 place;
  };
  const Case cases[] = {
      {Direction::ToRight, UiBounds::At(100, 100, 50, 20), {200, 300}, {150, 100}},
      {Direction::ToRight, UiBounds::At(900, 100, 50, 20), {200, 300}, {700, 100}},  // opposite side
      {Direction::ToRight, UiBounds::At(100, 900, 50, 20), {200, 300}, {150, 620}},  // bottom edges level
      {Direction::ToRight, UiBounds::At(100, 500, 50, 20), {200, 900}, {150, 3}},    // neither edge
      {Direction::ToLeft, UiBounds::At(300, 100, 400, 20), {600, 300}, {1, 100}},    // no room on either side
      {Direction::ToDown, UiBounds::At(100, 100, 50, 20), {200, 300}, {100, 120}},
      {Direction::ToDown, UiBounds::At(900, 900, 50, 20), {200, 300}, {750, 600}},  // above, right edges level
      {Direction::ToUp, UiBounds::At(100, 500, 50, 20), {200, 300}, {100, 200}},
  };
  for (const Case& each : cases) {
    const auto target = Add(each.target);
    const auto place = PopupUtil::CalculateBestPosition(Screen, each.popup, target.get(), each.side);
    EXPECT_EQ(place, ToUiVector3(each.place)) << ToText(each.target);
  }
  EXPECT_EQ(PopupUtil::CalculateBestPosition(Screen, {200, 100}, nullptr, Direction::ToUp), (UiVector3{400, 450, 0}));
  EXPECT_EQ(PopupUtil::CalculateBestPosition(Screen, {200, 100}, Create<Group>().get(), Direction::ToUp), std::nullopt);
  EXPECT_THROW(PopupUtil::CalculateBestPosition(Screen, {200, 100}, Add({}).get(), Direction::Any),
               base::ArgumentOutOfRangeException);
}

TEST_F(PlacementTest, FollowsAControl) {
  const auto reference = Add(UiBounds::At(100, 50, 200, 40)), marker = Add(UiBounds::At(0, 0, 80, 30));
  const auto follow = marker->AddComponent<FollowControlAddon>();
  follow->SetReferenceControl(*reference, Alignment::BottomCenter, 10);
  EXPECT_EQ(marker->Position(), (UiVector2{170, 90}));
  reference->SetSize({400, 40});
  EXPECT_EQ(marker->Position(), (UiVector2{280, 90}));  // the offset has grown, too
  reference->MoveTo(0, 0);
  EXPECT_EQ(marker->Position(), (UiVector2{180, 40}));
  follow->SetReferenceControl(*reference, Alignment::MiddleCenter);
  marker->SetSize({100, 20});
  EXPECT_EQ(marker->Position(), (UiVector2{150, 10}));

  const auto layer = Add(UiBounds::At(0, 0, 2000, 2000));
  layer->SetUniformScale(0.5f);
  layer->AddChild(marker);
  reference->MoveTo(100, 50);
  EXPECT_EQ(marker->BoundsOnScreen(), UiBounds::At(275, 65, 50, 10));  // its middle on that of the reference
  reference->Destroy();
  marker->SetSize({10, 10});
  marker->RemoveComponent(follow.get());
  EXPECT_EQ(marker->OverrideParentLayout(), ParentLayoutOverrideType::NoLayout);
}

TEST_F(PlacementTest, ShowsTooltipsInsideTheScreenWhileThePointerStays) {
  const auto control = Add(UiBounds::At(800, 900, 200, 100));
  const auto addon = control->AddComponent<TooltipAddon>();
  ControlHolder& hints = world.app->Hints();
  const auto rest = [this] {
    MoveMouse(10, 10);
    MoveMouse(990, 980);
    world.Frame(0.6f);
    world.Frame();
  };
  addon->SetText("  ");
  rest();
  EXPECT_TRUE(hints.NothingIsOpened());

  addon->SetText("How many matches are left");
  rest();
  ASSERT_FALSE(hints.NothingIsOpened());
  const UiBounds shown = hints.TopControl()->Bounds();
  EXPECT_FLOAT_EQ(shown.Right(), 1000);
  EXPECT_FLOAT_EQ(shown.Bottom(), 1000);
  MoveMouse(985, 985);
  EXPECT_FALSE(hints.NothingIsOpened());
  MoveMouse(10, 10);
  EXPECT_TRUE(hints.NothingIsOpened());

  rest();
  hints.CloseAll();
  rest();
  EXPECT_FALSE(hints.NothingIsOpened());
  control->Destroy();
  EXPECT_TRUE(hints.NothingIsOpened());
}

}  // namespace
}  // namespace ui
