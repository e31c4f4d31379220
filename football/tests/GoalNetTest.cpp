#include "football/views/GoalNet.h"

#include <gtest/gtest.h>

#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

TEST(GoalNet, BulgesOutwardsWhereAShotHitsIt) {
  struct Shot {
    bool left;
    Vector3 from, velocity;
    int32_t x, y;  // in the ripple's texture, from its top left
  };
  const Shot shots[] = {
      {false, {50, 1, 0}, {25, 1, 0}, 15, 25},  // the middle of the back
      {true, {-50, 1, 0}, {-25, 1, 0}, 15, 25},
      {false, {53, 1, 2}, {8, 1, 15}, 5, 25},     // the side at the goalkeeper's left
      {true, {-53, 1, 2}, {-8, 1, 15}, 26, 25},   // and at his right
      {false, {51, 1.2f, 0}, {14, 12, 0}, 15, 5}  // the top
  };
  for (const Shot& shot : shots) {
    platform::HeadlessHost host;
    platform::Graphics::Current().UseRealDevice();
    AnimateWave& wave = AddGoalNet({}, shot.left);
    StadiumSetupData stadium = StadiumSetupData::WithoutScene();
    stadium.goalColliders.clear();
    for (auto* view : platform::Scenes().All<PhysicalColliderView>()) {
      view->Initialize();
      stadium.goalColliders.push_back(view->Collider());
    }
    stadium.netAnimationComponents = {wave.Animation()};
    FootballMatch match({});
    DIdidizudDefaultDeploymentProvider kickOff;
    FootballMatchContext& context = match.Initialize(stadium, kickOff);
    int32_t touches = 0;
    context.eventHub->OnBallEvent +=
        [&](const BallEvent& event) { touches += event.eventType == BallEventType::BallTouchedTheNet; };

    context.ballController->SetPosition(shot.from);
    context.ballController->Kick(KickDescriptor(shot.velocity));
    match.Update(0.5f);
    EXPECT_EQ(touches, 1);
    EXPECT_LT(std::abs(context.ballController->GetPosition().x), 54.6f) << "it stays in the goal";
    const platform::Picture ripple = platform::Graphics::Current().Read(*wave.Displacement());
    EXPECT_GT(ripple.At(shot.x, shot.y).r, 0.05f) << shot.from.x << " " << shot.velocity.z;
    match.Update(3);
    EXPECT_GT(std::abs(context.ballController->GetPosition().x), 52.6f) << "and drops into the net";
  }
}

}  // namespace
}  // namespace football
