#pragma once

#include <utility>

#include "ui/events/Events.h"

namespace screens {

// Has the phone's back key, Escape elsewhere, do something. What lies around the control doesn't hear of it then.
//
//   SafeSubscribe(Content().KeyDown(), OnBackKey({this, &CompetitionEndPopup::ClaimReward}));
inline auto OnBackKey(base::Callback<void()> action) {
  return [action = std::move(action)](ui::EventArgument& keyDown) {
    if (ui::KeyboardEvents::Down.GetContext(keyDown).keyCode != ui::KeyCode::Escape) return;
    keyDown.Consume();
    action();
  };
}

}  // namespace screens
