#pragma once

#include "core/BaseLogger.h"

namespace core {

// The one channel through which all rooms report. From any thread.
//
//   QvLog::Logger()->Info("42 files", "FileCache");
//   QvLog::FatalError("No squad for the match", exception, "Match");
//
// Broken invariants are fatal errors: they are reported, and processing goes on.
class QvLog {
 public:
  // Start-up installs the logger before all else. Without one, lines go to the console.
  static void Initialize(std::shared_ptr<BaseLogger> logger);
  static std::shared_ptr<BaseLogger> Logger();

  static void AddFatalErrorHandler(BaseLogger::FatalErrorDelegate handler);

  static void Error(std::string_view message, LogTag tag = {});
  static void Error(std::string_view message, const base::Exception& exception, LogTag tag = {});
  static void FatalError(std::string_view message, LogTag tag = {}, std::string_view callerInfo = {});
  static void FatalError(std::string_view message, const base::Exception& exception, LogTag tag = {},
                         std::string_view callerInfo = {});
  static void FatalError(const base::Exception& exception, LogTag tag = {}, std::string_view callerInfo = {});
};

// Reports under one tag.
class QvLogger {
 public:
  explicit QvLogger(std::string tag) : tag(std::move(tag)) {}

  const std::string& Tag() const { return tag; }

  void Error(std::string_view message) const { QvLog::Error(message, tag); }
  void Error(std::string_view message, const base::Exception& exception) const {
    QvLog::Error(message, exception, tag);
  }
  void FatalError(std::string_view message, std::string_view callerInfo = {}) const {
    QvLog::FatalError(message, tag, callerInfo);
  }
  void FatalError(std::string_view message, const base::Exception& exception, std::string_view callerInfo = {}) const {
    QvLog::FatalError(message, exception, tag, callerInfo);
  }
  void FatalError(const base::Exception& exception, std::string_view callerInfo = {}) const {
    QvLog::FatalError(exception, tag, callerInfo);
  }

 private:
  std::string tag;
};

}  // namespace core
