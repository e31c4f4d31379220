#include "core/ProgressMainThread.h"

#include "core/QvLog.h"

namespace core::detail {

void ReportFailedProgressHandler() {
  QvLog::FatalError("Unhandled exception in progress handler!", base::Exception::Current());
}

}  // namespace core::detail
