#pragma once

#include "ui/lists/ScrollView.h"
#include "ui/overlays/Popup.h"

namespace ui {

// Shows testers what went wrong, and copies it for their report.
class FatalErrorPopup : public Popup {
 public:
  static void Describe(base::Description<FatalErrorPopup>& type);

  // For UiSettingsCreator::SetErrorPopup.
  static std::shared_ptr<Control> Open(Application& app, const std::string& message, const std::string& title);

  Label& ErrorLabel() const { return *errorLabel; }
  Button& OkButton() const { return *okButton; }

  void Init(const std::string& message, const std::string& title);

 protected:
  void CreateParts();
  void OnConstructed();

 private:
  std::shared_ptr<Label> errorLabel;
  std::shared_ptr<Button> okButton;
};

}  // namespace ui
