#pragma once

#include "ui/controls/Button.h"

namespace screens {

// A message over the match. With a button it has to be read: until it is tapped, nobody may play.
class TutorialPopupMessage : public ui::Control {
 public:
  static void Describe(base::Description<TutorialPopupMessage>& type);

  // The offset is in design pixels, from that edge or from the middle.
  void ShowMessageTop(const std::string& text, bool hasNextButton, float verticalOffset);
  void ShowMessageMiddle(const std::string& text, bool hasNextButton, float verticalOffset);
  void ShowMessageBottom(const std::string& text, bool hasNextButton, float verticalOffset);
  void ShowMessage(const std::string& text, bool hasNextButton);  // where it was
  void HideMessage();

  bool IsOpened() const { return isOpened; }
  bool ShouldBlockControls() const { return shouldBlockControls; }  // some frames longer than it shows

 protected:
  void OnStartInRuntime() override;

 private:
  void Place(const ui::UiDimension& top, const ui::UiDimension& center, const ui::UiDimension& bottom);

  std::shared_ptr<ui::Image> bg;
  std::shared_ptr<ui::Label> messageLabel;
  std::shared_ptr<ui::Button> nextButton;
  bool isOpened = false, shouldBlockControls = false;
  int32_t shows = 0;
};

}  // namespace screens
