#include "platform/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

#include "base/Exception.h"
#include "platform/Console.h"

namespace platform {
namespace {

using namespace std::chrono_literals;

int Open(const Path& folder) {
  Guard([&] { MakeFolder(folder); });
  return open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
}

}  // namespace

FolderLock::FolderLock(const Path& folder, const std::string& whenTaken) : handle(Open(folder)) {
  constexpr auto Patience = 2000ms, Pause = 20ms;
  for (auto waited = 0ms; flock(handle, LOCK_EX | LOCK_NB) != 0; waited += Pause) {
    if (errno != EWOULDBLOCK) return;  // nothing can be kept there, or the file system knows no locks
    if (waited >= Patience) {
      close(handle);
      throw base::IOException(whenTaken);
    }
    std::this_thread::sleep_for(Pause);
  }
}

FolderLock::~FolderLock() {
  if (handle >= 0) close(handle);
}

}  // namespace platform
