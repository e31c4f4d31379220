#pragma once

#include "ui/skins/Skins.h"

namespace ui {

// How the framework's own controls look in the game. Its application sets it before it makes controls.
class TellmarSkin : public AppSkin {
 public:
  TellmarSkin();
};

}  // namespace ui
