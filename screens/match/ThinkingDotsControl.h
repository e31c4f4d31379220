#pragma once

#include "match/FootballTypes.h"
#include "ui/controls/Image.h"

namespace screens {

// Three dots that blink over a player of the opponent who thinks: white before a pass, red before a shot.
class ThinkingDotsControl : public ui::Control {
 public:
  static void Describe(base::Description<ThinkingDotsControl>& type);

  void Show(match::Vector3 playerPosition, bool isShooting);
  void Hide() { SetSmartAlpha(0); }
  void Tick();  // in each frame

 private:
  std::shared_ptr<ui::Image> dot0, dot1, dot2;
  match::Vector3 position;
  double shownSince = 0;
};

}  // namespace screens
