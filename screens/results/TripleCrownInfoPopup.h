#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Explains the triple crown: all three competitions won in one season. All of it stands in the skin.
class TripleCrownInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<TripleCrownInfoPopup>& type) {
    type.Name("TripleCrownInfoPopup").Base<TellmarBlurFullscreenPopup>();
  }
};

}  // namespace screens
