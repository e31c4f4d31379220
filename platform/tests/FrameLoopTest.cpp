/*
 * Drives a HeadlessHost frame by frame and compares the log that callbacks, Recorder components
 * and routines write with the exact expected order. The host's frame length sets how far the
 * clocks move per frame, so most waits can be counted in frames instead of real seconds. Focus,
 * pausing, outside work and errors are then brought in to see which clocks and callbacks go on.
 */
#include <gtest/gtest.h>

#include "platform/Console.h"
#include "platform/frame/FocusWait.h"
#include "platform/frame/OutsideWork.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/tests/Recorder.h"

namespace platform {
namespace {

struct FrameLoopTest : testing::Test {
  // Declared before the host and so destroyed after it.
  std::string log;
  HeadlessHost host{{}, 0.02f};
};

TEST_F(FrameLoopTest, CallsEverythingInItsOrder) {
  Frames().FixedUpdate += [this] { log += "Fixed "; };
  Frames().EarlyUpdate += [this] { log += "Early "; };
  Frames().Update += [this] { log += "Update "; };
  Frames().LateUpdate += [this] { log += "Late "; };
  Frames().Draw += [this] { log += "Draw "; };
  Frames().FrameEnded += [this] { log += "Ended "; };
  Frames().Quitting += [this] { log += "Quitting "; };

  auto& recorder = Scenes().Create("Recorder").AddComponent<Recorder>(log);
  // The exchange empties the log, so the next check sees only what came later.
  EXPECT_EQ(std::exchange(log, ""), "created enabled ");

  // The log is a parameter because a coroutine keeps its parameters, but not the captures of its
  // lambda.
  const auto routine = [](std::string& log) -> base::Routine {
    log += "first ";
    co_await base::NextFrame();
    log += "routine ";
    co_await base::EndOfFrame();
    log += "end ";
  };
  recorder.StartRoutine(routine(log));
  host.RunFrame();
  // The routine runs up to its first wait inside StartRoutine, hence "first" before "start". It
  // goes on between Update and LateUpdate, and after FrameEnded.
  EXPECT_EQ(std::exchange(log, ""), "first start Fixed fixed Early Update update routine Late late Draw Ended end ");

  Frames().SetFocused(false);
  Frames().SetPaused(true);
  Frames().SetPaused(true);
  Frames().SetPaused(false);
  // The first exit code wins.
  Frames().Quit(3);
  Frames().Quit(0);
  EXPECT_EQ(host.Run(), 3);
  recorder.Node().DestroyNow();
  // The repeated SetPaused(true) leaves no entry. The second "paused" belongs to quitting, which
  // pauses before it tells anyone.
  EXPECT_EQ(log, "blur paused resumed paused Quitting quit disabled destroyed ");
}

TEST_F(FrameLoopTest, ScalesGameTimeAndLeavesRealTimeAlone) {
  auto& behaviour = Scenes().Create("Waiter").AddComponent<Recorder>(log);
  const auto wait = [](std::string& log, base::Wait until, std::string name) -> base::Routine {
    co_await until;
    log += name;
  };
  Time().SetScale(0.5f);
  behaviour.StartRoutine(wait(log, Seconds(0.2f), "game"));
  behaviour.StartRoutine(wait(log, RealSeconds(0.2f), "real"));
  log.clear();
  behaviour.SetEnabled(false);  // its routines go on

  // Nine frames of 0.02 s make 0.18 s, so the real wait ends with the tenth. At half speed a frame
  // is worth 0.01 s of game time, so the other wait ends with the twentieth.
  host.RunFor(0.18f);
  EXPECT_EQ(log, "disabled ");
  host.RunFrame();
  EXPECT_EQ(log, "disabled real");
  host.RunFor(0.18f);
  EXPECT_EQ(log, "disabled real");
  host.RunFrame();
  EXPECT_EQ(log, "disabled realgame");
  EXPECT_FLOAT_EQ(Time().Delta(), 0.01f);
  EXPECT_FLOAT_EQ(Time().UnscaledDelta(), 0.02f);

  // A long pause is cut short for the game.
  int steps = 0;
  Frames().FixedUpdate += [&steps] { ++steps; };
  Time().SetScale(1);
  host.SetFrameSeconds(100);
  host.RunFrame();
  EXPECT_FLOAT_EQ(Time().Delta(), 1 / 3.0f);
  EXPECT_FLOAT_EQ(Time().UnscaledDelta(), 100);
  // One third of a second holds about 17 fixed steps, where the uncut 100 s would hold thousands.
  EXPECT_NEAR(steps, 17, 1);
}

TEST_F(FrameLoopTest, LetsNoTimePassForAMatchWhoseUserIsElsewhere) {
  int frames = 0;
  Frames().Update += [&frames] { ++frames; };
  // Averages the advance of both clocks: if only one stood still, a second would give 0.5.
  const auto secondsOf = [this](float real) {
    const double before = Time().Now() + Time().UnscaledNow();
    host.RunFor(real);
    return float(Time().Now() + Time().UnscaledNow() - before) / 2;
  };
  std::optional<FocusWait> match{std::in_place}, next{std::in_place};
  EXPECT_NEAR(secondsOf(1), 1, 1e-4f);
  Frames().SetFocused(false);
  match.reset();  // the next one has begun
  // The second FocusWait still lives, so time stays stopped without the first.
  EXPECT_EQ(secondsOf(1), 0);
  // Two runs of one second at 0.02 s make 100 frames, half of them without any time passing.
  EXPECT_EQ(frames, 100) << "it is drawn all the same";
  Frames().SetFocused(true);
  EXPECT_NEAR(secondsOf(1), 1, 1e-4f);
  Frames().SetFocused(false);
  next.reset();
  EXPECT_NEAR(secondsOf(1), 1, 1e-4f) << "menus go on";

  Frames().SetPaused(true);
  // The clock jumps while paused, and the second measured afterwards must contain none of it.
  host.Clock().Advance(base::TimeSpan::FromSeconds(100));
  Frames().SetPaused(false);
  EXPECT_NEAR(secondsOf(1), 1, 1e-4f);
}

TEST_F(FrameLoopTest, RunsNoFasterThanTheWallClockWhileOthersWork) {
  const auto start = std::chrono::steady_clock::now();
  std::optional<OutsideWork> answer{std::in_place};
  // Three frames have two waits of 20 ms between them.
  host.RunFor(0.06f);
  const auto passed = std::chrono::steady_clock::now() - start;
  EXPECT_GE(passed, std::chrono::milliseconds(40));  // the first frame starts at once

  host.SetFrameSeconds(600);
  OutsideWork::BringNews();
  host.RunFrame();  // at once: ten minutes would be noticed

  answer.reset();
  // Ten frames of 600 s, which need no waiting once no OutsideWork lives.
  host.RunFor(6000);
}

TEST_F(FrameLoopTest, GoesOnAfterErrors) {
  std::vector<std::string> errors;
  // Has a name so that the same callback can be removed again. It refers to a local list and must
  // not stay registered after the test.
  const base::Callback<void(ConsoleEntry, const std::string&, const std::string&)> listener =
      [&errors](ConsoleEntry, const std::string& text, const std::string&) { errors.push_back(text); };
  ConsoleWritten() += listener;
  const auto fail = [] { throw base::Exception("ouch"); };
  Frames().Update += fail;
  Frames().Update += [this] { log += "next "; };
  Scenes().Create("A").AddComponent<Recorder>(log, "a:", "update", fail);
  Scenes().Create("B").AddComponent<Recorder>(log, "b:");
  log.clear();
  host.RunFrame();
  ConsoleWritten() -= listener;
  // Neither the failing handler nor the failing component keeps the later ones from running, and
  // each error reaches the console once.
  EXPECT_EQ(log, "a:start b:start a:fixed b:fixed next a:update b:update a:late b:late ");
  EXPECT_EQ(errors, (std::vector<std::string>{"Exception: ouch", "Exception: ouch"}));
}

}  // namespace
}  // namespace platform
