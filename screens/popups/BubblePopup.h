#pragma once

#include "ui/overlays/Popup.h"

namespace screens {

// A speech bubble as wide as the screen, whose pointer aims at what opened it. Derived popups fill its content.
//
//   app->Popups().Open<PackInfoBubblePopup>(pack)->PointAt(*card);
class BubblePopup : public ui::Popup {
 public:
  static void Describe(base::Description<BubblePopup>& type);

  void PointAt(ui::Control& target);  // from above. Until then it lies in the middle of the screen
  void HidePointEndFromPopup();

 protected:
  void OnSizeChanged() override;

 private:
  void HangAbove(const ui::Control& target);

  std::shared_ptr<ui::Image> pointEnd;
};

}  // namespace screens
