#pragma once

#include <atomic>

namespace platform {

// Lives while the game waits for somebody outside of its frames: an answer of a server, a file that another thread
// reads. A headless game runs no faster than the clock on the wall meanwhile, or the wait would seem to take hours.
// Whoever brings something for the game's thread says so, and its next frame begins at once. From any thread.
class OutsideWork {
 public:
  OutsideWork() { ++count; }
  ~OutsideWork() { --count; }
  OutsideWork(const OutsideWork&) = delete;
  OutsideWork& operator=(const OutsideWork&) = delete;

  static bool Exists() { return count > 0; }
  static void BringNews() { hasNews = true; }
  static bool TakeNews() { return hasNews.exchange(false); }

 private:
  static inline std::atomic<int> count = 0;
  static inline std::atomic<bool> hasNews = false;
};

}  // namespace platform
