/*
 * Tells what device and build the game runs on, through one replaceable instance. PlatformId rests
 * on the virtual IsTablet, so an instance put in place by Init can change both answers.
 */
#include "services/device/PlatformInfo.h"

#include <cmath>

#include "core/registry/AppInfo.h"
#include "platform/input/Screen.h"

namespace services {
namespace {

constexpr float SmallestTablet = 6.5f;  // inches from corner to corner

std::shared_ptr<PlatformInfo>& Installed() {
  static std::shared_ptr<PlatformInfo> info = std::make_shared<PlatformInfo>();
  return info;
}

}  // namespace

PlatformInfo& PlatformInfo::I() { return *Installed(); }

void PlatformInfo::Init(std::shared_ptr<PlatformInfo> info) {
  // Null gives a new default instance, so I() can dereference without a test.
  Installed() = info ? std::move(info) : std::make_shared<PlatformInfo>();
}

bool PlatformInfo::IsProduction() const { return core::AppInfo::I().buildConfigurationName == "Release"; }

bool PlatformInfo::IsTablet() const {
  const platform::ScreenState& screen = platform::Screen();
  // Size and shape must both fit. A screen 1080 wide and 2400 high at 400 dots per inch measures
  // about 6.58 inches, but its ratio of 2.22 makes it a phone.
  return std::hypot(float(screen.NativeWidth()), float(screen.NativeHeight())) / screen.DotsPerInch() >=
             SmallestTablet &&
         float(screen.NativeHeight()) / float(screen.NativeWidth()) < 1.6f;
}

Communication::PlatformType PlatformInfo::PlatformId() const {
  return IsTablet() ? Communication::PlatformType::PLATFORM_ANDROID_TABLET
                    : Communication::PlatformType::PLATFORM_ANDROID_PHONE;
}

std::string BuildVersion() { return core::AppInfo::I().BuildVersion(); }

}  // namespace services
