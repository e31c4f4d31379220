#pragma once

namespace platform {

// A context of OpenGL without a window, current on the thread that makes it. Needs neither a display nor a graphics
// card.
class OffScreenContext {
 public:
  OffScreenContext();  // throws where the drivers give none
  ~OffScreenContext();
  OffScreenContext(const OffScreenContext&) = delete;
  OffScreenContext& operator=(const OffScreenContext&) = delete;

 private:
  void* display;
  void* context = nullptr;
};

}  // namespace platform
