#include "core/Task.h"

#include "core/MainThread.h"
#include "core/QvLog.h"

namespace core {

ITask<>::~ITask() = default;

std::optional<base::Exception> ITask<>::Exception() const {
  if (IsInProgress()) return std::nullopt;
  return exception;
}

void ITask<>::Cancel() {
  End(TaskState::Canceled, [] {});
}

void ITask<>::EndFailed(const std::optional<base::Exception>& error) {
  End(TaskState::Failed, [&] { exception = error; });
}

ITask<>& ITask<>::ConfigureAwait(bool continueOnMainThread) {
  invokeOnMainThread = continueOnMainThread;
  return *this;
}

void ITask<>::Subscribe(std::unique_ptr<detail::TaskHandler> handler) {
  {
    const std::lock_guard guard(lock);
    if (state == TaskState::InProgress) {
      handlers.push_back(std::move(handler));
      return;
    }
  }
  const auto alive = shared_from_this();
  SafeInvoke(*handler);
}

void ITask<>::CallHandlers() {
  {
    const std::lock_guard guard(lock);
    if (handlers.empty()) return;
  }
  const auto alive = shared_from_this();  // a handler may drop the last other reference
  if (!invokeOnMainThread) return CallHandlersImpl();
  MainThread::Invoke([alive] { alive->CallHandlersImpl(); });
}

void ITask<>::CallHandlersImpl() {
  while (true) {
    std::unique_ptr<detail::TaskHandler> next;
    {
      const std::lock_guard guard(lock);
      if (handlers.empty()) return;
      next = std::move(handlers.front());
      handlers.erase(handlers.begin());
    }
    SafeInvoke(*next);
  }
}

void ITask<>::SafeInvoke(const detail::TaskHandler& handler) {
  if (!(handler.endStates & int(State()))) return;
  try {
    handler.Call(*this);
  } catch (...) {
    QvLog::FatalError(base::Exception::Current());
  }
}

void ITask<>::Dispose() {
  std::vector<std::unique_ptr<detail::TaskHandler>> dropped;  // destroyed outside the lock
  const std::lock_guard guard(lock);
  dropped.swap(handlers);
}

std::shared_ptr<Task<>> Task<>::Finished() {
  static const auto& finished = *new std::shared_ptr<Task>([] {
    auto task = std::make_shared<Task>();
    task->Finish();
    return task;
  }());
  return finished;
}

std::shared_ptr<Task<>> Task<>::Failed(std::optional<base::Exception> exception) {
  static const auto& failed = *new std::shared_ptr<Task>([] {
    auto task = std::make_shared<Task>();
    task->Fail();
    return task;
  }());
  if (!exception) return failed;
  auto task = std::make_shared<Task>();
  task->Fail(std::move(exception));
  return task;
}

}  // namespace core
