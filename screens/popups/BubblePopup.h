#pragma once

#include "ui/overlays/Popup.h"

namespace screens {

// A speech bubble as wide as the screen, whose pointer aims at what opened it. Derived popups fill its content.
//
//   const auto bubble = app->Popups().Open<PackInfoBubble>(pack);
//   bubble->RefreshArrow(card->GlobalPosition().x + card->Size().width / 2);
class BubblePopup : public ui::Popup {
 public:
  static void Describe(base::Description<BubblePopup>& type);

  // Pixels of the screen. Both take effect in the next update, when the bubble has its size.
  void RefreshArrow(float horizontalArrowPosition);  // negative: no pointer
  void SetVerticalPosition(float verticalPosition);  // of its lower edge
  void HidePointEndFromPopup();

 protected:
  void OnSizeChanged() override;

 private:
  std::shared_ptr<ui::Image> background, pointEnd;
  bool isAimed = false;
};

}  // namespace screens
