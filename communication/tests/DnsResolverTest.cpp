/*
 * Checks the cache of resolved names with a lifetime set to 10 seconds: a remembered name is
 * answered from within Resolve, with no job handed back, and is gone once the test's clock has
 * passed that lifetime.
 */
#include "communication/session/DnsResolver.h"

#include <gtest/gtest.h>

#include "communication/settings/OptionalModulesSettings.h"
#include "core/tests/TestWorld.h"

namespace communication {
namespace {

TEST(DnsResolver, RemembersAddressesAsLongAsTheSettingsSay) {
  core::TestWorld world;
  core::SettingsKeeper::Clear();
  core::SettingsKeeper::InitOne<OptionalModulesSettings>(R"({"DnsCacheTimeToLiveSeconds":10})");
  const DnsResolver::Addresses addresses = {platform::IpAddress::Loopback()};
  DnsResolver::AddToCache("world", addresses);
  DnsResolver::AddToCache("nowhere", {});

  bool isCalled = false;
  const auto job =
      DnsResolver::Resolve("world", [&](const auto& job, const auto& found) { isCalled = !job && found == addresses; });
  EXPECT_TRUE(isCalled);  // within the call
  EXPECT_EQ(job, nullptr);

  // An entry exactly 10 seconds old still counts, one of 10.01 doesn't. Names are compared with
  // their case, and an empty list reads the same as no entry.
  world.Frame(10);
  EXPECT_EQ(DnsResolver::GetFromCache("world"), addresses);
  EXPECT_TRUE(DnsResolver::GetFromCache("World").empty());
  EXPECT_TRUE(DnsResolver::GetFromCache("nowhere").empty());
  world.Frame(0.01f);
  EXPECT_TRUE(DnsResolver::GetFromCache("world").empty());
  core::SettingsKeeper::Clear();
}

}  // namespace
}  // namespace communication
