#pragma once

#include <dlfcn.h>
#include <pthread.h>

#include <atomic>
#include <cerrno>

namespace platform {

// While it lives, the system refuses one of the threads that are to start, as if it had too many: 1 is the next one.
// Include it in one source file of a test program only.
class RefusedThread {
 public:
  explicit RefusedThread(int number) { left = number; }
  ~RefusedThread() { left = 0; }
  RefusedThread(const RefusedThread&) = delete;
  RefusedThread& operator=(const RefusedThread&) = delete;

  static bool IsNext() { return left > 0 && --left == 0; }

 private:
  static inline std::atomic<int> left = 0;
};

}  // namespace platform

// Stands before that of the system.
extern "C" int pthread_create(pthread_t* thread, const pthread_attr_t* attributes, void* (*run)(void*),
                              void* argument) noexcept {
  if (platform::RefusedThread::IsNext()) return EAGAIN;
  static const auto create = reinterpret_cast<decltype(&pthread_create)>(dlsym(RTLD_NEXT, "pthread_create"));
  return create(thread, attributes, run, argument);
}
