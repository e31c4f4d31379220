#include <gtest/gtest.h>

#include "content/tests/ContentWorld.h"
#include "core/storage/Storage.h"
#include "model/login/ConnectionStats.h"
#include "model/login/LastLoginIdCache.h"

namespace model {
namespace {

TEST(ConnectionStats, SortsLatenciesByTheirLimits) {
  ConnectionStats stats;
  EXPECT_EQ(stats.PackageDrop(), 0);
  for (const int64_t latency : {29, 30, 49, 1000, 5'000'000}) stats.OnPacketReceived(latency);
  std::vector<int32_t> sizes;
  for (const auto& bucket : stats.latencyStats) sizes.push_back(bucket.sampleSize);
  EXPECT_EQ(sizes, std::vector<int32_t>({1, 2, 0, 0, 0, 0, 0, 2}));
  EXPECT_EQ(stats.latencyStats[1].Mean(), 39.5);
  EXPECT_EQ(stats.latencyStats[1].StdDev(), 9.5);
  EXPECT_EQ(stats.globalLatencyStats.max, 5'000'000);
  for (int i = 0; i < 10; ++i) stats.OnPacketSent();
  EXPECT_EQ(stats.PackageDrop(), 0.5);
}

TEST(LastLoginIdCache, ReadsTheNumberThatTheLoginLeft) {
  content::ContentWorld world;
  LastLoginIdCache::TryCacheLastLoginId();
  EXPECT_EQ(LastLoginIdCache::LastLoginId(), 0);
  for (const auto& [text, id] : {std::pair("123456789012", 123456789012), {"12x", 0}, {"7", 7}}) {
    core::Storage::Instance().StoreStringForKey("LAST_ID", text);
    LastLoginIdCache::TryCacheLastLoginId();
    EXPECT_EQ(LastLoginIdCache::LastLoginId(), id) << text;
  }
}

}  // namespace
}  // namespace model
