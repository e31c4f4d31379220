#pragma once

#include <vector>

#include "platform/storage/File.h"

namespace authoring {

// Writes what XML editors need to complete and check skins: a schema of all classes that are registered, and of those
// whose skins lie in the project's roots already. Files that wouldn't change stay untouched.
struct XsdGenerator {
  static std::vector<platform::Path> GenerateXsdForEverything(const platform::Path& outputFolder);
  static std::vector<platform::Path> GenerateXsdForEverything();  // into each root, where skins look for them
};

}  // namespace authoring
