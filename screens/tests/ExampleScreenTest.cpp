#include "screens/example/ExampleScreen.h"

#include <gtest/gtest.h>

#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

TEST(ExampleScreen, CountsGoals) {
  testing::ScreenWorld world;
  auto* screen = world.app->OpenScene<ExampleScreen>();
  auto* kick = screen->GetById("kick");
  kick->Dispatch(ui::MouseEvents::Click);
  kick->Dispatch(ui::MouseEvents::Click);
  EXPECT_EQ(screen->GetById<ui::Label>("score")->Text(), "Goals: 2");
}

}  // namespace
}  // namespace screens
