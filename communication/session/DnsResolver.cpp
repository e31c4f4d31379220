#include "communication/session/DnsResolver.h"

#include <map>
#include <thread>

#include "base/DateTime.h"
#include "base/Exception.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "core/AppEvents.h"
#include "core/QvLog.h"
#include "core/QvTime.h"
#include "platform/frame/OutsideWork.h"

namespace communication {
namespace {

struct CachedDnsResult {
  DnsResolver::Addresses ipAddresses;
  base::DateTime resolveTimestamp;
};

std::map<std::string, CachedDnsResult>& Cache() {
  static std::map<std::string, CachedDnsResult> results;
  return results;
}

DnsResolver::Addresses LookUp(const std::string& hostname) {
  try {
    return platform::LookUpHost(hostname);
  } catch (const base::IOException&) {
    return {};
  }
}

}  // namespace

DnsResolver::Job DnsResolver::Resolve(const std::string& hostname, Callback callback) {
  if (const Addresses known = GetFromCache(hostname); !known.empty()) {
    callback(nullptr, known);
    return nullptr;
  }

  const auto work = std::make_shared<platform::OutsideWork>();
  std::thread([hostname, callback = std::move(callback), work]() mutable {
    Addresses found = LookUp(hostname);
    core::AppEvents::InvokeOnNextUpdate(
        [hostname, callback = std::move(callback), found = std::move(found), job = Job(std::move(work))] {
          if (!found.empty()) AddToCache(hostname, found);
          callback(job, found);
        },
        false);
  }).detach();
  return work;
}

DnsResolver::Addresses DnsResolver::GetFromCache(const std::string& hostname) {
  const auto found = Cache().find(hostname);
  if (found == Cache().end()) return {};
  if ((core::QvTime::UtcNow() - found->second.resolveTimestamp).TotalSeconds() <=
      OptionalModulesSettings::I().dnsCacheTimeToLiveSeconds)
    return found->second.ipAddresses;
  Cache().erase(found);
  return {};
}

void DnsResolver::AddToCache(const std::string& hostname, const Addresses& addresses) {
  if (addresses.empty()) return core::QvLog::Error("Not provided valid addresses for hostname " + hostname);
  Cache()[hostname] = {addresses, core::QvTime::UtcNow()};
}

void DnsResolver::ClearCache() { Cache().clear(); }

}  // namespace communication
