#pragma once

#include "core/QvDelegate.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// The user's stadium, where a tap begins the next match.
class HomeStadiumSmallControl : public ui::Control {
 public:
  static void Describe(base::Description<HomeStadiumSmallControl>& type);

  core::QvDelegate<> PlayClicked{"PlayClicked"};

  void SetStadium(int32_t stadiumLevel);  // from 1; the training ground until the first lessons are over

 protected:
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<ui::Image> arenaImage;
  std::shared_ptr<ui::Label> arenaName;
  std::shared_ptr<ui::Group> playButton;
};

}  // namespace screens
