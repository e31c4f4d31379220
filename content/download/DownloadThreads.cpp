/*
 * Runs download jobs in the background and counts them, so that a shutdown can wait until none is
 * left. An entry raises the count when it is made and lowers it when it goes.
 */
#include "content/download/DownloadThreads.h"

#include <condition_variable>
#include <mutex>

#include "core/BackgroundJob.h"
#include "platform/frame/OutsideWork.h"

namespace content {
namespace {

struct Running {
  std::mutex lock;
  std::condition_variable ended;
  int count = 0;
};

Running& All() {
  static auto& running = *new Running;
  return running;
}

struct Entry {
  // Runs within the call of Run, so a WaitForAll that follows can't miss a job whose thread hasn't
  // begun.
  Entry() {
    const std::lock_guard guard(All().lock);
    ++All().count;
  }
  ~Entry() {
    const std::lock_guard guard(All().lock);
    if (--All().count == 0) All().ended.notify_all();
  }
  const platform::OutsideWork work;
};

}  // namespace

void DownloadThreads::Run(base::Callback<void()> job) {
  core::SafeFireAndForget([entry = std::make_shared<Entry>(), job = std::move(job)]() mutable {
    // What the job holds must be gone before the thread counts as ended.
    const auto last = std::move(entry);
    std::exchange(job, nullptr)();
  });
}

void DownloadThreads::WaitForAll() {
  std::unique_lock guard(All().lock);
  All().ended.wait(guard, [] { return All().count == 0; });
}

}  // namespace content
