#pragma once

#include <memory>

#include "base/Event.h"

namespace model {
class PlayerDataWrapper;
}

// The lowest row of the player popup: a tile for each thing that can be done for him, and the panel that slides in
// above the row when the tile is tapped. The popup knows tiles and panels by these faces only, whatever they are for.
namespace screens {

class IPlayerPopup {
 public:
  virtual ~IPlayerPopup() = default;
  virtual void ResetPopup() = 0;  // closes its panels and shows him as he is now
};

class IPlayerTile {
 public:
  virtual ~IPlayerTile() = default;
  virtual void RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player) = 0;  // whenever he changes
  virtual void SetSelectedState(bool isSelected) = 0;                                   // while its panel is open
  virtual void SetBackgroundAlpha(float alpha) = 0;                                     // while the panel slides
};

class IPlayerPanel {
 public:
  virtual ~IPlayerPanel() = default;
  virtual void RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player, IPlayerPopup& popup) = 0;  // it opens
  // He has changed while it is open. What the user has chosen in it stays; it closes where nothing is left to do.
  virtual void Follow(const std::shared_ptr<model::PlayerDataWrapper>& player, IPlayerPopup& popup) {
    RefreshUi(player, popup);
  }

  base::Event<> OnCloseClicked;  // it wants to be closed
};

}  // namespace screens
