#pragma once

#include <sys/resource.h>

#include <csignal>

namespace platform {

// While it lives, the disk is full for this process: no file grows beyond that size.
class FullDisk {
 public:
  explicit FullDisk(rlim_t size = 0) {
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit full = {size, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, onFull);
  }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;

 private:
  void (*const onFull)(int) = std::signal(SIGXFSZ, SIG_IGN);  // else the system ends the process
  rlimit usual = {};
};

}  // namespace platform
