#include "platform/frame/MainQueue.h"

namespace platform {

MainQueue::MainQueue(base::Callback<void(const base::Exception&)> onError) : onError(std::move(onError)) {}

void MainQueue::Post(base::Callback<void()> work) {
  const std::lock_guard guard(lock);
  posted.push_back(std::move(work));
}

void MainQueue::Run() {
  std::vector<base::Callback<void()>> due;
  {
    const std::lock_guard guard(lock);
    due.swap(posted);
  }
  for (auto& work : due) {
    try {
      work();
    } catch (...) {
      onError(base::Exception::Current());
    }
    work = nullptr;  // what it holds goes now, not with the last one
  }
}

}  // namespace platform
