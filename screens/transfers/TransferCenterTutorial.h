#pragma once

#include "model/tutorials/TutorialModel.h"
#include "ui/controls/Button.h"

namespace screens {

// Until the user has done this lesson.
inline bool IsLearningToBid() {
  return !model::TutorialModel::Instance().IsFinished(model::TutorialType::TransferCenter);
}

// The lesson in which the user learns to bid, found by AttachLesson (screens/tutorials/ScreenLessons.h). One lies on
// the transfer centre, and another one on the popup of the auction that he opens.
class ITransferCenterTutorial {
 public:
  static constexpr const char* AddonName = "TransferCenterTutorialAddon";
  virtual ~ITransferCenterTutorial() = default;
  virtual void Setup(ui::Control& playerCard) = 0;  // the card to tap

  // From here on the lesson handles the bid button, writes the time into the label, and closes the popup.
  virtual void SetupForBid(ui::Button& bidButton, ui::Label& statusLabel, ui::Group& centerGroup,
                           base::Callback<void()> refresh, base::Callback<void()> close) = 0;
};

}  // namespace screens
