#pragma once

#include "ui/tree/Control.h"

namespace screens {

class PlayerIndicatorController;

// What hangs over the players of a match. It keeps below a notch.
class MatchHUD : public ui::Control {
 public:
  static void Describe(base::Description<MatchHUD>& type);

  PlayerIndicatorController& PlayerIndicators() const { return *playerIndicatorController; }

 private:
  std::shared_ptr<PlayerIndicatorController> playerIndicatorController;
};

}  // namespace screens
