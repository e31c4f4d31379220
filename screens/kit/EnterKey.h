#pragma once

#include <utility>

#include "ui/events/Events.h"

namespace screens {

// Has Enter do what the button below a text field does.
//
//   SafeSubscribe(nameInput->KeyDown(), OnEnterKey({this, &NamePopup::Save}));
inline auto OnEnterKey(base::Callback<void()> action) {
  return [action = std::move(action)](ui::EventArgument& keyDown) {
    if (!ui::IsAnyEnter(ui::KeyboardEvents::Down.GetContext(keyDown).keyCode)) return;
    keyDown.Consume();
    action();
  };
}

}  // namespace screens
