#pragma once

#include <map>
#include <string>
#include <vector>

#include "assets/drawing/PictureTables.h"

namespace drawing {

// The flags of all countries that the game knows, by their numbers, read from assets/Pictures/Flags.txt. A flag is
// drawn on 60 by 40.
class Flags {
 public:
  explicit Flags(const std::string& file);

  std::vector<std::string> Countries() const;
  Shape Draw(int country) const;

 private:
  std::map<int, std::string> drawings;
};

}  // namespace drawing
