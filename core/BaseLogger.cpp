#include "core/BaseLogger.h"

#include <algorithm>
#include <cstdio>

#include "base/CallStack.h"
#include "base/DateTime.h"
#include "base/Text.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "platform/StackReader.h"
#include "platform/frame/Clock.h"

namespace core {
namespace {

thread_local bool fatalErrorHandlersExecuting = false;

bool IsBlank(std::string_view text) { return base::Trim(text).empty(); }

std::string LocalTime() {
  const base::DateTime now = platform::UtcNow().ToLocal();
  char text[24];
  std::snprintf(text, sizeof(text), "%02d:%02d:%02d.%03d ", now.Hour(), now.Minute(), now.Second(), now.Millisecond());
  return text;
}

// "[Tag] message: message of the exception"
std::string Body(std::string_view message, LogTag tag, const base::Exception* exception) {
  std::string text;
  if (tag && !IsBlank(*tag)) text.append("[").append(*tag).append("] ");

  const std::string_view raw = exception ? std::string_view(exception->Message()) : std::string_view();
  if (IsBlank(message) && IsBlank(raw)) return text + "(Log message isn't specified.)";
  if (!IsBlank(message)) text += message;
  if (!IsBlank(message) && !IsBlank(raw)) text += ": ";
  if (!IsBlank(raw)) text += raw;
  return text;
}

std::string Line(std::string_view message, LogTag tag, const base::Exception* exception,
                 std::string_view callerInfo = {}) {
  std::string line = LocalTime() + Body(message, tag, exception);
  if (IsBlank(callerInfo)) return line;
  return line.append("\n------- Original Caller Info Start ------\n")
      .append(callerInfo)
      .append("\n------- Original Caller Info End --------");
}

// Whether an earlier report has written all of this into the error's own message. One that is reported every frame
// would grow without end.
bool IsTold(std::string_view message, LogTag tag, const base::Exception& exception) {
  const std::string_view told = exception.Message();
  const bool hasTime = told.size() > 12 && told[2] == ':' && told[5] == ':' && told[8] == '.' && told[12] == ' ';
  const auto holds = [told](std::string_view text) { return IsBlank(text) || told.find(text) != told.npos; };
  return hasTime && holds(message) && holds(tag.value_or(""));
}

// The stacks of the inner errors first, then where it was reported and who ordered the work.
std::string CreateFullStackTrace(const base::Exception* exception, const base::CallStack& reporter,
                                 std::string_view callerInfo) {
  std::string trace;
  for (const base::Exception* error = exception; error; error = error->Inner())
    trace = error->StackTrace() + "\n" + trace;
  trace += reporter.Text();
  if (!IsBlank(callerInfo)) trace.append("\nOriginal.CallerInfo()\n").append(callerInfo);
  return trace;
}

}  // namespace

std::shared_ptr<const QvLoggerSettings> BaseLogger::Settings() const {
  const std::lock_guard guard(lock);
  return settings;
}

void BaseLogger::SetSettings(QvLoggerSettings changed) {
  auto next = std::make_shared<const QvLoggerSettings>(std::move(changed));
  const std::lock_guard guard(lock);
  settings.swap(next);
}

void BaseLogger::LoadSettings(std::string_view settingsJson) {
  SetSettings(JsonMapper::ToObject<QvLoggerSettings>(settingsJson));
}

void BaseLogger::Info(std::string_view message, LogTag tag) {
  if (Settings()->CanLogInfo(tag)) DoLog(LogLevel::Info, Line(message, tag, nullptr));
}

void BaseLogger::Warning(std::string_view message, LogTag tag) {
  if (Settings()->CanLogWarning(tag)) DoLog(LogLevel::Warning, Line(message, tag, nullptr));
}

void BaseLogger::Error(std::string_view message, LogTag tag) {
  if (Settings()->CanLogError(tag)) DoLog(LogLevel::Error, Line(message, tag, nullptr));
}

void BaseLogger::Error(std::string_view message, const base::Exception& exception, LogTag tag) {
  if (!Settings()->CanLogError(tag)) return;
  base::Exception logged = exception;
  if (!IsTold(message, tag, exception)) logged.SetMessage(Line(message, tag, &exception));
  DoLogException(LogLevel::Error, logged);
}

void BaseLogger::FatalError(std::string_view message, LogTag tag, std::string_view callerInfo) {
  DoLog(LogLevel::Fatal, Line(message, tag, nullptr, callerInfo));
  CallFatalErrorHandlers(message, nullptr, tag, callerInfo);
}

void BaseLogger::FatalError(std::string_view message, const base::Exception& exception, LogTag tag,
                            std::string_view callerInfo) {
  CallFatalErrorHandlers(message, &exception, tag, callerInfo);  // while the exception still has its own message
  base::Exception logged = exception;
  if (!IsTold(message, tag, exception)) logged.SetMessage(Line(message, tag, &exception, callerInfo));
  DoLogException(LogLevel::Fatal, logged);
}

void BaseLogger::AddFatalErrorHandler(FatalErrorDelegate handler) {
  const std::lock_guard guard(lock);
  if (std::find(fatalErrorHandlers.begin(), fatalErrorHandlers.end(), handler) == fatalErrorHandlers.end())
    fatalErrorHandlers.push_back(std::move(handler));
}

BaseLogger::FatalErrorDelegate BaseLogger::HandlerAt(size_t index) const {
  const std::lock_guard guard(lock);
  return index < fatalErrorHandlers.size() ? fatalErrorHandlers[index] : nullptr;
}

void BaseLogger::CallFatalErrorHandlers(std::string_view message, const base::Exception* exception, LogTag tag,
                                        std::string_view callerInfo) {
  if (fatalErrorHandlersExecuting || !HandlerAt(0)) return;
  platform::ReportWithStack([this, alive = QvLog::Logger(), reporter = base::CallStack::Capture(1),
                             text = (exception ? exception->TypeName() + ": " : "") + Body(message, tag, exception),
                             error = exception ? std::optional(*exception) : std::nullopt,
                             ownTag = std::optional<std::string>(tag), callerInfo = std::string(callerInfo)] {
    fatalErrorHandlersExecuting = true;
    const std::string stackTrace = CreateFullStackTrace(error ? &*error : nullptr, reporter, callerInfo);
    for (size_t i = 0; const auto handler = HandlerAt(i); ++i) {  // a handler may add another one
      try {
        handler(text, stackTrace, ownTag);
      } catch (...) {
        Error("Exception caught while executing a FatalError handler with message \"" + text + "\"",
              base::Exception::Current());
      }
    }
    fatalErrorHandlersExecuting = false;
  });
}

}  // namespace core
