#pragma once

namespace ui {

// The pictures that texts can hold while it lives: those of the atlas "Texts", by number or name, and the flags of all
// countries.
//
//   <sprite=1> 250   <sprite name=token>   <sprite="flags" name=flags_7>
class TextSprites {
 public:
  TextSprites();
  ~TextSprites();
  TextSprites(const TextSprites&) = delete;
  TextSprites& operator=(const TextSprites&) = delete;
};

}  // namespace ui
