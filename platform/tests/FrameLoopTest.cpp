#include <gtest/gtest.h>

#include "platform/hosts/HeadlessHost.h"

namespace platform {
namespace {

struct Recorder : Behaviour {
  Recorder(std::string& log, std::string name = "") : log(log), name(name) {}
  void Note(std::string_view what) { log += name + std::string(what) + " "; }

  void OnCreated() override { Note("created"); }
  void OnEnabled() override { Note("enabled"); }
  void OnStart() override { Note("start"); }
  void OnFixedUpdate() override { Note("fixed"); }
  void OnUpdate() override { Note("update"); }
  void OnLateUpdate() override { Note("late"); }
  void OnDisabled() override { Note("disabled"); }
  void OnDestroyed() override { Note("destroyed"); }
  void OnChangedFocus(bool hasFocus) override { Note(hasFocus ? "focus" : "blur"); }
  void OnPaused() override { Note("paused"); }
  void OnResumed() override { Note("resumed"); }
  void OnQuit() override { Note("quit"); }

  std::string& log;
  std::string name;
};

struct FrameLoopTest : testing::Test {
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
  EXPECT_EQ(std::exchange(log, ""), "created enabled ");

  const auto routine = [](std::string& log) -> base::Routine {
    log += "first ";
    co_await base::NextFrame();
    log += "routine ";
    co_await base::EndOfFrame();
    log += "end ";
  };
  recorder.StartRoutine(routine(log));
  host.RunFrame();
  EXPECT_EQ(std::exchange(log, ""), "first start Fixed fixed Early Update update routine Late late Draw Ended end ");

  Frames().SetFocused(false);
  Frames().SetPaused(true);
  Frames().SetPaused(true);
  Frames().SetPaused(false);
  Frames().Quit(3);
  Frames().Quit(0);
  EXPECT_EQ(host.Run(), 3);
  recorder.Node().DestroyNow();
  EXPECT_EQ(log, "blur paused resumed Quitting quit disabled destroyed ");
}

}  // namespace
}  // namespace platform
