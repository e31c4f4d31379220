#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/controls/TextInput.h"
#include "ui/tree/SceneHolder.h"

// What is said to those who try the game out, and asked of them.
namespace screens {

// Greets them until they have a name.
class WelcomePopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<WelcomePopup>& type) {
    type.Name("WelcomePopup").Base<TellmarBlurFullscreenPopup>();
  }

 protected:
  void OnStartInRuntime() override;
};

// Asks for the name. Only the button at its end stores it, and tells VeskUserTestScreen.
class UserTestNamePopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<UserTestNamePopup>& type);

 protected:
  void OnStartInRuntime() override;

 private:
  void OnTextChanged(const std::string& newText) { SetCloseButtonEnabled(!newText.empty()); }
  void OnCloseButtonClicked();
  void SetCloseButtonEnabled(bool value);

  std::shared_ptr<ui::TextInput> nameTextInput;
};

// What isn't there yet. A tap beside it closes it.
class UserTestComingSoonPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<UserTestComingSoonPopup>& type) {
    type.Name("UserTestComingSoonPopup").Base<TellmarBlurFullscreenPopup>();
  }
};

// A page that isn't there yet.
class ComingSoonPage : public ui::UiSubScreen {
 public:
  static void Describe(base::Description<ComingSoonPage>& type) { type.Name("ComingSoonPage").Base<UiSubScreen>(); }
};

}  // namespace screens
