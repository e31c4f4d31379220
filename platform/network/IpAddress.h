#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct sockaddr;

namespace platform {

struct IpAddress {
  bool isV6 = false;
  std::array<uint8_t, 16> bytes = {};  // version 4 fills the first four
  uint32_t scope = 0;                  // the network interface of a version 6 address that counts only there

  static std::optional<IpAddress> Parse(const std::string& text);
  static IpAddress Loopback() { return {.bytes = {127, 0, 0, 1}}; }

  std::string ToText() const;

  friend bool operator==(const IpAddress&, const IpAddress&) = default;
};

// Asks the system for all addresses of a host, in the order in which they are to be tried; an address yields itself.
// Waits for the answer, which can take many seconds: not for the main thread. Throws a base::IOException.
std::vector<IpAddress> LookUpHost(const std::string& name);

}  // namespace platform
