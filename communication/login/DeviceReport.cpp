/*
 * Builds the messages that describe the game and its device to the servers, from platform facts,
 * the version settings and LoginServices. Building the device part is more than a read: when there
 * is a device token answer, it also sets a process-wide flag and tracks an event.
 */
#include "communication/login/DeviceReport.h"

#include "base/Rounding.h"
#include "base/Text.h"
#include "communication/login/LoginServices.h"
#include "communication/settings/VersionSettings.h"
#include "platform/device/DeviceFacts.h"
#include "platform/input/Screen.h"

namespace communication {

// One flag for the whole process, returned by reference so that callers can both read and set it.
bool& LoginMessagesBuilder::IsDeviceTokenSentToServer() {
  static bool isSent = false;
  return isSent;
}

std::shared_ptr<Communication::PlatformInfo> LoginMessagesBuilder::BuildPlatformInfo() {
  return Communication::New<Communication::PlatformInfo>(
      {.type = LoginServices::I().PlatformId(), .version = VersionSettings::I().ApplicationVersion()});
}

std::shared_ptr<Communication::DeviceInfo> LoginMessagesBuilder::BuildDeviceInfo() {
  const platform::DeviceFacts& device = platform::Device();
  const platform::ScreenState& screen = platform::Screen();
  // With 8 processors at 2400 MHz, cpuType reads "8 x 2400 MHz".
  auto info = Communication::New<Communication::DeviceInfo>(
      {.deviceId = device.uniqueId,
       .deviceLanguage = base::ToText(device.language),
       .manufacturer = device.manufacturer,
       .model = device.model,
       .cpuType = std::to_string(device.processorCount) + " x " + std::to_string(device.processorMegahertz) + " MHz",
       .osVersion = device.operatingSystem,
       .memorySize = device.memoryMegabytes,
       .screenWidth = screen.Width(),
       .screenHeight = screen.Height(),
       .screenDpi = base::Truncate(screen.DotsPerInch())});

  LoginServices& services = LoginServices::I();
  const std::optional<std::string> token = services.DeviceToken();
  // No value leaves the flag as it was and tracks nothing. A blank text, such as two spaces, sets
  // the flag to false, isn't copied into the message and counts as a failed registration.
  if (!token) return info;
  IsDeviceTokenSentToServer() = !base::Trim(*token).empty();
  if (IsDeviceTokenSentToServer()) info->deviceToken = *token;
  services.Track(IsDeviceTokenSentToServer() ? LoginEvent::NotificationRegistrationReceived
                                             : LoginEvent::NotificationRegistrationFailed,
                 {{"model", device.model}, {"osversion", device.operatingSystem}});
  return info;
}

std::shared_ptr<Communication::UpdateDeviceTokenRequest> LoginMessagesBuilder::BuildUpdateDeviceTokenRequest() {
  return Communication::New<Communication::UpdateDeviceTokenRequest>(
      {.platformInfo = BuildPlatformInfo(), .deviceInfo = BuildDeviceInfo()});
}

}  // namespace communication
