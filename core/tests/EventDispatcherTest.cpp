#include "core/EventDispatcher.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/SafeSubscriber.h"
#include "core/tests/LogRecorder.h"

namespace core {
namespace {

using testing::ElementsAre;

constexpr EventType Opened{"Opened"};
constexpr EventType Closed{"Closed"};

struct Window : EventDispatcher {
  explicit Window(Window* parent = nullptr) : parent(parent) {}
  EventDispatcher* ParentEventDispatcher() const override { return parent; }
  Window* parent;
};

struct EventDispatcherTest : testing::Test {
  base::Callback<void()> Say(std::string text) {
    return [this, text] { said += text; };
  }
  std::string Said() { return std::exchange(said, ""); }

  LogRecorder log;
  std::string said;
  std::unique_ptr<Window> window = std::make_unique<Window>();
};

TEST_F(EventDispatcherTest, KeepsTheHandlersOfEachKindOfEvent) {
  const auto a = Say("a");
  window->Subscribe(Opened, a);
  window->Subscribe(Opened, a);
  window->Subscribe(Closed, Say("c"));
  window->Subscribe(Opened, [this](EventArgs& args) { said += args.CurrentTarget() == window.get() ? "b" : "?"; });
  window->Dispatch(Opened);
  EXPECT_EQ(Said(), "ab");
  window->Unsubscribe(Opened, a);
  window->Dispatch(Opened);
  window->Dispatch(Closed);
  EXPECT_EQ(Said(), "bc");
  window->ClearEventDispatcher();
  window->Dispatch(Closed);
  EXPECT_EQ(Said(), "");
}

TEST_F(EventDispatcherTest, BubblesUntilSomebodyConsumesTheEvent) {
  Window outer, child(&outer);
  outer.Subscribe(Opened, [this, &outer, &child](EventArgs& args) {
    said += "outer";
    EXPECT_EQ(args.OriginalTarget(), &child);
    EXPECT_THAT(args.GetAllInPropagationChain<Window>(), ElementsAre(&child, &outer));
  });
  child.Subscribe(Opened, Say("child "));
  child.Dispatch(Opened);
  EXPECT_EQ(Said(), "child outer");

  child.Subscribe(Opened, [](EventArgs& args) { args.Consume(); });
  child.Dispatch(Opened);
  EXPECT_EQ(Said(), "child ");
  EventArgs stubborn(child, true, false);
  child.Dispatch(Opened, stubborn);
  EXPECT_EQ(Said(), "child outer");
  EventArgs still(child, false);
  child.Dispatch(Opened, still);
  EXPECT_EQ(Said(), "child ");
}

TEST_F(EventDispatcherTest, SurvivesHandlersThatFailOrDestroyIt) {
  window->Subscribe(Opened, [] { throw base::Exception("ouch"); });
  window->Subscribe(Opened, [this] { window.reset(); });
  window->Subscribe(Opened, Say("on"));
  window->Dispatch(Opened);
  EXPECT_EQ(said, "on");
  EXPECT_THAT(log.Take(), ElementsAre("Fatal Exception caught while executing an EventDispatcher handler: ouch"));
}

TEST_F(EventDispatcherTest, LetsASafeSubscriberGoAtAnyTime) {
  SafeSubscriber kept;
  kept.SafeSubscribe(*window, Opened, Say("never"));
  kept.UnsubscribeAll();

  auto dying = std::make_unique<SafeSubscriber>();
  window->Subscribe(Opened, [&dying] { dying.reset(); });
  dying->SafeSubscribe(*window, Opened, Say("never"));
  kept.SafeSubscribe(*window, Opened, Say("kept"));
  window->Dispatch(Opened);
  EXPECT_EQ(said, "kept");
  window.reset();
  kept.UnsubscribeAll();
}

}  // namespace
}  // namespace core
