#pragma once

namespace startup {

// Sound, downloads, and the sources of the game's assets in their order. Made after the events of the frames, and ends
// before them.
class ContentRoom {
 public:
  ContentRoom();
  ~ContentRoom();
  ContentRoom(const ContentRoom&) = delete;
  ContentRoom& operator=(const ContentRoom&) = delete;
};

}  // namespace startup
