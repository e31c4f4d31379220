#pragma once

#include "ui/controls/Image.h"
#include "ui/overlays/DisplayableControl.h"

namespace screens {

// Dims what lies under it and turns its icon while the game waits.
//
//   SpinnerControl::Spin();   over everything, and neither taps nor keys reach anything
//   SpinnerControl::Hide();   once for each Spin: it stays while anybody waits
//   model.Buy(pack, SpinnerControl::Until(answered));   the same around a request
//
// One over everything shows itself only when the answer is late, as most come before anybody could see it.
class SpinnerControl : public ui::DisplayableControl {
 public:
  static void Describe(base::Description<SpinnerControl>& type);

  static void Spin();
  static void Hide();
  static bool IsSpinning();

  // Whoever gets the callback must call it once, whatever happens.
  template <class... Args>
  static base::Callback<void(Args...)> Until(base::Callback<void(Args...)> answered) {
    Spin();
    return [answered = std::move(answered)](Args... args) {
      Hide();
      if (answered) answered(std::forward<Args>(args)...);
    };
  }

 protected:
  void OnStart() override;

 private:
  void FadeIn();

  std::shared_ptr<ui::Group> wheelGroup;
  std::shared_ptr<ui::Image> icon;
};

}  // namespace screens
