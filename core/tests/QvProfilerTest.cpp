#include "core/QvProfiler.h"

#include <gmock/gmock.h>

#include <thread>

#include "base/Exception.h"
#include "core/tests/TestWorld.h"

namespace core {
namespace {

void Section(const std::string& name, int milliseconds) {
  QvProfiler::BeginSample(name);
  std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
  QvProfiler::EndSample();
}

TEST(QvProfilerTest, ListsSectionsByTheirTimeAndForgetsThem) {
  TestWorld world;
  QvProfiler::ResetAllProfilers();
  Section("short", 1);
  QvProfiler::BeginSample("long");
  Section("short", 20);
  EXPECT_EQ(QvProfiler::CurrentQvProfile(), "long");
  EXPECT_GE(QvProfiler::LastSampleElapsedMilliseconds(), 20);
  Section("", 1);
  QvProfiler::ResetAllProfilers();  // what is open can still be ended
  Section("new", 1);
  QvProfiler::EndSample();
  EXPECT_GE(QvProfiler::LastSampleElapsedMilliseconds(), 21);
  EXPECT_EQ(QvProfiler::CurrentQvProfile(), "");
  EXPECT_THROW(QvProfiler::EndSample(), base::InvalidOperationException);
  EXPECT_THAT(QvProfiler::PrintAllProfilers(),
              ::testing::MatchesRegex("new - Total: [0-9.]+, Count: 1, Avg: [0-9.]+\n"));
}

}  // namespace
}  // namespace core
