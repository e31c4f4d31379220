#pragma once

#include "model/mails/MailWrapper.h"
#include "model/state/GameModel.h"

namespace model {

// Surveys that wait for the user. They come as mails, and ModelUpdated tells of new ones.
class SurveyModel : public GameModel<SurveyModel> {
 public:
  using SurveyPtr = std::shared_ptr<const MailWrapper>;

  std::vector<SurveyPtr> QueuedSurveys() const;  // at most three

  void SurveyOpened(const MailWrapper& survey);
  void SurveySkipped(const MailWrapper& survey);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Unsubscribe() override;

 private:
  void OnMailsReceived();
  static void Finish(const MailWrapper& survey, int32_t eventId);

  std::vector<SurveyPtr> surveys;
};

}  // namespace model
