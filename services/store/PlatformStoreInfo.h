/*
 * Tells the store as a text, going by the name that the login service reports. GetStoreType turns
 * that name into a StoreType and back, so its callers get one of the names listed in EnumNames and
 * no other.
 */
#pragma once

#include <array>
#include <string>

#include "base/EnumNames.h"
#include "communication/login/LoginServices.h"

namespace services {

// Which store this build sells through.
struct PlatformStoreInfo {
  enum class StoreType : int32_t {
    Unknown,
    GooglePlay,
    ApplePlayStore,
    Facebook,
    UdpSandbox,
    Samsung,
    Huawei,
    Tpay,
    One
  };

  static std::string GetStoreName() { return communication::LoginServices::I().StoreName(); }
  static std::string GetStoreType();  // by its name
};

// A new StoreType needs its line here too, as the names are not derived from the enumerators.
constexpr auto EnumNames(PlatformStoreInfo::StoreType) {
  using enum PlatformStoreInfo::StoreType;
  return std::to_array<base::EnumName<PlatformStoreInfo::StoreType>>({{Unknown, "Unknown"},
                                                                      {GooglePlay, "GooglePlay"},
                                                                      {ApplePlayStore, "ApplePlayStore"},
                                                                      {Facebook, "Facebook"},
                                                                      {UdpSandbox, "UdpSandbox"},
                                                                      {Samsung, "Samsung"},
                                                                      {Huawei, "Huawei"},
                                                                      {Tpay, "Tpay"},
                                                                      {One, "One"}});
}

// "Huawei" stays "Huawei", while a name that isn't listed becomes "Unknown". It is defined down
// here because EnumNames returns auto and can't be used before its body.
inline std::string PlatformStoreInfo::GetStoreType() {
  return base::ToText(base::ParseEnum<StoreType>(GetStoreName()).value_or(StoreType::Unknown));
}

}  // namespace services
