#pragma once

#include "football/animation/AnimationLibrary.h"
#include "platform/storage/Assets.h"
#include "platform/storage/Folders.h"

namespace football {

// The clips that the game ships with, read once for all tests of a program.
inline std::shared_ptr<const AnimationLibrary> ShippedLibrary() {
  static const auto library = std::make_shared<const AnimationLibrary>(
      platform::ResourceFolder(platform::ShippedFolder() / "Resources", platform::AssetReaders()));
  return library;
}

}  // namespace football
