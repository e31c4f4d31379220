#pragma once

#include <cstdint>
#include <string>

#include "wire/Record.h"

namespace backend {

// Who speaks: one for each session.
struct Caller {
  int64_t loginId = 0;  // 0 before the login
  std::string deviceId = {};
  std::string gameRun = {};  // the same for each login until the game ends there
};

// What the game needs of those who are connected.
class Sessions {
 public:
  // Whether he plays on another device than the caller's, whose earlier session may not have ended yet.
  virtual bool IsOnline(int64_t loginId, const Caller& except) = 0;
  virtual void End(int64_t loginId, const Caller& except) = 0;
  virtual void Push(int64_t loginId, int32_t handlerCode, Communication::Bytes payload) = 0;

 protected:
  ~Sessions() = default;
};

}  // namespace backend
