#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// A message that a tap closes, once the user has had a second to see it.
class MessagePopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<MessagePopup>& type);

 protected:
  void OnConstructed(std::string titleText = {}, std::string messageText = {});
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Label> title, messageLabel, tapToContinue;
};

}  // namespace screens
