#pragma once

#include "ui/controls/Image.h"

namespace screens {

// Parts what a popup tells first from what it tells then.
class FadingLine : public ui::Image {
 public:
  static void Describe(base::Description<FadingLine>& type);
};

}  // namespace screens
