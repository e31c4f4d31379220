#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "core/QvLog.h"

namespace core {

// While it lives, what is logged goes here instead of the console, without the time in front: "Error [UI] No skin".
class LogRecorder {
 public:
  LogRecorder() { QvLog::Initialize(logger); }
  ~LogRecorder() { QvLog::Initialize(nullptr); }
  LogRecorder(const LogRecorder&) = delete;
  LogRecorder& operator=(const LogRecorder&) = delete;

  // Since the last call.
  std::vector<std::string> Take() {
    const std::lock_guard guard(logger->lock);
    return std::exchange(logger->lines, {});
  }

 private:
  struct Recorder : BaseLogger {
    void DoLog(LogLevel level, const std::string& line) override {
      static constexpr const char* Names[] = {"Info ", "Warning ", "Error ", "Fatal "};
      const std::lock_guard guard(lock);
      lines.push_back(Names[int(level)] + line.substr(sizeof("HH:mm:ss.fff")));
    }
    void DoLogException(LogLevel level, const base::Exception& exception) override {
      DoLog(level, exception.Message());
    }

    std::mutex lock;
    std::vector<std::string> lines;
  };

  std::shared_ptr<Recorder> logger = std::make_shared<Recorder>();
};

}  // namespace core
