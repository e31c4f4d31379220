/*
 * Checks that work posted from another thread waits for Run, keeps its order and isn't stopped by
 * an error.
 */
#include "platform/frame/MainQueue.h"

#include <gtest/gtest.h>

#include <thread>

namespace platform {
namespace {

TEST(MainQueue, RunsWhatWasPostedBeforeInOrderAndGoesOnAfterErrors) {
  std::string log;
  MainQueue queue([&](const base::Exception& error) { log += "(" + error.Message() + ")"; });
  std::thread([&] {
    queue.Post([&] { log += "a"; });
    queue.Post([&] { throw base::Exception("ouch"); });
    queue.Post([&] {
      log += "b";
      queue.Post([&] { log += "later"; });
    });
  }).join();

  EXPECT_EQ(log, "");
  queue.Run();
  EXPECT_EQ(log, "a(ouch)b");
  // Work posted during a run waits for the next, so "later" was still missing above.
  queue.Run();
  EXPECT_EQ(log, "a(ouch)blater");
}

}  // namespace
}  // namespace platform
