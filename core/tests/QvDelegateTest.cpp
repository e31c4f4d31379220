#include "core/QvDelegate.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/QvDelegateSafeSubscriber.h"
#include "core/tests/LogRecorder.h"

namespace core {
namespace {

using testing::ElementsAre;

struct QvDelegateTest : testing::Test {
  base::Callback<void()> Say(std::string text) {
    return [this, text] { said += text; };
  }
  void OnValue(int value) { said += std::to_string(value); }

  // What two dispatches call.
  std::string Twice() {
    said.clear();
    event.Dispatch();
    said += "|";
    event.Dispatch();
    return said;
  }

  LogRecorder log;
  std::string said;
  QvDelegate<> event{"Event"};
};

TEST_F(QvDelegateTest, CallsEachHandlerOnceInTheirOrder) {
  const auto a = Say("a");
  event += a;
  event += Say("b");
  event += a;
  EXPECT_EQ(Twice(), "ab|ab");
  event -= a;
  event -= a;
  event += a;
  EXPECT_EQ(Twice(), "ba|ba");
}

TEST_F(QvDelegateTest, PassesItsArgumentToThoseWhoWantIt) {
  QvDelegate<int> changed;
  changed += {this, &QvDelegateTest::OnValue};
  changed += Say("!");
  changed.Dispatch(7);
  changed -= {this, &QvDelegateTest::OnValue};
  changed.Dispatch(8);
  EXPECT_EQ(said, "7!!");
}

TEST_F(QvDelegateTest, GoesOverTheHandlersThatWereThereWhenItBegan) {
  const auto b = Say("b");
  const auto late = Say("late");
  const struct {
    const char* what;
    base::Callback<void()> change;
    std::string calls;
  } cases[] = {
      {"unsubscribes another", [&] { event -= b; }, "b|"},
      {"subscribes one", [&] { event += late; }, "b|blate"},
      {"clears", [&] { event.Clear(); }, "b|"},
      {"dispatches, then subscribes one",
       [&, isNested = false]() mutable {
         if (!std::exchange(isNested, true)) event.Dispatch();
         event += late;
       },
       "bb|blate"},
  };
  for (const auto& [what, change, calls] : cases) {
    event.Clear();
    event += change;
    event += b;
    EXPECT_EQ(Twice(), calls) << what;
  }
}

TEST_F(QvDelegateTest, ReportsAFailingHandlerAndCallsTheOthers) {
  event += Say("a");
  event += [] { throw base::Exception("ouch"); };
  event += Say("b");
  event.Dispatch();
  EXPECT_EQ(said, "ab");
  EXPECT_THAT(log.Take(), ElementsAre("Fatal [Event] ouch"));
}

TEST_F(QvDelegateTest, StopsAnEventThatRaisesItselfForever) {
  event += Say("x");
  event += [this] { event.Dispatch(); };
  event.Dispatch();
  EXPECT_EQ(said, std::string(20, 'x'));
  EXPECT_THAT(log.Take(), ElementsAre("Fatal [Event] Recursive dispatch of event not stopping after 20 calls!"));
}

TEST_F(QvDelegateTest, MayBeDestroyedByItsHandler) {
  auto dying = std::make_unique<QvDelegate<>>("Dying");
  auto held = std::make_shared<int>();
  const std::weak_ptr<int> watch = held;
  *dying += [&dying, held = std::move(held)] { dying.reset(); };
  *dying += [] { throw base::Exception("after the end"); };
  *dying += Say("still called");
  dying->Dispatch();
  EXPECT_EQ(said, "still called");
  EXPECT_TRUE(watch.expired());
  EXPECT_THAT(log.Take(), ElementsAre("Fatal [Dying] after the end"));
}

TEST_F(QvDelegateTest, AllowsHandlersWhoseEndComesBackToTheEvent) {
  const auto b = Say("b");
  const std::shared_ptr<void> returning(nullptr, [&](void*) { event -= b; });
  base::Callback<void()> holder = [returning] {};
  const_cast<std::shared_ptr<void>&>(returning).reset();
  event += holder;
  event += b;
  event -= std::exchange(holder, nullptr);
  EXPECT_EQ(Twice(), "|");
}

struct Listener {
  Listener(QvDelegate<>& event, std::string& said) : said(said) {
    subscriber.SafeSubscribe(event, {this, &Listener::On});
  }
  void On() { said += "on"; }
  std::string& said;
  QvDelegateSafeSubscriber subscriber;
};

TEST_F(QvDelegateTest, NeverCallsALateOwnerOfASafeSubscriber) {
  auto listener = std::make_unique<Listener>(event, said);
  event.Dispatch();
  EXPECT_EQ(said, "on");

  listener->subscriber.UnsubscribeAll();
  EXPECT_EQ(Twice(), "|");

  for (const bool unsubscribesFirst : {false, true}) {
    event.Clear();
    event += [&] {
      if (listener && unsubscribesFirst) listener->subscriber.UnsubscribeAll();
      listener.reset();
    };
    listener = std::make_unique<Listener>(event, said);
    EXPECT_EQ(Twice(), "|");
  }
}

TEST_F(QvDelegateTest, LeavesSafeSubscribersUnharmedByItsEnd) {
  auto dying = std::make_unique<QvDelegate<int>>();
  QvDelegateSafeSubscriber subscriber;
  subscriber.SafeSubscribe(*dying, {this, &QvDelegateTest::OnValue});
  subscriber.SafeSubscribe(event, Say("kept"));
  dying.reset();
  subscriber.UnsubscribeAll();
  EXPECT_EQ(Twice(), "|");
}

}  // namespace
}  // namespace core
