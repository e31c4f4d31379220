#pragma once

#include "ui/controls/Image.h"

namespace screens {

// Light from behind what a page is about: <Rays Color="#FFC83D"/> in the group that holds it. It lies in that group's
// middle, below its other children, and reaches beyond it.
class Rays : public ui::Image {
 public:
  static void Describe(base::Description<Rays>& type);
};

}  // namespace screens
