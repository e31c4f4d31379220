#include "communication/settings/HomeServers.h"

#include "core/NeverDestroyed.h"

namespace communication {

HomeServers& HomeServers::I() {
  static core::NeverDestroyed<HomeServers> servers;
  return servers.value;
}

}  // namespace communication
