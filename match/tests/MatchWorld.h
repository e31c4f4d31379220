#pragma once

#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"

namespace match {

// A running game without a screen that has everything it was shipped with.
struct MatchWorld : core::TestWorld {
  const platform::TemporaryFolder device;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), device.path)};
};

}  // namespace match
