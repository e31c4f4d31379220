#pragma once

#include <gtest/gtest.h>

#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/tests/ThinkingMatch.h"

namespace football {

// Wants what a test tells him, once.
struct ToldController final : PlayerController {
  void RequestCommand(PlayerCommandQueue& queue) override {
    for (PlayerCommand& command : std::exchange(commands, {})) queue.Add(std::move(command));
  }
  std::vector<PlayerCommand> commands;
};

// Two team-mates with the ball between them, and nobody near.
struct BallActions : testing::Test {
  BallActions() {
    for (int32_t id = 0; id < PlayersInMatch; ++id)
      thinking.AIPlayer(id).SetExternalController(&controllers[size_t(id)]);
    Place(7, {-10, 0, 0});
    Place(8, {8, 0, 4});
    context.ballController->ResetState(thinking.Body(7).Position() + Vector3{0.6f, 0.11f, 0});
    context.ballAuthority->TakeTheBall(thinking.Body(7).AnimationController());
    Dribble(7, SpeedCategory::Jog);
    Run(1);
    while (thinking.Body(7).IsKickInProgress()) Run(TickDuration);
  }

  void Place(int32_t id, Vector3 position) {
    context.footballPlayers[PlayerId{id}]->BaseAnimationController().SetInitialPosition(position, id < 11 ? 90 : -90,
                                                                                        false);
  }
  void Tell(int32_t id, PlayerCommand command) { controllers[size_t(id)].commands = {std::move(command)}; }
  Humanoid& Mind(int32_t id) { return static_cast<Humanoid&>(thinking.AIPlayer(id).Humanoid()); }
  void Run(float seconds) { thinking.match.Update(context.CurrentTime().time + seconds); }

  // As soon as the ball is near enough for it.
  void Dribble(int32_t id, SpeedCategory speed) {
    DribbleSolverAPI& solver = *Mind(id).DribbleSolverAPI();
    auto option = solver.SolveDribble(context.CurrentTime(), {1, 0, 0}, speed);
    for (int32_t tick = 0; !option && tick < 60; ++tick) {
      thinking.match.Tick();
      option = solver.SolveDribble(context.CurrentTime(), {1, 0, 0}, speed);
    }
    ASSERT_TRUE(option);
    Tell(id, PlayerCommand::NewDribble(context, option));
  }

  PerPlayer<ToldController> controllers;
  ThinkingMatch thinking;
  FootballMatchContext& context = thinking.context;
};

}  // namespace football
