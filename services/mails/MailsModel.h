#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Describe.h"
#include "core/QvDelegate.h"
#include "core/registry/GenericSingletonEventDispatcher.h"

namespace services {

// A message that the game shows its user: news, a survey, a present.
struct Mail {
  int32_t id = 0;
  std::string type;
  std::string status;  // "new", "read" or "completed"
  std::string title;
  std::string message;
  std::string buttonText;          // or
  std::string buttonLocalization;  // the key of one
  std::string buttonAction;
  std::string urlToOpen;
  std::string visibility;  // "popup" and the like: where it is shown
  std::vector<std::string> channels;
  std::vector<std::string> tags;

  bool IsRead() const { return status != "new"; }
  std::string ButtonCaption() const;

  static void Describe(base::Description<Mail>& type);
};

// The mails that the server pushes, and what the user did with them.
class MailsModel : public core::BaseModel<MailsModel> {
 public:
  using MailPtr = std::shared_ptr<Mail>;

  void Initialize();  // at every login: the sessions are new ones
  void Clear() override;

  std::vector<MailPtr> GetMailsFor(const std::string& visibility) const;
  void MarkAsRead(Mail& mail);
  void MarkAsComplete(Mail& mail);

  core::QvDelegate<> OnMailsReceived{"OnMailsReceived"};

 private:
  void OnMails(const std::string& json);
  static void Tell(const Mail& mail, const char* action);

  std::vector<MailPtr> mails;
};

}  // namespace services
