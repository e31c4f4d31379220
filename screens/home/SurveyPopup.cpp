/*
 * Queues the surveys waiting in the model and shows each in a popup of its own. The queued data
 * holds the survey and hands it to the popup, which stores it on construction and fills its texts
 * at the start. The buttons and the background then report to the survey model whether it was
 * opened or skipped.
 */
#include "screens/home/SurveyPopup.h"

#include "model/mails/SurveyModel.h"
#include "platform/device/AddressOpener.h"
#include "services/analytics/QvAnalytics.h"
#include "ui/overlays/PopupController.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr int32_t SurveyShownEvent = 7200;

struct SurveyPopupData : ui::PopupController::PopupData {
  explicit SurveyPopupData(SurveyPopup::SurveyPtr survey) : survey(std::move(survey)) {}
  void Show() override { base::Deref(ui::Application::CurrentApp()).Popups().Open<SurveyPopup>(survey); }
  // A survey that has been read while waiting in the queue no longer counts as valid.
  bool IsValid() const override { return !survey->IsRead(); }

  const SurveyPopup::SurveyPtr survey;
};

}  // namespace

void SurveyPopup::Describe(base::Description<SurveyPopup>& type) {
  using Self = SurveyPopup;
  type.Name("SurveyPopup").Base<Popup>();
  ui::SkinParts<&Self::surveyTitleLabel, &Self::descriptionLabel, &Self::surveyButton, &Self::skipButton>(type);
}

void SurveyPopup::QueueAll() {
  auto& controller = ui::PopupController::Instance();
  controller.ClearPopupData<SurveyPopupData>();  // each waits once
  for (const SurveyPtr& survey : model::SurveyModel::Instance().QueuedSurveys())
    controller.ShowPopup(std::make_shared<SurveyPopupData>(survey));
}

void SurveyPopup::OnConstructed(SurveyPtr surveyMail) {
  Popup::OnConstructed();
  survey = std::move(surveyMail);
  SafeSubscribe(surveyButton->Click(), {this, &SurveyPopup::OnSurveyButtonClick});
  SafeSubscribe(skipButton->Click(), {this, &SurveyPopup::OnSkip});
  // A tap beside the popup counts as skipping, just like the button.
  SafeSubscribe(BackgroundDisabler().Click(), {this, &SurveyPopup::OnSkip});
}

void SurveyPopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  // Without a survey the skin's own texts stay, and nothing is tracked.
  if (!survey) return;
  surveyTitleLabel->SetText(survey->Title());
  descriptionLabel->SetText(survey->Message());
  // An empty caption leaves the button's text as the skin has it.
  if (const std::string caption = survey->ButtonCaption(); !caption.empty()) surveyButton->SetText(caption);
  services::QvAnalytics::Track(services::AnalyticsEvent(SurveyShownEvent)
                                   .Add("survey_id", survey->Id())
                                   .Add("survey_address", survey->UrlToOpen()));
  if (survey->UrlToOpen().empty()) survey->MarkAsRead();  // it only tells something, however it is closed
}

void SurveyPopup::OnSurveyButtonClick() {
  // With no page to open, the button does the same as skipping.
  if (survey && survey->UrlToOpen().empty()) return OnSkip();
  if (survey) {
    // The model is told first, before the browser is asked to open the page.
    model::SurveyModel::Instance().SurveyOpened(*survey);
    platform::Addresses().OpenWebPage(survey->UrlToOpen());
  }
  Close();
}

void SurveyPopup::OnSkip() {
  if (survey) model::SurveyModel::Instance().SurveySkipped(*survey);
  Close();
}

}  // namespace screens
