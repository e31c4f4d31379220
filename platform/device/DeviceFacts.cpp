/*
 * Gathers facts about a Linux machine from system files, system calls and the environment. Read
 * collects once what stays the same while the game runs, with fallbacks where a source is missing.
 * Reachability looks at the network interfaces anew on each call, and TimeZoneFacts works out the
 * offset and daylight shift for a given moment. The helpers mostly answer a missing source with an
 * empty text or 0, which the callers replace or pass on.
 */
#include "platform/device/DeviceFacts.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <sys/sysinfo.h>
#include <sys/utsname.h>

#include <cstdlib>
#include <ctime>
#include <fstream>
#include <memory>
#include <thread>

#include "base/Text.h"
#include "platform/Console.h"
#include "platform/device/Guid.h"

namespace platform {
namespace {

std::string FirstLine(const char* path) {
  std::string line;
  // A file that can't be opened leaves the line empty.
  std::getline(std::ifstream(path), line);
  return std::string(base::Trim(line));
}

// The value of a line like `NAME="value"` or `name : value`.
std::string ValueIn(const char* path, std::string_view name, char separator) {
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) {
    const size_t end = line.find(separator);
    // Both sides are trimmed, so the tabs before the colon in /proc/cpuinfo don't matter. The
    // first line with the name wins, which there is that of the first processor.
    if (end == line.npos || base::Trim(std::string_view(line).substr(0, end)) != name) continue;
    std::string_view value = base::Trim(std::string_view(line).substr(end + 1));
    // Takes off the first and last character; a lone quote stays as it is.
    if (value.starts_with('"') && value.size() > 1) value = value.substr(1, value.size() - 2);
    return std::string(value);
  }
  return "";
}

std::string Or(std::string text, const char* otherwise) { return text.empty() ? otherwise : text; }

std::string OperatingSystem() {
  // Zeroed, so that the texts are empty should uname fail.
  utsname kernel = {};
  uname(&kernel);
  return std::string("Linux ") + kernel.release + " " + Or(ValueIn("/etc/os-release", "PRETTY_NAME", '='), "") + " " +
         kernel.machine;
}

SystemLanguage Language() {
  // In the order in which POSIX lets them override each other; an empty variable counts as unset.
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* value = std::getenv(variable); value && *value) return LanguageOfLocale(value);
  return SystemLanguage::English;
}

int32_t MemoryMegabytes() {
  struct sysinfo memory = {};
  sysinfo(&memory);
  // totalram counts units of mem_unit bytes. It is widened before the product, and the shift comes
  // last: 16 GiB are 17179869184 bytes and give 16384.
  return int32_t(uint64_t(memory.totalram) * memory.mem_unit >> 20);
}

int32_t ProcessorMegahertz() {
  const std::string kilohertz = FirstLine("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq");
  // 3600000 kHz give 3600. Without that file, atoi reads "2400.123" from /proc/cpuinfo as 2400,
  // and an empty text as 0.
  if (!kilohertz.empty()) return std::atoi(kilohertz.c_str()) / 1000;
  return std::atoi(ValueIn("/proc/cpuinfo", "cpu MHz", ':').c_str());
}

std::string UniqueId(const Path& file) {
  std::string id;
  if (IsThere(file)) Guard([&] { id = base::Trim(ReadText(file)); });
  // A file with nothing but blanks counts as missing, and a new id takes its place.
  if (!id.empty()) return id;
  id = NewGuid();
  Guard([&] { ReplaceFile(file, id); });
  return id;
}

// Leaves out addresses that reach only this machine or its neighbours.
bool LeadsOut(const ifaddrs& entry) {
  // Interfaces without an address have a null ifa_addr, so that is tested before anything reads
  // the family.
  if (!entry.ifa_addr || !(entry.ifa_flags & IFF_UP) || entry.ifa_flags & IFF_LOOPBACK) return false;
  if (entry.ifa_addr->sa_family == AF_INET) return true;
  return entry.ifa_addr->sa_family == AF_INET6 &&
         !IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6*>(entry.ifa_addr)->sin6_addr);
}

std::tm LocalTime(std::time_t moment) {
  std::tm local = {};
  localtime_r(&moment, &local);
  return local;
}

}  // namespace

// The number of processors is at least 1, because hardware_concurrency may answer 0 when it
// doesn't know.
DeviceFacts DeviceFacts::Read(const Path& idFile) {
  return {
      .uniqueId = UniqueId(idFile),
      .model = Or(FirstLine("/sys/class/dmi/id/product_name"), "PC"),
      .manufacturer = Or(FirstLine("/sys/class/dmi/id/sys_vendor"), "Unknown"),
      .operatingSystem = OperatingSystem(),
      .language = Language(),
      .memoryMegabytes = MemoryMegabytes(),
      .processorCount = int32_t(std::max(1u, std::thread::hardware_concurrency())),
      .processorMegahertz = ProcessorMegahertz(),
  };
}

NetworkReachability DeviceFacts::Reachability() const {
  // A value set here replaces the look at the interfaces.
  if (reachability) return *reachability;
  ifaddrs* first = nullptr;
  getifaddrs(&first);
  // Frees the list on return. If getifaddrs fails, `first` stays null, the loop has nothing to do
  // and the answer is NotReachable.
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> list(first, &freeifaddrs);

  auto best = NetworkReachability::NotReachable;
  for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
    if (!LeadsOut(*entry)) continue;
    const std::string_view name = entry->ifa_name;
    const bool isCarrier = name.starts_with("ww") || name.starts_with("ppp");
    // Relies on the order of the enum's values, of which the greatest wins. Names like "wwan0" and
    // "ppp0" count as carrier networks.
    best = std::max(best, isCarrier ? NetworkReachability::ReachableViaCarrierDataNetwork
                                    : NetworkReachability::ReachableViaLocalAreaNetwork);
  }
  return best;
}

TimeZoneFacts TimeZoneFacts::At(base::DateTime utc) {
  const std::time_t now = utc.ToUnixMilliseconds() / 1000;
  const std::tm local = LocalTime(now);
  // tm_gmtoff is in seconds east of UTC, so one hour ahead is 3600. A negative tm_isdst means
  // unknown and counts as no daylight time.
  TimeZoneFacts facts{.offset = {local.tm_gmtoff * base::TicksPerSecond}, .isDaylightTime = local.tm_isdst > 0};

  // The shift is the difference between two moments of the year of which one has daylight time.
  std::optional<long> standard, daylight;
  // Tries one moment per day, beginning with the first of the local year: on day 100 the first
  // step goes back 100 days. 366 steps cover leap years as well. Later days overwrite earlier
  // ones, so the last offset of each kind remains.
  for (int day = 0; day < 366; ++day) {
    const std::tm moment = LocalTime(now + (day - local.tm_yday) * std::time_t(24 * 60 * 60));
    (moment.tm_isdst > 0 ? daylight : standard) = moment.tm_gmtoff;
  }
  // Offsets of 7200 and 3600 seconds give a shift of one hour. In a zone without daylight time one
  // of the two stays empty, and the shift keeps its default.
  if (standard && daylight) facts.daylightShift = {(*daylight - *standard) * base::TicksPerSecond};
  return facts;
}

}  // namespace platform
