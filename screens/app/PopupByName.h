#pragma once

#include <string_view>

#include "ui/tree/Control.h"

namespace screens {

// Opens popups by the names of their classes, where a screen leads to another part of the game.
bool HasPopup(std::string_view className);           // whether the game knows it
ui::Control& OpenPopup(std::string_view className);  // over all that is open; throws when the game doesn't know it

}  // namespace screens
