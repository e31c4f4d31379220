#pragma once

#include <cstdlib>

#include "platform/storage/File.h"

namespace platform {

// A folder of its own for each test, gone with it.
struct TemporaryFolder {
  TemporaryFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "football-test-XXXXXX").string();
    path = mkdtemp(name.data());
  }
  ~TemporaryFolder() { std::filesystem::remove_all(path); }
  Path operator/(const char* name) const { return path / name; }

  Path path;
};

}  // namespace platform
