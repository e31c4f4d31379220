/*
 * Keeps the mails that the server pushes as JSON and tells it what the user does with them.
 * Initialize listens for the broadcast; each readable one replaces the whole list and then raises
 * OnMailsReceived. Marking a mail changes its status here first and then sends the action to the
 * world server.
 */
#include "services/mails/MailsModel.h"

#include "communication/session/HandlerCode.h"
#include "communication/session/HandlerDefinition.h"
#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "wire/messages/General.h"

namespace services {

using communication::HandlerCode;

static constexpr communication::UnicastDefinition<Communication::StringMessage> MailsBroadcast(
    HandlerCode::MAILS_BROADCAST);

// A literal text wins over the localization key. With neither, the caption is empty.
std::string Mail::ButtonCaption() const {
  return buttonText.empty() && !buttonLocalization.empty() ? content::QvLocalization::Get(buttonLocalization)
                                                           : buttonText;
}

// The quoted names are the keys looked for in the server's JSON, so they must change together with
// it.
void Mail::Describe(base::Description<Mail>& type) {
  type.Name("Mail").Field<&Mail::id>("id").Field<&Mail::type>("type").Field<&Mail::status>("status");
  type.Field<&Mail::title>("title").Field<&Mail::message>("message").Field<&Mail::buttonText>("buttonText");
  type.Field<&Mail::buttonLocalization>("buttonLocalization").Field<&Mail::buttonAction>("buttonAction");
  type.Field<&Mail::urlToOpen>("urlToOpen").Field<&Mail::visibility>("visibility");
  type.Field<&Mail::channels>("channels").Field<&Mail::tags>("tags");
}

void MailsModel::Initialize() {
  // The model is looked up when a message arrives, so the handler holds no pointer to one.
  MailsBroadcast.Hear([](const std::shared_ptr<Communication::StringMessage>& json) {
    if (json) Instance().OnMails(json->message);
  });
}

void MailsModel::Clear() {
  BaseModel::Clear();
  OnMailsReceived.Clear();
  mails.clear();
}

void MailsModel::OnMails(const std::string& json) {
  try {
    // The list is assigned only after the whole text was read. A failure therefore keeps the
    // former mails and returns before anybody is told of new ones.
    mails = core::JsonMapper::ToObject<std::vector<MailPtr>>(json);
  } catch (...) {
    return core::QvLog::FatalError("The mails can't be read", base::Exception::Current());
  }
  OnMailsReceived.Dispatch();
}

// The pointers are shared with the model, so marking a mail found here changes the model's own,
// until the next broadcast replaces the list.
std::vector<MailsModel::MailPtr> MailsModel::GetMailsFor(const std::string& visibility) const {
  std::vector<MailPtr> found;
  for (const MailPtr& mail : mails)
    if (mail->visibility == visibility) found.push_back(mail);
  return found;
}

void MailsModel::MarkAsRead(Mail& mail) {
  // Anything but "new" counts as read, so a completed mail does not fall back to "read".
  if (mail.IsRead()) return;
  mail.status = "read";
  Tell(mail, "read");
}

void MailsModel::MarkAsComplete(Mail& mail) {
  if (mail.status == "completed") return;
  // The status is "completed" but the action sent is "complete". A new mail can come here
  // directly, and then no "read" is sent.
  mail.status = "completed";
  Tell(mail, "complete");
}

void MailsModel::Tell(const Mail& mail, const char* action) {
  Communication::PostmanForwardUserActionRequest request;
  request.messageId = mail.id;
  request.action = action;
  communication::Session::Instance()[communication::ServerType::World]->Send(HandlerCode::MAIL_PERFORM_ACTION,
                                                                             &request);
}

}  // namespace services
