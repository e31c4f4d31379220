#pragma once

#include <atomic>
#include <concepts>
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

#include "base/Callback.h"
#include "base/Exception.h"

namespace core {

enum class TaskState : int32_t { InProgress = 0, Successful = 1, Canceled = 2, Failed = 4 };

template <class T = void>
class ITask;
template <class T = void>
class IDisposableTask;

namespace detail {

struct TaskHandler {
  explicit TaskHandler(int endStates) : endStates(endStates) {}
  virtual ~TaskHandler() = default;
  virtual void Call(ITask<>& task) const = 0;
  const int endStates;  // TaskStates that it waits for
};

// Takes nothing, the task, or its result.
template <class... Args>
struct TaskHandlerOf;

}  // namespace detail

// Work whose end is awaited, as its consumers see it. Its producer holds a Task:
//
//   auto task = std::make_shared<Task<Manifest>>();
//   StartDownload([task](Manifest manifest) { task->Finish(manifest); });
//   return task;
//
//   FetchManifest()
//       ->Then([](const Manifest& manifest) { return FetchBundles(manifest); })  // core/TaskChain.h
//       ->OnSuccess([] { ... })
//       .OnFail([](ITask<>& task) { Show(task.Exception()); });
//
// The first end wins, later ones are ignored. Handlers run once, in the order of their subscription, each in a guard:
// on the main thread, or at once where the task has ended already. A handler taken away before its turn does not run.
// Tasks may be completed, cancelled and subscribed to on any thread. They live in shared pointers.
template <>
class ITask<void> : public std::enable_shared_from_this<ITask<void>> {
 public:
  using ResultType = void;
  using TaskHandler = base::Callback<void(ITask&)>;
  using Handler = base::Callback<void()>;

  ITask(const ITask&) = delete;
  ITask& operator=(const ITask&) = delete;
  virtual ~ITask();

  TaskState State() const { return state; }
  bool IsInProgress() const { return state == TaskState::InProgress; }
  bool IsSuccessful() const { return state == TaskState::Successful; }
  bool IsFailed() const { return state == TaskState::Failed; }
  bool IsCanceled() const { return state == TaskState::Canceled; }

  // A failure may come without one.
  std::optional<base::Exception> Exception() const;

  // Ends the task; the work stops only where its producer listens to the cancellation.
  void Cancel();

  // Off: handlers run on the thread that ends the task, inside that call.
  ITask& ConfigureAwait(bool continueOnMainThread);

  ITask& OnDone(TaskHandler handler) { return On(Done, std::move(handler)); }
  ITask& OnDone(Handler handler) { return On(Done, std::move(handler)); }
  ITask& OnSuccess(Handler handler) { return On(Success, std::move(handler)); }
  ITask& OnFail(TaskHandler handler) { return On(Fail, std::move(handler)); }
  ITask& OnFail(Handler handler) { return On(Fail, std::move(handler)); }
  ITask& OnCancel(Handler handler) { return On(Cancellation, std::move(handler)); }
  ITask& OnFailOrCancel(TaskHandler handler) { return On(Fail | Cancellation, std::move(handler)); }
  ITask& OnFailOrCancel(Handler handler) { return On(Fail | Cancellation, std::move(handler)); }

  // The first subscription of an equal handler, whatever it waits for.
  ITask& Unsubscribe(const TaskHandler& handler) { return Remove(handler); }
  ITask& Unsubscribe(const Handler& handler) { return Remove(handler); }

  // See core/TaskChain.h.
  template <class Step>
  auto Then(Step step);
  template <class Step>
  auto Fallback(Step step);
  std::shared_ptr<IDisposableTask<>> GetReadOnlyCopy();

 protected:
  static constexpr int Success = int(TaskState::Successful);
  static constexpr int Fail = int(TaskState::Failed);
  static constexpr int Cancellation = int(TaskState::Canceled);
  static constexpr int Done = Success | Fail | Cancellation;

  ITask() = default;

  // `store` keeps what the end brings; it runs only when this end is the first.
  template <class Store>
  void End(TaskState end, Store store) {
    {
      const std::lock_guard guard(lock);
      if (state != TaskState::InProgress) return;
      store();
      state = end;
    }
    CallHandlers();
  }
  void EndFailed(const std::optional<base::Exception>& error);
  void Dispose();

  template <class... Args>
  ITask& On(int endStates, base::Callback<void(Args...)> handler) {
    Subscribe(std::make_unique<detail::TaskHandlerOf<Args...>>(endStates, std::move(handler)));
    return *this;
  }

  template <class... Args>
  ITask& Remove(const base::Callback<void(Args...)>& handler) {
    std::unique_ptr<detail::TaskHandler> removed;  // destroyed outside the lock
    const std::lock_guard guard(lock);
    for (auto each = handlers.begin(); each != handlers.end(); ++each) {
      const auto* same = dynamic_cast<const detail::TaskHandlerOf<Args...>*>(each->get());
      if (!same || same->callback != handler) continue;
      removed = std::move(*each);
      handlers.erase(each);
      break;
    }
    return *this;
  }

  std::optional<base::Exception> exception;  // written once, before the end state

 private:
  void Subscribe(std::unique_ptr<detail::TaskHandler> handler);
  void CallHandlers();
  void CallHandlersImpl();
  void SafeInvoke(const detail::TaskHandler& handler);

  mutable std::mutex lock;  // never held while a handler runs
  std::atomic<TaskState> state = TaskState::InProgress;
  std::atomic<bool> invokeOnMainThread = true;
  std::vector<std::unique_ptr<detail::TaskHandler>> handlers;
};

class ResultNotSetException : public base::Exception {
 public:
  ResultNotSetException() : Exception("ResultNotSetException", "", {}) {}
};

// A task that brings something.
template <class T>
class ITask : public ITask<void> {
 public:
  using ResultType = T;
  using TaskHandler = base::Callback<void(ITask&)>;
  using ResultHandler = base::Callback<void(const T&)>;

  bool IsResultSet() const { return !IsInProgress() && result.has_value(); }

  // Without one it throws what the task failed with, or a ResultNotSetException. A failure may bring a partial result.
  const T& Result() const {
    if (IsResultSet()) return *result;
    if (const auto error = Exception()) throw *error;
    throw ResultNotSetException();
  }

  ITask& ConfigureAwait(bool continueOnMainThread) { return Same(ITask<>::ConfigureAwait(continueOnMainThread)); }

  ITask& OnDone(TaskHandler handler) { return Same(On(Done, std::move(handler))); }
  ITask& OnDone(Handler handler) { return Same(On(Done, std::move(handler))); }
  ITask& OnSuccess(ResultHandler handler) { return Same(On(Success, std::move(handler))); }
  ITask& OnSuccess(Handler handler) { return Same(On(Success, std::move(handler))); }
  ITask& OnFail(TaskHandler handler) { return Same(On(Fail, std::move(handler))); }
  ITask& OnFail(Handler handler) { return Same(On(Fail, std::move(handler))); }
  ITask& OnCancel(Handler handler) { return Same(On(Cancellation, std::move(handler))); }
  ITask& OnFailOrCancel(TaskHandler handler) { return Same(On(Fail | Cancellation, std::move(handler))); }
  ITask& OnFailOrCancel(Handler handler) { return Same(On(Fail | Cancellation, std::move(handler))); }

  ITask& Unsubscribe(const TaskHandler& handler) { return Same(Remove(handler)); }
  ITask& Unsubscribe(const ResultHandler& handler) { return Same(Remove(handler)); }
  ITask& Unsubscribe(const Handler& handler) { return Same(Remove(handler)); }

  template <class Step>
  auto Then(Step step);
  template <class Step>
  auto Fallback(Step step);
  std::shared_ptr<IDisposableTask<T>> GetReadOnlyCopy();

 protected:
  std::optional<T> result;  // written once, before the end state

 private:
  ITask& Same(ITask<void>&) { return *this; }
};

// A task whose holder alone subscribes to it, and may drop all subscriptions at once.
template <class T>
class IDisposableTask : public ITask<T> {
 public:
  using ITask<T>::Dispose;
};

// The producer's side.
template <class T = void>
class Task : public IDisposableTask<T> {
 public:
  static std::shared_ptr<Task> Finished(T result);
  static std::shared_ptr<Task> Failed(std::optional<base::Exception> exception);
  static std::shared_ptr<Task> Failed(T result, std::optional<base::Exception> exception);

  void Finish() {
    this->End(TaskState::Successful, [] {});
  }
  void Finish(T value) {
    this->End(TaskState::Successful, [&] { this->result = std::move(value); });
  }
  void Fail(const std::optional<base::Exception>& exception = {}) { this->EndFailed(exception); }
  void Fail(T partial, std::optional<base::Exception> exception) {
    this->End(TaskState::Failed, [&] {
      this->result = std::move(partial);
      this->exception = std::move(exception);
    });
  }

  // Ends as the other one does. Cancelling this one does not touch the other.
  void FinishAs(ITask<T>& original);
};

template <>
class Task<void> : public IDisposableTask<void> {
 public:
  // Shared by all who have nothing to wait for.
  static std::shared_ptr<Task> Finished();
  static std::shared_ptr<Task> Failed(std::optional<base::Exception> exception = {});

  void Finish() {
    End(TaskState::Successful, [] {});
  }
  void Fail(const std::optional<base::Exception>& exception = {}) { EndFailed(exception); }
  void FinishAs(ITask<>& original);
};

template <class T>
std::shared_ptr<Task<T>> Task<T>::Finished(T result) {
  auto task = std::make_shared<Task>();
  task->Finish(std::move(result));
  return task;
}

template <class T>
std::shared_ptr<Task<T>> Task<T>::Failed(std::optional<base::Exception> exception) {
  auto task = std::make_shared<Task>();
  task->Fail(std::move(exception));
  return task;
}

template <class T>
std::shared_ptr<Task<T>> Task<T>::Failed(T result, std::optional<base::Exception> exception) {
  auto task = std::make_shared<Task>();
  task->Fail(std::move(result), std::move(exception));
  return task;
}

template <class... Args>
struct detail::TaskHandlerOf : detail::TaskHandler {
  TaskHandlerOf(int endStates, base::Callback<void(Args...)> callback)
      : TaskHandler(endStates), callback(std::move(callback)) {}

  void Call(ITask<>& task) const override {
    if (!callback) return;
    if constexpr (sizeof...(Args) == 0)
      callback();
    else
      callback(ArgumentOf<Args>(task)...);
  }

  template <class Argument>
  static decltype(auto) ArgumentOf(ITask<>& task) {
    if constexpr (std::derived_from<std::remove_cvref_t<Argument>, ITask<>>)
      return static_cast<Argument>(task);
    else
      return static_cast<ITask<std::remove_cvref_t<Argument>>&>(task).Result();
  }

  const base::Callback<void(Args...)> callback;
};

}  // namespace core

#include "core/TaskChain.h"
