#pragma once

#include <atomic>

namespace platform {

// Lives while the game waits for somebody outside of its frames: an answer of a server, a file that another thread
// reads. A headless game runs no faster than the clock on the wall meanwhile, or the wait would seem to take hours.
// From any thread.
class OutsideWork {
 public:
  OutsideWork() { ++count; }
  ~OutsideWork() { --count; }
  OutsideWork(const OutsideWork&) = delete;
  OutsideWork& operator=(const OutsideWork&) = delete;

  static bool Exists() { return count > 0; }

 private:
  static inline std::atomic<int> count = 0;
};

}  // namespace platform
