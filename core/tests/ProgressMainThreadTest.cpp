#include "core/ProgressMainThread.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "core/BackgroundJob.h"
#include "core/tests/TestWorld.h"
#include "platform/tests/RefusedThread.h"

namespace core {
namespace {

using testing::ElementsAre;

TEST(ProgressMainThread, DeliversTheLatestValueOnceAnUpdate) {
  TestWorld world;
  std::vector<int> seen;
  const ProgressMainThread<int> progress([&](const int& value) { seen.push_back(value); });
  progress.Report(1);
  EXPECT_THAT(seen, ElementsAre(1));

  std::thread([progress] {
    for (int value : {2, 3, 4}) progress.Report(value);
  }).join();
  progress.Report(5);  // goes with the delivery that is on its way
  EXPECT_THAT(seen, ElementsAre(1));
  EXPECT_EQ(progress.CurrentProgress(), 5);
  world.Frame();
  EXPECT_THAT(seen, ElementsAre(1, 5));
}

TEST(ProgressMainThread, ReportsAFailingHandlerAndGoesOn) {
  TestWorld world;
  ProgressMainThread<int> progress;
  const base::Callback<void(const int&)> failing = [](const int&) { throw base::Exception("ouch"); };
  int last = 0;
  progress.AddProgressChanged(failing);
  progress.AddProgressChanged([&](const int& value) { last = value; });
  progress.Report(1);
  EXPECT_EQ(last, 0);
  EXPECT_THAT(world.log.Take(), ElementsAre("Fatal Unhandled exception in progress handler!: ouch"));
  progress.RemoveProgressChanged(failing);
  progress.Report(2);
  EXPECT_EQ(last, 2);
}

TEST(ProgressMainThread, NeverMixesValuesOrLosesTheLastOne) {
  TestWorld world;
  std::string seen;
  ProgressMainThread<std::string> progress([&](const std::string& value) {
    EXPECT_EQ(value, std::string(value.size(), value[0]));
    seen = value;
  });
  std::atomic<int> running = 8;
  std::vector<std::thread> workers;
  for (int i = 0; i < 8; ++i)
    workers.emplace_back([&, i] {
      for (int n = 0; n < 100; ++n) progress.Report(std::string(30 + i, char('a' + i)));
      --running;
    });
  while (running) world.Frame();
  for (auto& worker : workers) worker.join();
  world.Frame();
  EXPECT_EQ(seen, progress.CurrentProgress());
}

TEST(SafeFireAndForget, ReportsWhatNobodyWaitsFor) {
  LogRecorder log;
  SafeFireAndForget([] { throw base::Exception("lost"); });
  std::vector<std::string> lines;
  while (lines.empty()) lines = log.Take();
  EXPECT_THAT(lines, ElementsAre("Fatal Unhandled exception in background task: lost"));
}

TEST(SafeFireAndForget, WaitsUntilTheSystemHasAThread) {
  TestWorld world;
  std::atomic<bool> isDone = false;
  {
    const platform::RefusedThread refused(1);
    SafeFireAndForget([&isDone] { isDone = true; });
  }
  while (!isDone) world.Frame();
}

}  // namespace
}  // namespace core
