#pragma once

#include "ui/tree/SceneHolder.h"

namespace ui {

// All controls in their states, for those who change how they look: `open ControlsGallery` in a steps file. Some of
// them can be tried out, and show by a word that they have heard.
class ControlsGallery : public UiScreen {
 public:
  static void Describe(base::Description<ControlsGallery>& type);

 protected:
  void CreateParts();
};

}  // namespace ui
