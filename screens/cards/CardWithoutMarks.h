#pragma once

#include "screens/cards/PlayerCardControl.h"
#include "ui/lists/ListItemInstantiator.h"

namespace screens {

// Leaves a card without marks: it shows who he is, and nothing of how he does.
inline void HideMarks(PlayerCardControl& card) {
  card.HideOutline = card.HidePlayerStamina = card.HideOverlay = card.HideCanBeTrained = card.IgnoreLineup = true;
}

// Such cards for lists.
//
//   list->SetItemInstantiator(CardsWithoutMarks([](PlayerCardControl& card) { card.ShowBaseOVR = true; }));
inline std::shared_ptr<ui::ListItemInstantiator> CardsWithoutMarks(
    base::Callback<void(PlayerCardControl&)> change = {}) {
  return ui::ListItemInstantiator::Get<PlayerCardControl>(
      [change = std::move(change)](const base::Value&) -> std::shared_ptr<ui::ListItem> {
        const auto card = ui::Create<PlayerCardControl>();
        HideMarks(*card);
        if (change) change(*card);
        return card;
      });
}

}  // namespace screens
