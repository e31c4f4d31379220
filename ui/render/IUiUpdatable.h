#pragma once

namespace ui {

// Ticks with every frame of the UI. Controls and addons that are one do so from their start to their end.
class IUiUpdatable {
 public:
  virtual ~IUiUpdatable() = default;
  virtual void Update(float deltaSeconds) = 0;       // in the game's time: it stands still with the match
  virtual bool IsFinished() const { return false; }  // ticks no more
};

}  // namespace ui
