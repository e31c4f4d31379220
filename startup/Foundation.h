#pragma once

#include "platform/Services.h"

namespace startup {

// What the whole game stands on: files and device, clock and events, and the UI's settings. It is made right after the
// host, and ends before it.
class Foundation {
 public:
  explicit Foundation(platform::FolderPaths folders);
  ~Foundation();

 private:
  platform::Services services;
};

}  // namespace startup
