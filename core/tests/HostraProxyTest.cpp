#include "core/HostraProxy.h"

#include <gtest/gtest.h>

#include "core/SystemCallsProxy.h"
#include "core/tests/TestWorld.h"

namespace core {
namespace {

struct HostraProxyTest : testing::Test {
  base::Callback<void()> Say(std::string text) {
    return [this, text] { said += text + " "; };
  }
  std::string Said() { return std::exchange(said, ""); }

  std::string said;
  TestWorld world;
};

TEST_F(HostraProxyTest, RaisesTheEventsOfFramesAndOfTheApplicationsLife) {
  AppEvents::FrameEnded += Say("ended");
  AppEvents::LateUpdate += Say("late");
  AppEvents::Update += Say("update");
  AppEvents::EarlyUpdate += Say("early");
  AppEvents::FixedUpdate += Say("fixed");
  AppEvents::EnteredBackground += Say("background");
  AppEvents::EnteredForeground += Say("foreground");
  AppEvents::ChangedFocus += [this](bool hasFocus) { said += hasFocus ? "focus " : "blur "; };
  AppEvents::Quit += Say("quit");

  world.Frame(0.05f);
  EXPECT_EQ(Said(), "fixed fixed early update late ended ");

  platform::Frames().SetFocused(false);
  platform::Frames().SetPaused(true);
  platform::Frames().SetPaused(false);
  EXPECT_EQ(Said(), "blur background foreground ");

  platform::Frames().End();
  AppEvents::InvokeOnNextUpdate(Say("too late"));
  world.Frame();
  EXPECT_EQ(Said(), "quit ");
  EXPECT_EQ(HostraProxy::Instance(), nullptr);
}

TEST_F(HostraProxyTest, OutlivesScenesAndRunsRoutines) {
  HostraProxy::Init();
  platform::Scenes().Register("Next", [] {});
  platform::Scenes().Load("Next");
  const auto routine = [](std::string& said) -> base::Routine {
    said += "a";
    co_await base::NextFrame();
    said += "b";
  };
  HostraProxy::StartFrameRoutine(routine(said));
  const base::Routine stopped = HostraProxy::StartFrameRoutine(routine(said));
  HostraProxy::StopFrameRoutine(stopped);
  world.Frame();
  EXPECT_EQ(said, "aab");
}

TEST_F(HostraProxyTest, PassesCallsOfNativeCodeOn) {
  HostraProxy::RegisterNativeCallback("link", [this](const std::string& text) { said += "<" + text + ">"; });
  HostraProxy::RegisterNativeCallback("link", Say("not me"));
  HostraProxy::RegisterNativeCallback("plain", Say("plain"));
  for (const char* call : {"link$a$b", "link", "plain$ignored", "unknown$x"})
    HostraProxy::Instance()->ExecuteByNativeCode(call);
  EXPECT_EQ(said, "<a$b><>plain ");
}

TEST_F(HostraProxyTest, GivesTheSafeAreaAsSharesCountedFromTheBottom) {
  platform::Screen().SetDisplay(
      {.width = 1000, .height = 2000, .insets = {.left = 0, .top = 500, .right = 100, .bottom = 0}});
  EXPECT_EQ(HostraCallsProxy().ScreenSafeArea(), (base::Rect{0, 0, 0.9f, 0.75f}));
}

}  // namespace
}  // namespace core
