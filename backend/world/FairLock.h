#pragma once

#include <condition_variable>
#include <cstdint>
#include <mutex>

namespace backend {

// Threads get it in the order in which they ask. So whoever takes it again and again lets all others pass between.
class FairLock {
 public:
  void lock() {
    std::unique_lock held(guard);
    const uint64_t turn = next++;
    changed.wait(held, [&] { return turn == served; });
  }
  void unlock() {
    const std::lock_guard held(guard);
    ++served;
    changed.notify_all();  // with the guard held, as whoever comes next may end this
  }

 private:
  std::mutex guard;
  std::condition_variable changed;
  uint64_t next = 0, served = 0;
};

}  // namespace backend
