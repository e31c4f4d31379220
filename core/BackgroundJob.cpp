#include "core/BackgroundJob.h"

#include <thread>

#include "core/QvLog.h"

namespace core {

void SafeFireAndForget(base::Callback<void()> job) {
  std::thread([job = std::move(job)] {
    try {
      job();
    } catch (...) {
      QvLog::FatalError("Unhandled exception in background task", base::Exception::Current());
    }
  }).detach();
}

}  // namespace core
