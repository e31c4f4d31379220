#pragma once

#include "screens/popups/BubblePopup.h"

namespace screens {

// A slot has no pack at the moment.
class EmptyPackBubblePopup : public BubblePopup {
 public:
  static void Describe(base::Description<EmptyPackBubblePopup>& type) {
    type.Name("EmptyPackBubblePopup").Base<BubblePopup>();
  }
};

}  // namespace screens
