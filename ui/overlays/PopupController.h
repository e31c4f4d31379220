#pragma once

#include <deque>
#include <memory>

#include "core/registry/GenericMonoSingleton.h"

namespace ui {

// A popup that others may open over, as if it weren't there: the one in which the user chooses a game.
class IGameModePopup {
 public:
  virtual ~IGameModePopup() = default;
};

// Popups that wait for a quiet moment: recaps, promotions and the like. They open one at a time, once the user is on
// the main screen, has finished the tutorial, has closed everything else and is in no gesture: whoever lifts a player
// or scrolls ends that first.
//
//   struct RecapData : PopupController::PopupData { ... };
//   PopupController::Instance().ShowPopup(std::make_shared<RecapData>(league));
class PopupController : public core::GenericMonoSingleton<PopupController> {
 public:
  class PopupData {
   public:
    virtual ~PopupData() = default;
    virtual void Show() = 0;
    virtual bool IsValid() const = 0;                 // when its turn has come; otherwise it is dropped
    virtual bool ShouldShow() const { return true; }  // while not, it lets others pass
    virtual bool ComesLast() const { return false; }  // whatever else is queued goes first, as news before offers
  };

  // One whose Show fails stays the first until something else is queued.
  void ShowPopup(std::shared_ptr<PopupData> data, bool setToBeFirst = false);
  template <class T>
  void ClearPopupData() {
    std::erase_if(popupData, [](const auto& data) { return dynamic_cast<const T*>(data.get()) != nullptr; });
    Restart();
  }

  // The game tells how far the tutorial is. Until then nothing holds popups up.
  static void SetTutorialCheck(base::Callback<bool()> isFinished);

  static bool AllConditionsFulfilled();
  static bool IsOnMainScene();
  static bool IsTutorialFinished();
  static bool AreAllPopupsClosed();

 private:
  void Restart();
  base::Routine ShowAll();
  void ShowNext();

  std::deque<std::shared_ptr<PopupData>> popupData;
};

}  // namespace ui
