#pragma once

#include <string>

#include "platform/storage/Assets.h"

namespace ui {

// The skin files that the game ships, each named after its class. Start-up installs them when all classes are
// registered:
//
//   SkinLibrary::Install(platform::Resources(), "Skins");
//
// A skin is compiled when the first control of its class is made.
struct SkinLibrary {
  // Throws for a file whose class is unknown. `assets` must stay as long as there are controls.
  static void Install(const platform::Assets& assets, std::string_view folder);

  // Compiles every skin of a folder on the disk and returns what is wrong, one line each.
  static std::vector<std::string> Check(const platform::Path& folder);
};

}  // namespace ui
