#include "ui/overlays/Toaster.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/overlays/Toast.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

struct ToasterTest : ::testing::Test {
  UiWorld world;
  ControlHolder& layer = world.app->Toasts();

  ToasterTest() {
    BaseToast::Init([] { return Create<Toast>(); });
  }
  ~ToasterTest() override { BaseToast::Init({}); }

  std::string Shown() const {
    const auto* toast = layer.TopControl<Toast>();
    return toast ? toast->Text() : "";
  }
};

TEST_F(ToasterTest, ShowsEachTextOnceAndForItsTime) {
  core::InjectionMapper::RegisterInstance<core::IToaster>(std::make_shared<ToastManager>());
  const std::string longText(50, 'x');  // 4 seconds
  for (const std::string& text : {std::string("one"), longText, longText, std::string("one"), std::string()})
    core::ToastManager::Show(text);
  std::vector<std::string> shown;
  for (int halfSecond = 0; halfSecond < 20; ++halfSecond) {
    world.Frame(0.5f);
    core::ToastManager::Show(Shown());  // it shows already
    shown.push_back(Shown());
  }
  EXPECT_EQ(std::ranges::count(shown, "one"), 6);
  EXPECT_EQ(std::ranges::count(shown, longText), 8);
  EXPECT_EQ(shown.back(), "");
  EXPECT_FALSE(layer.CanReceiveRaycast());
}

TEST_F(ToasterTest, ShowsTheNextOneAtAClick) {
  world.app->Toaster().Show("one");
  world.app->Toaster().Show("two");
  world.Frame();
  EXPECT_TRUE(layer.CanReceiveRaycast());
  layer.TopControl()->Dispatch(MouseEvents::Click);
  EXPECT_EQ(Shown(), "two");
  EXPECT_EQ(layer.ChildCount(), 1);
}

TEST_F(ToasterTest, GoesOnAfterAToastThatCantBeMade) {
  bool isBroken = true;
  BaseToast::Init([&isBroken]() -> std::shared_ptr<BaseToast> {
    if (std::exchange(isBroken, false)) throw base::Exception("No toast");
    return Create<Toast>();
  });
  world.app->Toaster().Show("one");
  world.app->Toaster().Show("two");
  world.Frame();
  world.Frame();
  EXPECT_EQ(Shown(), "two");
  world.game.log.Take();
}

}  // namespace
}  // namespace ui
