/*
 * Asks the system's resolver for addresses and turns them into IpAddress values and back into
 * text. Parsing and looking up share one query; parsing adds the flag that admits nothing but a
 * written address, so no name server is asked. What the resolver allots is copied and then freed
 * before the query returns.
 */
#include "platform/network/IpAddress.h"

#include <arpa/inet.h>
#include <netdb.h>

#include <cstring>
#include <memory>

#include "base/Exception.h"

namespace platform {
namespace {

struct FreeAddresses {
  void operator()(addrinfo* list) const { freeaddrinfo(list); }
};

IpAddress FromSystem(const addrinfo& entry) {
  IpAddress address{.isV6 = entry.ai_family == AF_INET6};
  if (address.isV6) {
    const auto& v6 = *reinterpret_cast<const sockaddr_in6*>(entry.ai_addr);
    std::memcpy(address.bytes.data(), &v6.sin6_addr, 16);
    address.scope = v6.sin6_scope_id;
  } else {
    std::memcpy(address.bytes.data(), &reinterpret_cast<const sockaddr_in*>(entry.ai_addr)->sin_addr, 4);
  }
  return address;
}

std::vector<IpAddress> Ask(const std::string& name, int flags) {
  // Without a socket type the system would list an address once for each type.
  const addrinfo wish{.ai_flags = flags, .ai_family = AF_UNSPEC, .ai_socktype = SOCK_STREAM};
  addrinfo* answer = nullptr;
  if (const int error = getaddrinfo(name.c_str(), nullptr, &wish, &answer))
    throw base::IOException("Can't find the host " + name + ": " + gai_strerror(error));

  const std::unique_ptr<addrinfo, FreeAddresses> list(answer);
  std::vector<IpAddress> addresses;
  for (const addrinfo* entry = list.get(); entry; entry = entry->ai_next) {
    if (entry->ai_family != AF_INET && entry->ai_family != AF_INET6) continue;
    const IpAddress address = FromSystem(*entry);
    // Keeps the first of equal addresses, so the system's order stays.
    if (std::find(addresses.begin(), addresses.end(), address) == addresses.end()) addresses.push_back(address);
  }
  return addresses;
}

}  // namespace

std::optional<IpAddress> IpAddress::Parse(const std::string& text) {
  try {
    // An empty list makes at() throw, which ends as no address, like a failed query.
    return Ask(text, AI_NUMERICHOST).at(0);
  } catch (const std::exception&) {
    return std::nullopt;
  }
}

std::string IpAddress::ToText() const {
  char text[INET6_ADDRSTRLEN] = {};
  inet_ntop(isV6 ? AF_INET6 : AF_INET, bytes.data(), text, sizeof(text));
  // Scope 3 turns fe80::1 into "fe80::1%3"; 0 stands for no scope.
  return scope ? std::string(text) + "%" + std::to_string(scope) : text;
}

std::vector<IpAddress> LookUpHost(const std::string& name) { return Ask(name, 0); }

}  // namespace platform
