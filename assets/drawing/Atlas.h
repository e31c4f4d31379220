#pragma once

#include <string>
#include <vector>

#include "assets/drawing/Canvas.h"

namespace drawing {

// A texture that many small pictures share, so that what shows them is drawn in one go.
class Atlas {
 public:
  // Finds a place for each picture. They must outlive it.
  Atlas(std::string name, const std::vector<const Recipe*>& pictures);

  // `canvasOf` gives the pixels of a picture. Around each, its edge is repeated: what a filter reads there when the
  // picture is drawn smaller is its own.
  template <class CanvasOf>
  Canvas Paint(CanvasOf canvasOf) const {
    Canvas atlas{.size = size, .pixels = std::vector<uint32_t>(size_t(size.width) * size_t(size.height))};
    for (const Sprite& sprite : sprites) Copy(canvasOf(*sprite.picture), sprite, atlas);
    return atlas;
  }

  std::string Path() const { return "Atlases/" + name + ".png"; }
  std::string Describe() const;  // as the game's AtlasSettings read it

 private:
  struct Sprite {
    const Recipe* picture = nullptr;
    int x = 0, y = 0;  // its top left corner
  };
  bool Place(int width);
  static void Copy(const Canvas& picture, const Sprite& sprite, Canvas& atlas);

  std::string name;
  std::vector<Sprite> sprites;
  Size size;
};

// What the file beside a picture says of it.
std::string DescribePicture(const Recipe& recipe);

}  // namespace drawing
