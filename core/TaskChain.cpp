#include "core/TaskChain.h"

#include "core/QvLog.h"

namespace core {

void detail::ReportFailedStep(const base::Exception& error) { QvLog::FatalError(error); }

void detail::AwaitedTask::Replace(std::weak_ptr<ITask<>> next) {
  const std::lock_guard guard(lock);
  task = std::move(next);
}

void detail::AwaitedTask::Cancel() {
  std::unique_lock guard(lock);
  const auto current = task.lock();
  guard.unlock();
  if (current) current->Cancel();
}

std::shared_ptr<IDisposableTask<>> ITask<>::GetReadOnlyCopy() {
  auto copy = std::make_shared<Task<>>();
  copy->FinishAs(*this);
  return copy;
}

void Task<>::FinishAs(ITask<>& original) {
  original.OnDone(
      [self = std::static_pointer_cast<Task>(shared_from_this())](ITask<>& ended) { detail::EndAs(*self, ended); });
}

std::shared_ptr<ITask<>> Tasks::WhenAll(const std::vector<std::shared_ptr<ITask<>>>& tasks) {
  auto all = std::make_shared<Task<>>();
  if (tasks.empty()) all->Finish();

  auto awaited = std::make_shared<std::atomic<size_t>>(tasks.size());
  for (const auto& task : tasks)
    task->OnDone([awaited, all](ITask<>& ended) {
      if (!ended.IsSuccessful()) return detail::EndAs(*all, ended);
      if (--*awaited == 0) all->Finish();
    });
  return all;
}

}  // namespace core
