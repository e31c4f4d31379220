#include "core/AppEvents.h"

#include <atomic>
#include <mutex>

#include "core/ActionExtensions.h"
#include "core/MainThread.h"
#include "core/NeverDestroyed.h"
#include "core/QvLog.h"
#include "core/QvTime.h"
#include "platform/frame/Clock.h"
#include "platform/frame/OutsideWork.h"

namespace core {
namespace {

struct DelayedInvoke {
  int frames = 0;  // updates still to pass
  base::Callback<void()> callback;
};

struct State {
  QvDelegate<> earlyUpdate, update, fixedUpdate, lateUpdate, enteredBackground, enteredForeground, quit, frameEnded;
  QvDelegate<bool> changedFocus;
  base::TimeSpan lastEnteredBackground, lastEnteredForeground;  // in platform::DeviceTime

  std::mutex lock;  // guards the actions
  std::vector<DelayedInvoke> frameActions;
  bool isOpen = true;
  std::atomic<bool> hasFrameActions = false;
};
constinit NeverDestroyed<State> instance;
constexpr State& state = instance.value;

std::vector<base::Callback<void()>> TakeDueActions() {
  std::vector<base::Callback<void()>> due;
  const std::lock_guard guard(state.lock);
  std::erase_if(state.frameActions, [&](DelayedInvoke& action) {
    if (--action.frames > 0) return false;
    due.push_back(std::move(action.callback));
    return true;
  });
  state.hasFrameActions = !state.frameActions.empty();
  return due;
}

void RunDueActions() {
  if (!state.hasFrameActions) return;
  for (const auto& callback : TakeDueActions()) {
    try {
      callback();
    } catch (...) {
      QvLog::FatalError("Exception while executing action scheduled on update", base::Exception::Current());
    }
  }
}

void OnEnteredBackground() { state.lastEnteredBackground = platform::DeviceTime(); }
void OnEnteredForeground() { state.lastEnteredForeground = platform::DeviceTime(); }

}  // namespace

constinit QvDelegate<>& AppEvents::EarlyUpdate = state.earlyUpdate;
constinit QvDelegate<>& AppEvents::Update = state.update;
constinit QvDelegate<>& AppEvents::FixedUpdate = state.fixedUpdate;
constinit QvDelegate<>& AppEvents::LateUpdate = state.lateUpdate;
constinit QvDelegate<bool>& AppEvents::ChangedFocus = state.changedFocus;
constinit QvDelegate<>& AppEvents::EnteredBackground = state.enteredBackground;
constinit QvDelegate<>& AppEvents::EnteredForeground = state.enteredForeground;
constinit QvDelegate<>& AppEvents::Quit = state.quit;
constinit QvDelegate<>& AppEvents::FrameEnded = state.frameEnded;

void AppEvents::Init() {
  {
    const std::lock_guard guard(state.lock);
    state.isOpen = true;
  }
  Update += RunDueActions;
  EnteredBackground += OnEnteredBackground;
  EnteredForeground += OnEnteredForeground;
  state.lastEnteredBackground = platform::DeviceTime() - (QvTime::UtcNow() - base::DateTime());
  state.lastEnteredForeground = platform::DeviceTime();
}

void AppEvents::Shutdown() {
  for (QvDelegate<>* event : {&EarlyUpdate, &Update, &FixedUpdate, &LateUpdate}) event->Clear();
  ChangedFocus.Clear();
  for (QvDelegate<>* event : {&EnteredBackground, &EnteredForeground, &Quit, &FrameEnded}) event->Clear();

  std::vector<DelayedInvoke> dropped;  // outside the lock: what they hold may want to queue something
  const std::lock_guard guard(state.lock);
  dropped.swap(state.frameActions);
  state.hasFrameActions = false;
  state.isOpen = false;
}

void AppEvents::InvokeOnNextUpdate(base::Callback<void()> callback, bool wrapStackTrace) {
  InvokeAfterFrames(1, std::move(callback), wrapStackTrace);
}

void AppEvents::InvokeAfterFrames(int frames, base::Callback<void()> callback, bool wrapStackTrace) {
  if (frames < 1) {
    QvLog::FatalError("InvokeAfterFrames called with frames=" + std::to_string(frames) + " which is less than 1");
    return;
  }
  if (!callback) return;
  if (wrapStackTrace) callback = WrapWithExternalStackTrace(std::move(callback), 1);

  const std::lock_guard guard(state.lock);
  if (!state.isOpen) return;
  state.frameActions.push_back({frames, std::move(callback)});
  state.hasFrameActions = true;
  if (!MainThread::AmIOnMainThread()) platform::OutsideWork::BringNews();
}

base::TimeSpan AppEvents::TimeSinceLastEnteredBackground() {
  return platform::DeviceTime() - state.lastEnteredBackground;
}

base::TimeSpan AppEvents::TimeSinceLastEnteredForeground() {
  return platform::DeviceTime() - state.lastEnteredForeground;
}

}  // namespace core
