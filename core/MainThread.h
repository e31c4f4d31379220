#pragma once

#include <future>
#include <memory>

#include "core/AppEvents.h"

namespace core {

// The thread on which the game's state lives. Until Init, every thread counts as it.
class MainThread {
 public:
  static void Init();  // the calling thread, before others start
  static void Reset();
  static bool AmIOnMainThread();

  // On the main thread at once, inside the call and without a guard; from any other thread at the next update.
  static void Invoke(base::Callback<void()> callback, bool wrapStackTrace = true);

  // Waits until the main thread has called the function, and gives its result: the default one when it fails, which is
  // reported, or when the game ends first.
  template <class Function>
  static auto InvokeBlocking(Function function) -> decltype(function());

 private:
  static void ReportFailure();
};

template <class Function>
auto MainThread::InvokeBlocking(Function function) -> decltype(function()) {
  using Result = decltype(function());
  if (AmIOnMainThread()) return function();

  auto promise = std::make_shared<std::promise<Result>>();
  std::future<Result> result = promise->get_future();
  AppEvents::InvokeOnNextUpdate([promise = std::move(promise), function = std::move(function)]() mutable {
    Result value{};
    try {
      value = function();
    } catch (...) {
      ReportFailure();
    }
    promise->set_value(std::move(value));
  });
  result.wait();
  try {
    return result.get();
  } catch (const std::future_error&) {
    return Result{};  // the call was dropped
  }
}

}  // namespace core
