#include "core/QvLog.h"

#include "core/HostraQvLoggerImpl.h"

namespace core {
namespace {

struct Installed {
  std::mutex lock;
  std::shared_ptr<BaseLogger> logger = std::make_shared<HostraQvLoggerImpl>();
};

// Never destroyed: whatever ends last may still report.
Installed& TheInstalled() {
  static auto& installed = *new Installed;
  return installed;
}

}  // namespace

void QvLog::Initialize(std::shared_ptr<BaseLogger> logger) {
  if (!logger) logger = std::make_shared<HostraQvLoggerImpl>();
  const std::lock_guard guard(TheInstalled().lock);
  TheInstalled().logger.swap(logger);
}

std::shared_ptr<BaseLogger> QvLog::Logger() {
  const std::lock_guard guard(TheInstalled().lock);
  return TheInstalled().logger;
}

void QvLog::AddFatalErrorHandler(BaseLogger::FatalErrorDelegate handler) {
  Logger()->AddFatalErrorHandler(std::move(handler));
}

void QvLog::Error(std::string_view message, LogTag tag) { Logger()->Error(message, tag); }

void QvLog::Error(std::string_view message, const base::Exception& exception, LogTag tag) {
  Logger()->Error(message, exception, tag);
}

void QvLog::FatalError(std::string_view message, LogTag tag, std::string_view callerInfo) {
  Logger()->FatalError(message, tag, callerInfo);
}

void QvLog::FatalError(std::string_view message, const base::Exception& exception, LogTag tag,
                       std::string_view callerInfo) {
  Logger()->FatalError(message, exception, tag, callerInfo);
}

void QvLog::FatalError(const base::Exception& exception, LogTag tag, std::string_view callerInfo) {
  Logger()->FatalError({}, exception, tag, callerInfo);
}

}  // namespace core
