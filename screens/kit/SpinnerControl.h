#pragma once

#include "ui/controls/Image.h"
#include "ui/overlays/DisplayableControl.h"

namespace screens {

// Dims what lies under it and turns its icon while the game waits.
//
//   SpinnerControl::Spin();   over everything, and neither taps nor keys reach anything
//   SpinnerControl::Hide();   once for each Spin: it stays while anybody waits
class SpinnerControl : public ui::DisplayableControl {
 public:
  static void Describe(base::Description<SpinnerControl>& type);

  static void Spin();
  static void Hide();
  static bool IsSpinning();

 protected:
  void OnStart() override;

 private:
  std::shared_ptr<ui::Image> icon;
};

}  // namespace screens
