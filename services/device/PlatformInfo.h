#pragma once

#include <string>

#include "wire/messages/Devices.h"

namespace services {

// What kind of device and build this is. Tests and tools put another one in place.
class PlatformInfo {
 public:
  virtual ~PlatformInfo() = default;
  static PlatformInfo& I();
  static void Init(std::shared_ptr<PlatformInfo> info);  // null: this one

  virtual bool IsMobilePlatform() const { return true; }
  virtual bool IsAndroidPlatform() const { return true; }
  virtual bool IsiOSPlatform() const { return false; }
  virtual bool IsWebGL() const { return false; }
  virtual bool IsEditor() const { return false; }
  virtual bool IsProduction() const;  // not a developer's build
  virtual bool IsTablet() const;
  virtual std::string Name() const { return "Android"; }
  Communication::PlatformType PlatformId() const;
};

// Of this build: "LinuxPlayer-com.game-1.2-2278".
std::string BuildVersion();

}  // namespace services
