#pragma once

#include "match/feedback/Feedback.h"
#include "ui/controls/Label.h"
#include "ui/motion/Animation.h"

namespace screens {

// One word about what the user just did. It fades away after a moment.
class MatchToastMessage : public ui::Control, public match::IMatchToast {
 public:
  static void Describe(base::Description<MatchToastMessage>& type);

  void ShowMessage(const std::string& text, base::Color color, match::Vector2 position) override;
  void HideMessage();

 protected:
  void OnConstructed();

 private:
  std::shared_ptr<ui::Label> message;
  std::shared_ptr<ui::Animation> fade = std::make_shared<ui::Animation>();
};

}  // namespace screens
