#include "core/ActionExtensions.h"

#include "core/QvLog.h"

namespace core::detail {

void ReportWithCaller(const base::CallStack& caller) {
  const base::Exception error = base::Exception::Current();
  QvLog::FatalError(std::string(error.Message()), error, {}, caller.Text());
}

}  // namespace core::detail
