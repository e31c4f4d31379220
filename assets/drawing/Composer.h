#pragma once

#include <map>
#include <string>

#include "assets/drawing/Flags.h"
#include "assets/drawing/PictureTables.h"

namespace drawing {

// Makes SVG documents of recipes: puts shapes, flags and players in the places of their elements, and values in the
// places of colours.
class Composer {
 public:
  // Both must outlive it.
  Composer(const PictureTables& tables, const Flags& flags) : tables(tables), flags(flags) {}

  std::string Compose(const Recipe& recipe);

 private:
  using Attributes = std::map<std::string, std::string>;

  std::string Expand(const std::string& drawing, int depth);
  Shape Find(const std::string& name, const Attributes& attributes) const;
  std::string Fill(const std::string& drawing, const Attributes& attributes);
  std::string Colour(const std::string& drawing) const;

  const PictureTables& tables;
  const Flags& flags;
  int copies = 0;  // so that gradients of two copies of a shape have different names
};

}  // namespace drawing
