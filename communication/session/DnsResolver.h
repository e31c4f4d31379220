#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Callback.h"
#include "platform/network/IpAddress.h"

namespace communication {

// Finds the addresses of hosts, and remembers them for a while.
//
//   job = DnsResolver::Resolve("world.example", [this](auto& job, auto& addresses) { ... });
//
// What it remembers reaches the callback inside the call, with a null job, and Resolve returns null. Otherwise the
// callback runs on the main thread in a later frame; no addresses mean that there is no such host. For the main thread.
class DnsResolver {
 public:
  using Job = std::shared_ptr<const void>;  // identifies a look-up
  using Addresses = std::vector<platform::IpAddress>;
  using Callback = base::Callback<void(const Job& job, const Addresses& addresses)>;

  static Job Resolve(const std::string& hostname, Callback callback);

  static Addresses GetFromCache(const std::string& hostname);  // none where it knows no fresh ones
  static void AddToCache(const std::string& hostname, const Addresses& addresses);
  static void ClearCache();
};

}  // namespace communication
