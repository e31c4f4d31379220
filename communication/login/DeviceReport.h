#pragma once

#include <memory>

#include "wire/messages/Devices.h"

namespace communication {

// What the servers are told about the device.
struct LoginMessagesBuilder {
  static std::shared_ptr<Communication::PlatformInfo> BuildPlatformInfo();
  static std::shared_ptr<Communication::DeviceInfo> BuildDeviceInfo();
  static std::shared_ptr<Communication::UpdateDeviceTokenRequest> BuildUpdateDeviceTokenRequest();

  static bool& IsDeviceTokenSentToServer();
};

}  // namespace communication
