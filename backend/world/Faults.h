#pragma once

#include <chrono>
#include <deque>
#include <mutex>
#include <optional>

namespace backend {

// What the server does wrong on purpose, for tests. All of it is used up by happening once.
//
//   server.faults.Set({.cutAfterSending = 40});
struct Faults {
  enum class Answer { Right, Dropped, Garbled, AfterTheNext };

  // In bytes from now on, over all connections.
  std::optional<int64_t> cutAfterSending = {};
  std::optional<int64_t> cutAfterReceiving = {};
  int cuts = 1;              // the next connections break after as many bytes
  bool isCutPolite = false;  // the client may read what was sent before; else the connection is reset

  std::deque<Answer> nextAnswers = {};   // not to questions for the time
  std::chrono::milliseconds delay = {};  // before the next thing that is sent
};

// Shared by all connections.
class FaultPlan {
 public:
  void Set(Faults value);
  bool HasCut() const;  // since the last Set

  struct Share {
    size_t count;  // of the bytes that still get through
    bool isCut;
    bool isPolite;
  };
  Share Sending(size_t count) { return Take(faults.cutAfterSending, count); }
  Share Receiving(size_t count) { return Take(faults.cutAfterReceiving, count); }

  Faults::Answer NextAnswer();
  std::chrono::milliseconds TakeDelay();

 private:
  Share Take(std::optional<int64_t>& left, size_t count);

  mutable std::mutex lock;
  Faults faults;
  std::optional<int64_t> cutDistance;
  bool hasCut = false;
};

}  // namespace backend
