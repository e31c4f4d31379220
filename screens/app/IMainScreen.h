#pragma once

#include <string>

#include "ui/tree/Control.h"

namespace screens {

// What popups have to know of the main screen, over which most of them stand. Before the user is there, there is none.
class IMainScreen {
 public:
  static IMainScreen* Instance() { return instance; }

  virtual ui::Control& Root() = 0;
  virtual ui::Control& SubScreenRoot() = 0;  // of the tab that shows
  virtual ui::EventProperty NavigationClick() = 0;
  // The source of the picture that was there before.
  virtual std::string ChangeBackground(const std::string& source) = 0;
  virtual void ToggleBadgeHolder(bool visible) = 0;  // it shows only while no popup is open
  virtual void ToggleNavigation(bool visible) = 0;   // its tabs make room for those of a popup

  // --- Its header
  virtual float HeaderHeight() const = 0;
  virtual float InitialHeaderPosition() const = 0;
  virtual void SetHeaderOffset(float y, float alpha) = 0;
  virtual void ResetHeaderOffset() = 0;
  virtual void HideWeeklyBuffs() = 0;
  virtual void RestoreWeeklyBuffs() = 0;

 protected:
  IMainScreen() { instance = this; }
  virtual ~IMainScreen() {
    if (instance == this) instance = nullptr;
  }

 private:
  static inline IMainScreen* instance = nullptr;
};

}  // namespace screens
