#pragma once

#include "base/CallStack.h"
#include "base/Callback.h"

namespace core {

namespace detail {
void ReportWithCaller(const base::CallStack& caller);  // the exception being handled
}

// For work that runs later, mostly on another thread: when it fails, the report names who ordered it. The callback
// never throws.
template <class... Args>
__attribute__((noinline)) base::Callback<void(Args...)> WrapWithExternalStackTrace(base::Callback<void(Args...)> action,
                                                                                   int skipFrames = 0,
                                                                                   int traceFrames = 3) {
  return [action = std::move(action), caller = base::CallStack::Capture(skipFrames, traceFrames)](Args... args) {
    try {
      action(std::forward<Args>(args)...);
    } catch (...) {
      detail::ReportWithCaller(caller);
    }
  };
}

}  // namespace core
