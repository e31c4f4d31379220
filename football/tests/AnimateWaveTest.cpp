/*
 * Shoots at a goal net and follows the ripple from the hit until the net is at rest. The net is a
 * mesh made here, its wave is handed to a match through the stadium data, and the match's updates
 * drive it. The test reads the displacement back from the graphics device and listens for the ball
 * event that the hit raises.
 */
#include "football/ball/AnimateWave.h"

#include <gtest/gtest.h>

#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

// Two triangles for each of 40 by 16 squares, with cords every 12 cm.
std::shared_ptr<platform::Mesh> MakeNet() {
  constexpr int Columns = 40, Rows = 16;
  std::vector<Vector3> places, normals;
  std::vector<Vector2> ripple, cords;
  std::vector<int32_t> triangles;
  // Both loops include their upper bound, since 40 by 16 squares need 41 by 17 vertices.
  for (int row = 0; row <= Rows; ++row) {
    for (int column = 0; column <= Columns; ++column) {
      const Vector2 share = {float(column) / Columns, float(row) / Rows};
      places.push_back({7.3f * (share.x - 0.5f), 2.44f * share.y, 0});
      normals.push_back({0, 0, 1});
      ripple.push_back(share);
      // 61 cords over 7.3 and 20 over 2.44 both come to about 0.12 between neighbours.
      cords.push_back({share.x * 61, share.y * 20});
      // The last row and column only close the squares before them; starting one there would point
      // past the vertices.
      if (row == Rows || column == Columns) continue;
      const int32_t at = row * (Columns + 1) + column;
      // One row further up is 41 vertices on, so the first square gives 0, 41, 42 and 0, 42, 1,
      // both wound the same way.
      for (const int32_t corner : {0, Columns + 1, Columns + 2, 0, Columns + 2, 1}) triangles.push_back(at + corner);
    }
  }
  auto mesh = std::make_shared<platform::Mesh>();
  mesh->SetVertices(places);
  mesh->SetNormals(normals);
  mesh->SetUvs(0, ripple);
  mesh->SetUvs(1, cords);
  mesh->SetTriangles(triangles);
  return mesh;
}

TEST(AnimateWave, RipplesWhereTheBallHitsTheNetAndComesToRest) {
  platform::HeadlessHost host({.width = 700, .height = 300});
  platform::Graphics::Current().UseRealDevice();
  platform::SceneNode& net = platform::Scenes().Create("Net");
  net.AddComponent<platform::MeshRenderer>(MakeNet(), nullptr);
  auto& wave = net.AddComponent<AnimateWave>();
  wave.UseShippedMaterials();

  StadiumSetupData stadium = StadiumSetupData::WithoutScene();
  // The match learns of the net through this list, so it has to be filled before Initialize.
  stadium.netAnimationComponents.push_back(wave.Animation());
  FootballMatch match({});
  DIdidizudDefaultDeploymentProvider kickOff;
  std::vector<BallEvent> events;
  match.Initialize(stadium, kickOff).eventHub->OnBallEvent +=
      [&events](const BallEvent& event) { events.push_back(event); };
  match.Tick();
  EXPECT_FALSE(wave.IsRippling());

  wave.Shoot({53, 1, 2}, {0.75f, 0.5f, 3, 0});
  match.Update(0.3f);
  EXPECT_TRUE(wave.IsRippling());
  ASSERT_EQ(events.size(), 1u);
  EXPECT_EQ(events[0].eventType, BallEventType::BallTouchedTheNet);
  // Reads the texture anew at each call, so the same texel can be compared during the ripple and
  // after it.
  const auto pushed = [&](int32_t x, int32_t y) {
    return platform::Graphics::Current().Read(*wave.Displacement()).At(x, y).r;
  };
  // The first texel lies where the ball struck, the second at the same height near the other side,
  // which the wave has barely reached.
  EXPECT_GT(pushed(24, 16), 0.1f);
  EXPECT_LT(pushed(2, 16), 0.02f);

  // Setting SHOW_NET to a path saves a picture for the eye; no check depends on it. The camera
  // looks from (5, 2, 5) along (-4, -1, -5), so at (1, 1, 0) on the net.
  if (const char* path = std::getenv("SHOW_NET")) {
    auto& camera = platform::Scenes().Create("Camera").AddComponent<platform::Camera>();
    camera.Node().SetPosition({5, 2, 5});
    camera.Node().SetRotation(Quaternion::LookRotation(Vector3{-4, -1, -5}));
    camera.clearFlags = platform::ClearFlags::SolidColor;
    platform::TakePicture().SavePng(path);
  }

  match.Update(9);
  EXPECT_FALSE(wave.IsRippling());
  EXPECT_LT(pushed(24, 16), 0.02f);
  wave.Shoot({}, {0.5f, 0.5f, 1, 0});
  match.Update(9.1f);
  EXPECT_EQ(events.size(), 1u);  // until somebody resets it

  // The match still holds the wave's animation, so a tick has to cope with a net that is gone.
  net.DestroyNow();
  match.Tick();
}

}  // namespace
}  // namespace football
