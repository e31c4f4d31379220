/*
 * Checks that a match stops allocating memory once it has warmed up. Each test runs a match for a
 * while, notes the allocation count, runs it on and expects the same count. One match is kept busy
 * by a game system that gives orders by itself, the other is a ThinkingMatch.
 */
#include <gtest/gtest.h>

#include "core/bench/Allocations.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/tests/ShippedLibrary.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

// Kicks and tells players what to do in every tick, as much as teams that think.
struct BusyMatch : IGameSystem {
  void OnAfterAIUpdate() override {
    FootballMatchContext& context = match.MatchContext();
    context.ballController->PrepareForNextTick();
    for (const int32_t id : {3, 14}) {
      auto& player = static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{id}]);
      auto command = context.memory.New<DravelFootballerAnimationCommand>();
      // The growing count gives each order another orientation, so no command repeats the one
      // before it.
      command->AddEntry(context.CurrentTime().time, {.speed = SpeedCategory::Run, .orientation = float(++orders)});
      command->kickDescriptor = context.memory.New<KickDescriptor>(Vector3{5, 1, 0});
      player.AnimationController().SetCommand(command);
      context.eventHub->ReportDribbleEvent(player, context.CurrentTime());
    }
    // Two orders are given per call, so the count reaches a multiple of 100 in every 50th call.
    if (orders % 100 == 0) context.ballController->Kick(KickDescriptor({8, 5, 0}));
  }

  int orders = 0;
  // The pointer shares ownership with an empty one, so it refers to this object without ever
  // deleting it. That works because match is a member and goes when the object does.
  FootballMatch match{{.animationLibrary = ShippedLibrary(),
                       .gameSystems = {std::shared_ptr<IGameSystem>(std::shared_ptr<void>(), this)}}};
};

TEST(FootballMatch, AllocatesNothingOnceItHasRunForSomeSeconds) {
  BusyMatch busy;
  DIdidizudDefaultDeploymentProvider kickOff;
  busy.match.Initialize(StadiumSetupData::WithoutScene(), kickOff);
  // These seconds let buffers grow to their working size; counting from the start would include
  // that growth.
  busy.match.Update(5);
  const int64_t before = Allocations();
  busy.match.Update(60);
  EXPECT_EQ(Allocations(), before);
}

TEST(ThinkingMatch, AllocatesNothingOnceItHasRunForSomeSeconds) {
  ThinkingMatch thinking;
  thinking.match.Update(10);
  const int64_t before = Allocations();
  thinking.match.Update(20);
  EXPECT_EQ(Allocations(), before);
}

}  // namespace
}  // namespace football
