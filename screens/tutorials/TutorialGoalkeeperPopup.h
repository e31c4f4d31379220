#pragma once

#include "base/Routine.h"
#include "ui/overlays/Popup.h"

namespace screens {

// A short message with a button, below the goal that it is about. A tap on it or beside it closes it.
//
//   app->Popups().Open<TutorialGoalkeeperPopup>(message, buttonText);
class TutorialGoalkeeperPopup : public ui::Popup {
 public:
  static void Describe(base::Description<TutorialGoalkeeperPopup>& type);

  std::string Message, ButtonText;  // as they are when it starts

 protected:
  void OnConstructed(std::string message = "", std::string buttonText = "");
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  void ShowTexts();

  std::shared_ptr<ui::Label> info;
  std::shared_ptr<ui::Button> tapButton;
  std::shared_ptr<ui::Image> tapImage;
  base::Routine taps;
};

}  // namespace screens
