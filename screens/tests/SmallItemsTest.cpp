#include "screens/kit/SmallItems.h"

#include <gtest/gtest.h>

#include "screens/tests/ScreenWorld.h"
#include "ui/lists/ListControl.h"

namespace screens {
namespace {

TEST(SmallItems, GapsKeepTheirRoomAndTheSelectedDotStandsOut) {
  testing::ScreenWorld world;
  const auto list = world.app->SceneHolder().AddChild<ui::ListControl>();
  const auto rows = ui::ListItemInstantiator::Get<DotListItem>();
  rows->Map<ListItemGap::DummyData, ListItemGap>();
  list->SetItemInstantiator(rows);
  list->SetDataProvider(
      ui::MakeDataList(std::vector<base::Value>{true, ListItemGap::DummyData{ui::UiDimension(250.0f)}, true}));
  list->SetSelectedIndex(2);
  world.Frame();
  const auto& shown = list->Children();
  ASSERT_EQ(shown.size(), 3);
  EXPECT_EQ(shown[1]->Size().height, 250);
  EXPECT_LT(shown[0]->UniformScale(), shown[2]->UniformScale());
}

}  // namespace
}  // namespace screens
