#include <gtest/gtest.h>

#include "screens/kit/NotchControls.h"
#include "screens/kit/ToastBo.h"
#include "screens/tests/ScreenWorld.h"
#include "ui/overlays/Toaster.h"

namespace screens {
namespace {

TEST(BottomNotchControl, IsAsHighAsWhatTheDisplayLacks) {
  testing::ScreenWorld world;
  for (const auto& [inset, isForcedOff] : {std::pair(0, false), {34, false}, {34, true}}) {
    platform::Screen().SetDisplay({.width = 1080, .height = 1920, .insets = {.bottom = inset}});
    const auto notch = ui::Create<BottomNotchControl>();
    notch->ForceDisabled = isForcedOff;
    world.app->SceneHolder().AddChild(notch);
    EXPECT_EQ(notch->Height(), ui::UiDimension(float(inset)));
    EXPECT_EQ(notch->VisibleAndIncludeInLayout(), inset > 0 && !isForcedOff);
  }
}

TEST(ToastBo, ClosesAtATap) {
  testing::ScreenWorld world;
  ui::BaseToast::Init([] { return ui::Create<ToastBo>(); });
  world.app->Toaster().Show("Saved");
  world.Frame();
  ui::Control* toast = world.app->Toasts().TopControl();
  ASSERT_NE(toast, nullptr);
  toast->Dispatch(ui::MouseEvents::Click);
  EXPECT_TRUE(world.app->Toasts().NothingIsOpened());
  ui::BaseToast::Init({});
}

}  // namespace
}  // namespace screens
