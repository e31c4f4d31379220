#include "backend/game/Mailbox.h"

#include "core/json/JsonMapper.h"

namespace backend {

void Mailbox::Send(const std::string& mail) {
  const std::lock_guard guard(lock);
  mails.push_back(mail);
}

std::optional<std::string> Mailbox::TakeNews(int64_t loginId) {
  const std::lock_guard guard(lock);
  User& user = users[loginId];
  if (user.told == mails.size()) return std::nullopt;
  user.told = mails.size();

  core::JsonData list;
  for (const std::string& text : mails) {
    core::JsonData mail = core::JsonMapper::ToObject(text);
    const auto state = user.states.find(mail["id"].GetInt());
    mail.Set("status", state == user.states.end() ? "new" : state->second);
    list.Add(mail);
  }
  return list.ToJson();
}

void Mailbox::ForgetWhatWasTold(int64_t loginId) {
  const std::lock_guard guard(lock);
  users[loginId].told = 0;
}

void Mailbox::Act(int64_t loginId, int32_t mailId, const std::string& action) {
  const std::lock_guard guard(lock);
  users[loginId].states[mailId] = action == "complete" ? "completed" : action;
}

}  // namespace backend
