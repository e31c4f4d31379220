#pragma once

#include "ui/controls/Control3D.h"

namespace screens {

// The glow of a player whom this week's buff makes better.
class BuffedPlayerVfx : public ui::Control {
 public:
  static void Describe(base::Description<BuffedPlayerVfx>& type);

  void Show(bool isShown);

 private:
  std::shared_ptr<ui::Control3D> boosterPlayerVfx;
};

}  // namespace screens
