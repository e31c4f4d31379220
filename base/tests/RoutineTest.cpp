#include "base/Routine.h"

#include <gtest/gtest.h>

namespace base {
namespace {

struct RoutineTest : testing::Test {
  Routine Say(std::string name, int frames) {
    for (int i = 0; i < frames; ++i) {
      log += name;
      co_await NextFrame();
    }
    log += ".";
  }
  Routine Nest() {
    log += "(";
    co_await Say("i", 1);
    log += ")";
  }
  Routine Fail() {
    co_await NextFrame();
    throw Exception("ouch");
  }

  std::string log;
  std::vector<std::string> errors;
  std::optional<RoutineRunner> runner{std::in_place,
                                      [this](const Exception& error) { errors.push_back(error.Message()); }};
};

TEST_F(RoutineTest, RunsItsFirstStepAtOnceAndOneEachFrame) {
  const Routine a = runner->Start(Say("a", 2));
  runner->Start(Say("b", 1));
  EXPECT_EQ(log, "ab");
  runner->Step();
  EXPECT_EQ(log, "aba.");
  runner->Step();
  EXPECT_EQ(log, "aba..");
  EXPECT_FALSE(a.IsRunning());
  EXPECT_TRUE(runner->IsIdle());
}

TEST_F(RoutineTest, NeverWaitsForTheNextFrameInVainWhereFramesAreNumbered) {
  runner->Start(Say("a", 3), 1);
  runner->Step(Wait::Until::Update, 1);  // the rest of the frame in which it was started
  EXPECT_EQ(log, "a");
  runner->Step(Wait::Until::Update, 2);
  runner->Step(Wait::Until::Update, 2);
  EXPECT_EQ(log, "aa");
}

TEST_F(RoutineTest, GoesOnInTheFrameInWhichAnAwaitedOneEnds) {
  runner->Start(Nest());
  EXPECT_EQ(log, "(i");
  runner->Step();
  EXPECT_EQ(log, "(i.)");
}

TEST_F(RoutineTest, WaitsForConditionsAndForTheEndOfTheFrame) {
  bool isOpen = false;
  const auto passer = [](RoutineTest& test, bool& isOpen) -> Routine {
    co_await WaitUntil([&isOpen] { return isOpen; });
    test.log += "in";
    co_await EndOfFrame();
    test.log += "out";
  };
  runner->Start(passer(*this, isOpen));
  runner->Step();
  EXPECT_EQ(log, "");
  isOpen = true;
  runner->Step();
  runner->Step();
  EXPECT_EQ(log, "in");
  runner->Step(Wait::Until::EndOfFrame);
  EXPECT_EQ(log, "inout");
}

TEST_F(RoutineTest, MayEndItselfAndItsOwner) {
  auto alive = std::make_shared<int>(1);
  const std::weak_ptr<int> watch = alive;
  const auto ender = [](RoutineTest& test, std::shared_ptr<int>) -> Routine {
    co_await NextFrame();
    test.runner.reset();
    test.log += "still here";
    co_await NextFrame();
    test.log += "never";
  };
  runner->Start(ender(*this, std::move(alive)));
  runner->Start(Say("x", 9));
  runner->Step();
  EXPECT_EQ(log, "xstill here");
  EXPECT_TRUE(watch.expired());  // what the routine held went with it
}

TEST_F(RoutineTest, MayBeStoppedByItsOwnCondition) {
  Routine waiting;
  const auto wait = [&]() -> Routine {
    const auto stop = [&waiting, this, held = std::make_shared<std::string>("held")] {
      waiting.Stop();
      log += *held;
      return true;
    };
    co_await WaitUntil(stop);
    log += "never";
  };
  waiting = runner->Start(wait());
  runner->Step();
  runner->Step();
  EXPECT_EQ(log, "held");
  EXPECT_TRUE(runner->IsIdle());
}

TEST_F(RoutineTest, ReportsAnErrorAndGoesOnWithTheOthers) {
  const Routine failing = runner->Start(Fail());
  runner->Start(Say("a", 2));
  runner->Step();
  EXPECT_EQ(errors, std::vector<std::string>{"ouch"});
  EXPECT_FALSE(failing.IsRunning());
  EXPECT_EQ(log, "aa");
}

}  // namespace
}  // namespace base
