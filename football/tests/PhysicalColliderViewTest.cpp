#include "football/ball/PhysicalColliderView.h"

#include <gtest/gtest.h>

#include "base/Exception.h"
#include "core/tests/LogRecorder.h"
#include "football/ball/PhysicalBall.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

struct NetListener : PhysicalCollisionListener {
  void OnCollision(Vector3 hitPoint, Vector3 /*velocity*/) override { hits.push_back(hitPoint); }
  std::vector<Vector3> hits;
};

// Rolls the ball along x towards a thing at 5 m, and tells whether it came past.
bool ComesPast(PhysicalBall& ball) {
  ball.ResetState();
  ball.Kick(KickDescriptor({15, 0, 0}));
  for (int tick = 0; tick < 60; ++tick) ball.Step();
  return ball.Position().x > 5;
}

TEST(PhysicalColliderView, IsWhereItsNodeIsAndEndsWithIt) {
  core::LogRecorder log;
  platform::HeadlessHost host;
  platform::SceneNode& board = platform::Scenes().Create("Board");
  board.SetPosition({5, 0, 0});
  board.SetLocalScale({0.2f, 1, 4});
  auto& listener = platform::Scenes().Create("Sound", &board).AddComponent<NetListener>();
  auto& view = board.AddComponent<PhysicalBoxColliderView>();
  view.Initialize();

  PhysicalBall ball;
  ball.RegisterCollider(view.Collider());
  PhysicalColliderView::Report report;
  PhysicalColliderView::TrackCollision = [&report](const PhysicalColliderView::Report& sent) { report = sent; };
  EXPECT_FALSE(ComesPast(ball));
  ASSERT_EQ(listener.hits.size(), 1u);
  EXPECT_NEAR(listener.hits[0].x, 4.9f, 0.001f);
  EXPECT_EQ(report.colliderName, "Board");
  EXPECT_EQ(report.sceneNodePosition, "(5.00, 0.00, 0.00)");

  // What watches the game can't stop it.
  PhysicalColliderView::TrackCollision = [](const PhysicalColliderView::Report&) { throw base::Exception("offline"); };
  EXPECT_FALSE(ComesPast(ball));
  EXPECT_EQ(listener.hits.size(), 2u);
  EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("Failed to track event with id 8015")));
  PhysicalColliderView::TrackCollision = nullptr;

  board.SetPosition({5, 0, 9});
  host.RunFrame();
  EXPECT_TRUE(ComesPast(ball));
  board.SetPosition({5, 0, 0});
  host.RunFrame();
  EXPECT_FALSE(ComesPast(ball));
  board.DestroyNow();
  EXPECT_TRUE(ComesPast(ball));
}

TEST(PhysicalCapsuleColliderView, StandsAlongItsNode) {
  platform::HeadlessHost host;
  platform::SceneNode& post = platform::Scenes().Create("Post");
  post.SetPosition({5, 0, 0});
  auto& view = post.AddComponent<PhysicalCapsuleColliderView>();
  view.Initialize();
  PhysicalBall ball;
  ball.RegisterCollider(view.Collider());
  EXPECT_FALSE(ComesPast(ball));

  // Lying down beside the ball's way, along it.
  post.SetRotation(Quaternion::Euler(0, 0, 90));
  post.SetPosition({5, 0, 1});
  host.RunFrame();
  EXPECT_TRUE(ComesPast(ball));
  post.SetPosition({5, 0.11f, 0});
  host.RunFrame();
  EXPECT_FALSE(ComesPast(ball));
}

}  // namespace
}  // namespace football
