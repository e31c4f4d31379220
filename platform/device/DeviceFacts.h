#pragma once

#include <optional>

#include "base/DateTime.h"
#include "platform/device/SystemLanguage.h"
#include "platform/storage/File.h"

namespace platform {

enum class NetworkReachability : int32_t {
  NotReachable,
  ReachableViaCarrierDataNetwork,
  ReachableViaLocalAreaNetwork,
};

// What the game tells its servers about the machine it runs on. Tests and tools may change it.
struct DeviceFacts {
  std::string uniqueId;  // stays the same for this installation
  std::string model;
  std::string manufacturer;
  std::string operatingSystem;
  SystemLanguage language = SystemLanguage::English;
  int32_t memoryMegabytes = 0;
  int32_t processorCount = 0;
  int32_t processorMegahertz = 0;                   // 0 when the system doesn't tell
  float batteryLevel = -1;                          // unknown
  std::optional<NetworkReachability> reachability;  // takes the place of what the system says

  // The id is kept in `idFile`.
  static DeviceFacts Read(const Path& idFile);

  // Whether the machine has a network at this moment, not whether somebody answers.
  NetworkReachability Reachability() const;
};

// The device's time zone, by the rules of one moment's year.
struct TimeZoneFacts {
  base::TimeSpan offset;         // from UTC at this moment, with the daylight shift
  base::TimeSpan daylightShift;  // in that part of the year in which there is one; 0 where there is none
  bool isDaylightTime = false;

  static TimeZoneFacts At(base::DateTime utc);
};

DeviceFacts& Device();  // that the game runs on

}  // namespace platform
