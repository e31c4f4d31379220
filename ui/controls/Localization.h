#pragma once

#include <string>

#include "base/Callback.h"

namespace ui {

// Where the texts of localisation keys come from. Start-up gives the game's languages; without them a key is its own
// text.
struct Localization {
  using Source = base::Callback<std::string(const std::string& key)>;

  static void Init(Source source);
  static std::string Get(const std::string& key);
};

}  // namespace ui
