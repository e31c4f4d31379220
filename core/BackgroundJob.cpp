#include "core/BackgroundJob.h"

#include <system_error>
#include <thread>

#include "core/AppEvents.h"
#include "core/QvLog.h"

namespace core {

void SafeFireAndForget(base::Callback<void()> job) {
  try {
    std::thread([job] {
      try {
        job();
      } catch (...) {
        QvLog::FatalError("Unhandled exception in background task", base::Exception::Current());
      }
    }).detach();
  } catch (const std::system_error&) {  // there are too many threads, of which some will end
    AppEvents::InvokeOnNextUpdate([job] { SafeFireAndForget(job); }, false);
  }
}

}  // namespace core
