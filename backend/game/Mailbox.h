#pragma once

#include <cstdint>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "core/json/JsonData.h"

namespace backend {

// Mails to users, and what each of them did with his. From any thread.
class Mailbox {
 public:
  // {"id": 1, "title": "News", "visibility": "popup", ...} as the game reads them.
  void Send(const std::string& mail);
  void SendTo(int64_t loginId, core::JsonData mail);  // it gets an id

  // The user's mails as a JSON list, if something came since he was told last.
  std::optional<std::string> TakeNews(int64_t loginId);
  void ForgetWhatWasTold(int64_t loginId);  // he has logged in anew

  // What was sent to him alone and he hasn't read, so that it can be sent again when the server has ended.
  std::vector<std::string> UnreadLettersTo(int64_t loginId);

  // "read" or "complete".
  void Act(int64_t loginId, int32_t mailId, const std::string& action);

 private:
  struct User {
    std::map<int32_t, std::string> states;  // by the mail's id
    size_t told = 0;
  };

  struct Letter {
    int64_t loginId;  // 0: for everybody
    std::string mail;
  };

  std::mutex lock;
  std::vector<Letter> letters;
  std::map<int64_t, User> users;
};

}  // namespace backend
