#include "tools/sandboxes/MultiCameras.h"

#include <gtest/gtest.h>

#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

using platform::Camera;
using platform::Scenes;

TEST(MultiCameras, TheOneUnderThePointerFillsTheScreen) {
  platform::HeadlessHost host({.width = 1000, .height = 500});
  Scenes().Create("Ann").SetPosition({7, 0, 3});
  MultiCameras& cameras = MultiCameras::Create({.playerName = "Ann", .roomForPanels = {0.2f, 0.1f}});
  cameras.SetMultiCameraEnabled(true);
  const struct {
    base::Vector2 pointer;
    std::string camera;
  } places[] = {{{399, 225}, "MultiCamera1"},
                {{400, 225}, "MultiCamera2"},
                {{399, 226}, "MultiCamera3"},
                {{400, 226}, "MultiCamera4"}};
  for (const auto& [pointer, camera] : places) {
    platform::Input().Post(platform::InputState::MouseMove{pointer});
    host.RunFrame();
    EXPECT_EQ(cameras.GetActiveCamera().main->Node().Name(), camera);
  }

  cameras.CameraModeSwitch();
  host.RunFrame();
  platform::Input().Post(platform::InputState::MouseMove{{10, 10}});
  host.RunFrame();
  const Camera& shown = cameras.FullScreenCamera();
  EXPECT_TRUE(shown.IsEnabled());
  EXPECT_FALSE(Scenes().Find("MultiCamera4")->GetComponent<Camera>()->IsEnabled());
  EXPECT_EQ(shown.Node().Position(), Scenes().Find("MultiCamera4")->Position());
  EXPECT_NEAR(shown.Node().Position().x, 7, 0.5f);  // it looks down at her
  cameras.SetMultiCameraEnabled(false);
}

}  // namespace
}  // namespace football
