/*
 * Checks the order in which the animation engine calls what is registered with it. Recorders
 * append their name and phase to one shared string, so a single comparison shows the order across
 * objects and phases. The test also follows the event listener as it is handed on and taken away.
 */
#include "football/animation/AnimationEngine.h"

#include <gtest/gtest.h>

namespace football {
namespace {

struct Recorder : AnimationEngine::Animated {
  Recorder(std::string name, std::string& log) : name(std::move(name)), log(log) {}

  void InternalBeforeUpdate(const AnimationTime&) override { log += name + "1 "; }
  void InternalUpdate(const AnimationTime&) override { log += name + "2 "; }
  void InternalLateUpdate(const AnimationTime&) override { log += name + "3 "; }
  void SetFootballEventListener(IFootballEventListener* value) override { listener = value; }

  std::string name;
  std::string& log;
  IFootballEventListener* listener = nullptr;
};

TEST(AnimationEngine, FinishesEachPhaseForAllBeforeTheNext) {
  std::string log;
  Recorder ball("ball", log), player("player", log), first("first", log), gone("gone", log);
  // The address serves as a recognizable value and must never be used as a listener.
  auto* listener = reinterpret_cast<IFootballEventListener*>(&log);  // only handed on

  AnimationEngine engine;
  engine.Register(player);
  // Registering twice must not lead to two updates per tick.
  engine.Register(player);
  engine.Register(gone);
  // Set between the registrations, the listener has to reach both those already there and the ball
  // that comes later.
  engine.SetFootballEventListener(listener);
  engine.RegisterBall(ball);
  engine.Register(first, true);
  engine.Unregister(gone);
  engine.Tick({});

  // The ball leads the first two phases and gets no third one; first goes ahead of player although
  // it was registered later.
  EXPECT_EQ(log, "ball1 first1 player1 ball2 first2 player2 first3 player3 ");
  EXPECT_EQ(player.listener, listener);
  EXPECT_EQ(ball.listener, listener);
  EXPECT_EQ(gone.listener, nullptr);
}

}  // namespace
}  // namespace football
