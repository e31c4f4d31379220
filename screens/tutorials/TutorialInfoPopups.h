#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Explains something of the match on a page, with a picture. Its button works once there was time to look at it.
class TutorialInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<TutorialInfoPopup>& type);

 protected:
  void OnStartInRuntime() override;

 private:
  virtual ui::Button& OkButton() const = 0;
};

// Whom the user plays.
class TutorialSwitchPlayerPopup : public TutorialInfoPopup {
 public:
  static void Describe(base::Description<TutorialSwitchPlayerPopup>& type);

 private:
  ui::Button& OkButton() const override { return *okButton; }
  std::shared_ptr<ui::Button> okButton;
};

// What decides tackles.
class TutorialTackleChancePopup : public TutorialInfoPopup {
 public:
  static void Describe(base::Description<TutorialTackleChancePopup>& type);

 private:
  ui::Button& OkButton() const override { return *okButton; }
  std::shared_ptr<ui::Button> okButton;
};

}  // namespace screens
