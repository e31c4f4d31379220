#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"
#include "base/Exception.h"
#include "core/QvLoggerSettings.h"

namespace core {

enum class LogLevel { Info, Warning, Error, Fatal };

// Filters by level and tag, formats lines, and tells the handlers of fatal errors. Where the lines go is up to the
// derived class. Every operation may be called from any thread.
//
// Logging an exception replaces its message by the line that was written.
class BaseLogger {
 public:
  // Message, stack trace and tag. It runs on the thread that reports the error.
  using FatalErrorDelegate = base::Callback<void(const std::string&, const std::string&, LogTag)>;

  virtual ~BaseLogger() = default;

  // What it returned stays as it was. To change a switch: copy, change, set.
  std::shared_ptr<const QvLoggerSettings> Settings() const;
  void SetSettings(QvLoggerSettings changed);
  // From a JSON text; what it doesn't name is as it was at the beginning. Throws a JsonException and changes nothing
  // where the text can't be read.
  void LoadSettings(std::string_view settingsJson);

  void Info(std::string_view message, LogTag tag = {});
  void Warning(std::string_view message, LogTag tag = {});
  void Error(std::string_view message, LogTag tag = {});
  void Error(std::string_view message, const base::Exception& exception, LogTag tag = {});

  // Never filtered. `callerInfo` is the stack of who ordered the work that failed, where that is another one.
  void FatalError(std::string_view message, LogTag tag = {}, std::string_view callerInfo = {});
  void FatalError(std::string_view message, const base::Exception& exception, LogTag tag = {},
                  std::string_view callerInfo = {});

  // Handlers run in the order in which they were added. Fatal errors that they cause themselves are written only.
  void AddFatalErrorHandler(FatalErrorDelegate handler);

 protected:
  virtual void DoLog(LogLevel level, const std::string& line) = 0;
  virtual void DoLogException(LogLevel level, const base::Exception& exception) = 0;

 private:
  FatalErrorDelegate HandlerAt(size_t index) const;
  void CallFatalErrorHandlers(std::string_view message, const base::Exception* exception, LogTag tag,
                              std::string_view callerInfo);

  mutable std::mutex lock;
  std::shared_ptr<const QvLoggerSettings> settings = std::make_shared<QvLoggerSettings>();
  std::vector<FatalErrorDelegate> fatalErrorHandlers;
};

}  // namespace core
