/*
 * Renders one posed player with an orthographic camera and checks the colours at a few points of
 * the picture. The first frame of a standing clip gives the pose, the camera then takes a picture,
 * and the lambda turns metres into pixels before Nearest names the colour found there.
 */
#include <gtest/gtest.h>

#include "football/tests/ShippedLibrary.h"
#include "football/views/PlayerModel.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/storage/TemporaryFolder.h"

namespace football {
namespace {

// The order matters, because each test relies on those before it. Hair of 0.1, 0.1, 0.1 passes
// none of the ratio tests and is too dark for 'w', so it ends as 'd'.
char Nearest(base::Color color) {
  if (color.g > 0.6f && color.r < 0.3f) return '.';                      // the background
  if (color.r > 2 * color.b && color.r > 2 * color.g) return 'r';        // shirt and socks
  if (color.b > 2 * color.r) return 'b';                                 // shorts
  return color.r > 1.15f * color.b ? 's' : color.r > 0.55f ? 'w' : 'd';  // skin, number, boots and hair
}

TEST(PlayerModel, WearsHisKitFromHeadToFoot) {
  const platform::HeadlessHost host({.width = 90, .height = 200});
  const platform::TemporaryFolder folder;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), folder.path));
  PlayerModel player({.shorts = {0.1f, 0.1f, 0.9f, 1}, .hair = {0.1f, 0.1f, 0.1f, 1}});
  auto& camera = platform::Scenes().Create("Camera").AddComponent<platform::Camera>();
  camera.isOrthographic = true;
  camera.orthographicSize = 1;
  camera.clearFlags = platform::ClearFlags::SolidColor;
  camera.backgroundColor = {0, 1, 0, 1};
  camera.Node().SetPosition({0, 1, -5});  // behind him

  const AnimationData& standing = ShippedLibrary()->FindFootballerNode("fwd_s00_a000")->Animation().data;
  player.Pose(standing.BoneLocalRotations(0), standing.bonePositions[0].pelvis);
  const platform::Picture picture = platform::TakePicture();
  // An orthographic size of 1 shows 2 m in 200 rows, so a metre is 100 pixels. Column 45 is the
  // middle and row 0 lies 2 m up: (0.12, 1.3) is read near column 57, row 70.
  const auto at = [&](float x, float height) {
    return Nearest(picture.At(int32_t(45 + 100 * x), int32_t(200 - 100 * height)));
  };
  EXPECT_EQ(at(0, 1.9f), '.');
  EXPECT_EQ(at(0, 1.7f), 'd');
  EXPECT_EQ(at(0.12f, 1.3f), 'r');
  EXPECT_EQ(at(0.1f, 0.75f), 'b');
  EXPECT_EQ(at(-0.1f, 0.75f), 'b');
  EXPECT_EQ(at(0.11f, 0.3f), 'r');
  EXPECT_EQ(at(0, 0.2f), '.');
}

}  // namespace
}  // namespace football
