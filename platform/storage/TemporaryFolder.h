#pragma once

#include <cerrno>
#include <cstdlib>
#include <cstring>

#include "base/Exception.h"
#include "platform/storage/File.h"

namespace platform {

// A new folder for a test, or for a program that keeps nothing. It goes with all that lies in it.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "football-XXXXXX").string();
    if (!::mkdtemp(name.data())) throw base::IOException(std::string("No temporary folder: ") + std::strerror(errno));
    path = name;
  }
  ~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  Path operator/(const char* name) const { return path / name; }

  Path path;
};

}  // namespace platform
