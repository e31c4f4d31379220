#include "platform/hosts/Host.h"

namespace platform {

int Host::Run() {
  while (!Frames().IsQuitting()) RunFrame();
  Frames().End();
  return Frames().ExitCode();
}

}  // namespace platform
