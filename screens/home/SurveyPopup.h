#pragma once

#include "model/mails/MailWrapper.h"
#include "ui/controls/Button.h"
#include "ui/overlays/Popup.h"

namespace screens {

// Asks the user to take part in a survey, which opens in the browser. Closed with the back key, it comes again.
class SurveyPopup : public ui::Popup {
 public:
  using SurveyPtr = std::shared_ptr<const model::MailWrapper>;

  static void Describe(base::Description<SurveyPopup>& type);

  static void QueueAll();  // that wait in the model, until the user is free

 protected:
  void OnConstructed(SurveyPtr surveyMail = {});
  void OnStartInRuntime() override;

 private:
  void OnSurveyButtonClick();
  void OnSkip();

  std::shared_ptr<ui::Label> surveyTitleLabel, descriptionLabel;
  std::shared_ptr<ui::Button> surveyButton, skipButton;
  SurveyPtr survey;  // none in a preview
};

}  // namespace screens
