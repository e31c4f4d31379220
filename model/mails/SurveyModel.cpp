/*
 * Turns popup mails into surveys. Each mail update rebuilds the list from the unread mails and
 * tells listeners; QueuedSurveys picks from it, and opening or skipping a survey marks its mail as
 * read and tracks an event. Login subscribes, and Unsubscribe undoes that.
 */
#include "model/mails/SurveyModel.h"

#include "services/analytics/QvAnalytics.h"

namespace model {

using services::MailsModel;

void SurveyModel::InitializeWithLoginResponse(const LoginResponse&) {
  MailsModel::Instance().OnMailsReceived += {this, &SurveyModel::OnMailsReceived};
}

void SurveyModel::Unsubscribe() {
  MailsModel::Instance().OnMailsReceived -= {this, &SurveyModel::OnMailsReceived};
  surveys.clear();  // the next user has mails of his own
}

void SurveyModel::OnMailsReceived() {
  surveys.clear();
  for (const auto& mail : MailsModel::Instance().GetMailsFor("popup"))
    if (!mail->IsRead()) surveys.push_back(std::make_shared<MailWrapper>(mail));
  DispatchModelUpdated();
}

std::vector<SurveyModel::SurveyPtr> SurveyModel::QueuedSurveys() const {
  constexpr size_t MostAtOnce = 3;
  // The status is asked anew at each call, so surveys that are no longer new drop out. Of five new
  // ones the first three are returned, in the order of the mails.
  std::vector<SurveyPtr> queued;
  for (const auto& survey : surveys)
    if (survey->IsNew() && queued.size() < MostAtOnce) queued.push_back(survey);
  return queued;
}

void SurveyModel::SurveyOpened(const MailWrapper& survey) { Finish(survey, 7201); }
void SurveyModel::SurveySkipped(const MailWrapper& survey) { Finish(survey, 7202); }

void SurveyModel::Finish(const MailWrapper& survey, int32_t eventId) {
  survey.MarkAsRead();
  services::QvAnalytics::Track(
      services::AnalyticsEvent(eventId).Add("survey_id", survey.Id()).Add("survey_address", survey.UrlToOpen()));
}

}  // namespace model
