#pragma once

#include <algorithm>
#include <memory>
#include <mutex>
#include <vector>

#include "core/MainThread.h"

namespace core {

namespace detail {
void ReportFailedProgressHandler();  // the exception being handled
}

// Brings the progress of work on any thread to the main thread: its handlers get the latest value, at most once an
// update. Copies are one reporter, so the work may keep one.
//
//   ProgressMainThread<float> progress([this](const float& fraction) { bar.SetFraction(fraction); });
//   StartDownload(url, [progress](float fraction) { progress.Report(fraction); });
template <class T>
class ProgressMainThread {
 public:
  using Handler = base::Callback<void(const T&)>;

  explicit ProgressMainThread(Handler handler = nullptr) {
    if (handler) AddProgressChanged(std::move(handler));
  }

  // From any thread. A handler that throws is reported, and those after it miss that value.
  void AddProgressChanged(Handler handler) {
    const std::lock_guard guard(state->lock);
    state->progressChanged.push_back(std::move(handler));
  }
  void RemoveProgressChanged(const Handler& handler) {
    const std::lock_guard guard(state->lock);
    auto& handlers = state->progressChanged;
    const auto found = std::find(handlers.begin(), handlers.end(), handler);
    if (found != handlers.end()) handlers.erase(found);
  }

  T CurrentProgress() const {
    const std::lock_guard guard(state->lock);
    return state->currentProgress;
  }

  // On the main thread the handlers run at once, unless a value of another thread is on its way.
  void Report(T value) const {
    {
      const std::lock_guard guard(state->lock);
      state->currentProgress = std::move(value);
      if (std::exchange(state->progressScheduled, true)) return;
    }
    MainThread::Invoke([state = state] { Deliver(*state); });
  }

 private:
  struct State {
    std::mutex lock;  // never held while a handler runs
    std::vector<Handler> progressChanged;
    bool progressScheduled = false;
    T currentProgress = {};
  };

  static void Deliver(State& state) {
    std::unique_lock guard(state.lock);
    state.progressScheduled = false;
    const auto handlers = state.progressChanged;
    const T value = state.currentProgress;
    guard.unlock();
    try {
      for (const auto& handler : handlers) handler(value);
    } catch (...) {
      detail::ReportFailedProgressHandler();
    }
  }

  std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace core
