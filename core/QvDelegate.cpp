#include "core/QvDelegate.h"

#include "core/QvLog.h"

namespace core::detail {

void ReportFailedHandler(const char* eventName) { QvLog::FatalError(base::Exception::Current(), eventName); }

void ThrowEndlessDispatch(int depth) {
  throw base::Exception("Recursive dispatch of event not stopping after " + std::to_string(depth) + " calls!");
}

}  // namespace core::detail
