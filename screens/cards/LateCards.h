#pragma once

#include "ui/lists/LateRows.h"

namespace screens {

// For lists of a whole squad, which may have a thousand players: their cards are made when they come near the view.
inline void UseLateCards(ui::ListControl& list, std::shared_ptr<ui::ListItemInstantiator> cards) {
  ui::LateRows::Use(list, std::move(cards), {ui::ScaledPixels(185), ui::ScaledPixels(200)});
}

}  // namespace screens
