#include "core/ActionExtensions.h"

#include "core/QvLog.h"
#include "platform/StackReader.h"

namespace core::detail {

void ReportWithCaller(const base::CallStack& caller) {
  const base::Exception error = base::Exception::Current();
  platform::ReportWithStack(
      [error, caller] { QvLog::FatalError(std::string(error.Message()), error, {}, caller.Text()); }, error.Text());
}

}  // namespace core::detail
