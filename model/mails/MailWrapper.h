#pragma once

#include "services/mails/MailsModel.h"

namespace model {

// A mail as screens show it. It always tells what the mail's state is now.
class MailWrapper {
 public:
  explicit MailWrapper(services::MailsModel::MailPtr mail) : mail(std::move(mail)) {}

  int32_t Id() const { return mail->id; }
  const std::string& ContentType() const { return mail->type; }  // "message", "survey" or "reward"
  const std::vector<std::string>& Channels() const { return mail->channels; }
  const std::vector<std::string>& Tags() const { return mail->tags; }
  const std::string& Title() const { return mail->title; }
  const std::string& Message() const { return mail->message; }
  std::string ButtonCaption() const { return mail->ButtonCaption(); }
  const std::string& Action() const { return mail->buttonAction; }
  const std::string& UrlToOpen() const { return mail->urlToOpen; }

  const std::string& Status() const { return mail->status; }
  void SetStatus(const std::string& value) { mail->status = value; }  // here only
  bool IsNew() const { return Status() == "new"; }
  bool IsRead() const { return Status() == "read" || IsCompleted(); }
  bool IsCompleted() const { return Status() == "completed"; }

  bool IsInboxMail() const;
  bool IsPopup() const { return true; }
  bool IsSurvey() const { return true; }
  bool HasButton() const;

  // The server learns of it.
  void MarkAsRead() const { services::MailsModel::Instance().MarkAsRead(*mail); }
  void MarkAsComplete() const { services::MailsModel::Instance().MarkAsComplete(*mail); }

  void GoToUrl() const;  // in the device's browser

 private:
  services::MailsModel::MailPtr mail;
};

}  // namespace model
