#pragma once

#include "ui/controls/TextInput.h"
#include "ui/overlays/Popup.h"

namespace screens {

// Where developers type commands, and read what became of them. What is typed so far finds the commands that it may
// become, with what they take.
class ConsolePopup : public ui::Popup {
 public:
  static void Describe(base::Description<ConsolePopup>& type);

 protected:
  void OnStartInRuntime() override;

 private:
  void OnCommandTextChanged();
  void OnSubmitClicked();

  std::shared_ptr<ui::TextInput> commandInput;
  std::shared_ptr<ui::Button> submitButton;
  std::shared_ptr<ui::Label> logMessage;
};

}  // namespace screens
