/*
 * Looks up each unknown host name on a detached thread and keeps the addresses in a map, with the
 * time at which they were stored. Resolve asks the map first; otherwise the thread's result is
 * handed to the main thread, which stores it and then calls the callback. The map has no lock, so
 * the thread itself must not touch it.
 */
#include "communication/session/DnsResolver.h"

#include <map>
#include <system_error>
#include <thread>

#include "base/DateTime.h"
#include "base/Exception.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "core/AppEvents.h"
#include "core/QvLog.h"
#include "platform/frame/Clock.h"
#include "platform/frame/OutsideWork.h"

namespace communication {
namespace {

struct CachedDnsResult {
  DnsResolver::Addresses ipAddresses;
  base::TimeSpan resolveTimestamp;
};

std::map<std::string, CachedDnsResult>& Cache() {
  static std::map<std::string, CachedDnsResult> results;
  return results;
}

DnsResolver::Addresses LookUp(const std::string& hostname) {
  try {
    return platform::LookUpHost(hostname);
  } catch (const base::IOException&) {
    // A failure looks like a host without addresses; it is reported but not stored, so the next
    // Resolve asks again.
    return {};
  }
}

}  // namespace

DnsResolver::Job DnsResolver::Resolve(const std::string& hostname, Callback callback) {
  if (const Addresses known = GetFromCache(hostname); !known.empty()) {
    callback(nullptr, known);
    return nullptr;
  }

  // The same pointer is returned and later passed to the callback, so that a caller can match the
  // two.
  const auto work = std::make_shared<platform::OutsideWork>();
  const auto report = [hostname, callback = std::move(callback)](Job job, Addresses found) {
    core::AppEvents::InvokeOnNextUpdate(
        [hostname, callback, found = std::move(found), job = std::move(job)] {
          if (!found.empty()) AddToCache(hostname, found);
          callback(job, found);
        },
        false);
  };
  try {
    std::thread([hostname, report, work]() mutable { report(std::move(work), LookUp(hostname)); }).detach();
  } catch (const std::system_error& error) {  // there are too many threads
    core::QvLog::Error("Error looking up " + hostname + ": " + error.what());
    // Without a thread the callback still runs in a later frame, after the caller has received its
    // job.
    report(work, {});
  }
  return work;
}

DnsResolver::Addresses DnsResolver::GetFromCache(const std::string& hostname) {
  const auto found = Cache().find(hostname);
  if (found == Cache().end()) return {};
  // With a limit of 60, an entry aged 60 seconds is still given out; an older one is erased when
  // asked for.
  if ((platform::RealTime() - found->second.resolveTimestamp).TotalSeconds() <=
      OptionalModulesSettings::I().dnsCacheTimeToLiveSeconds)
    return found->second.ipAddresses;
  Cache().erase(found);
  return {};
}

void DnsResolver::AddToCache(const std::string& hostname, const Addresses& addresses) {
  if (addresses.empty()) return core::QvLog::Error("Not provided valid addresses for hostname " + hostname);
  Cache()[hostname] = {addresses, platform::RealTime()};
}

void DnsResolver::ClearCache() { Cache().clear(); }

}  // namespace communication
