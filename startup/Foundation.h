#pragma once

#include <optional>

#include "platform/Services.h"
#include "startup/ContentRoom.h"
#include "ui/skins/SkinLibrary.h"

namespace startup {

// What the whole game stands on: files and device, clock and events, downloads and sound, and the UI's settings. It is
// made right after the host, and ends before it.
class Foundation {
 public:
  explicit Foundation(platform::FolderPaths folders);
  ~Foundation();

 private:
  platform::Services services;
  std::optional<ContentRoom> content;
  std::optional<ui::SkinLibrary> skins;
};

}  // namespace startup
