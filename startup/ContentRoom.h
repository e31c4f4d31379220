#pragma once

#include <optional>

#include "platform/storage/TemporaryFolder.h"

namespace startup {

// Sound, downloads, and the sources of the game's assets in their order. Made after the events of the frames, and ends
// before them.
class ContentRoom {
 public:
  ContentRoom();
  ~ContentRoom();
  ContentRoom(const ContentRoom&) = delete;
  ContentRoom& operator=(const ContentRoom&) = delete;

 private:
  std::optional<platform::TemporaryFolder> substitute;  // where the game can't keep downloads
};

}  // namespace startup
