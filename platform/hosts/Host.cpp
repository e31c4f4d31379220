#include "platform/hosts/Host.h"

namespace platform {

int Host::Run() {
  while (!Frames().IsQuitting()) RunFrame();
  Frames().SetPaused(true);  // whoever closes the game leaves it first, on all devices
  Frames().End();
  return Frames().ExitCode();
}

}  // namespace platform
