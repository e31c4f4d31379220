#pragma once

#include <cstdint>
#include <exception>
#include <string>

namespace football {

// What the guards of a match have swallowed. A player who can't decide goes on as he did, and the others play on, so a
// fault would hide behind them: tests demand that there is none.
//
//   context.guardedErrors.Guard([&] { humanoid.RequestAICommands(); });
class GuardedErrors {
 public:
  template <class Step>
  void Guard(Step step) {
    try {
      step();
    } catch (const std::exception& error) {
      if (count++ == 0) first = error.what();
    }
  }

  int32_t Count() const { return count; }
  const std::string& First() const { return first; }  // what was wrong the first time

 private:
  int32_t count = 0;
  std::string first;
};

}  // namespace football
