/*
 * Keeps the mails to everybody and to single users in one list that only grows, and for each login
 * how much of it he was told and what he did with which mail. Every method takes the lock first,
 * as they share both containers.
 */
#include "backend/game/Mailbox.h"

#include "core/json/JsonMapper.h"

namespace backend {

void Mailbox::Send(const std::string& mail) {
  const std::lock_guard guard(lock);
  letters.push_back({0, mail});
}

void Mailbox::SendTo(int64_t loginId, core::JsonData mail) {
  constexpr int32_t FirstId = 1'000'000;  // above those of mails to everybody
  const std::lock_guard guard(lock);
  // Letters are never removed, so the length gives a new id each time: with 4 in the list, the
  // next one gets 1000004.
  mail.Set("id", FirstId + int32_t(letters.size()));
  letters.push_back({loginId, mail.ToJson()});
}

std::optional<std::string> Mailbox::TakeNews(int64_t loginId) {
  const std::lock_guard guard(lock);
  User& user = users[loginId];
  // The length of the whole list is compared, so a letter to somebody else also makes this user's
  // list go out again.
  if (user.told == letters.size()) return std::nullopt;
  user.told = letters.size();

  core::JsonData list;
  for (const auto& [receiver, text] : letters) {
    if (receiver != 0 && receiver != loginId) continue;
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

std::vector<std::string> Mailbox::UnreadLettersTo(int64_t loginId) {
  const std::lock_guard guard(lock);
  const auto& states = users[loginId].states;
  std::vector<std::string> unread;
  for (const auto& [receiver, text] : letters)
    if (receiver == loginId && !states.contains(core::JsonMapper::ToObject(text)["id"].GetInt()))
      unread.push_back(text);
  return unread;
}

void Mailbox::Act(int64_t loginId, int32_t mailId, const std::string& action) {
  const std::lock_guard guard(lock);
  users[loginId].states[mailId] = action == "complete" ? "completed" : action;
}

}  // namespace backend
