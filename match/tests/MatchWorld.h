#pragma once

#include <filesystem>

#include "core/tests/TestWorld.h"
#include "platform/Services.h"

namespace match {

// A running game without a screen that has everything it was shipped with.
struct MatchWorld : core::TestWorld {
  platform::Services services{
      platform::FolderPaths::Under(platform::ShippedFolder(), std::filesystem::temp_directory_path())};
};

}  // namespace match
