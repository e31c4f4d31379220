#include "ui/tree/LayoutingManager.h"

#include <algorithm>
#include <vector>

#include "core/QvLog.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

constexpr int MaxIterations = 100;

using Controls = std::vector<std::shared_ptr<Control>>;

struct State {
  Controls toReposition;      // may hold controls that are done meanwhile: their mark decides
  Controls toRepositionList;  // of the running iteration
  Controls controlsToInitOnUnlock;
  std::unique_ptr<core::QvDelegate<>> callOnLayoutingDone;
  int lockCounter = 0;
  bool isInProgress = false;
};

State& Manager() {
  static auto& state = *new State;  // controls that end with the process may still ask
  return state;
}

}  // namespace

LayoutingManager::AutoRepositionLock::~AutoRepositionLock() noexcept(false) {
  if (std::uncaught_exceptions() == exceptions) {
    Unlock();
    return;
  }
  try {
    Unlock();
  } catch (...) {  // the error under way is the first one, and the one to report
  }
}

void LayoutingManager::Lock() { ++Manager().lockCounter; }
bool LayoutingManager::IsLayoutingLocked() { return Manager().lockCounter > 0; }
bool LayoutingManager::IsLayoutingInProgress() { return Manager().isInProgress; }

void LayoutingManager::Schedule(Control& control) {
  if (control.IsDestroyed() || control.isScheduledForLayout) return;
  control.isScheduledForLayout = true;
  Manager().toReposition.push_back(Shared(&control));
}

bool LayoutingManager::TryReposition(Control& control) {
  Schedule(control);
  if (IsLayoutingInProgress() || IsLayoutingLocked()) return false;
  DoLayouting();
  return true;
}

void LayoutingManager::MarkAsRepositioned(Control& control) { control.isScheduledForLayout = false; }

void LayoutingManager::DoLayouting() {
  State& state = Manager();
  if (state.toReposition.empty() || state.isInProgress) return;

  std::exception_ptr failure;
  state.isInProgress = true;
  for (int i = 0; i < MaxIterations && !state.toReposition.empty(); ++i) {
    std::swap(state.toRepositionList, state.toReposition);
    std::sort(state.toRepositionList.begin(), state.toRepositionList.end(), [](const auto& a, const auto& b) {
      if (a->HierarchyDepth() != b->HierarchyDepth()) return a->HierarchyDepth() < b->HierarchyDepth();
      return a->SiblingsIndex() < b->SiblingsIndex();
    });
    for (size_t next = 0; next < state.toRepositionList.size(); ++next) {
      Control& control = *state.toRepositionList[next];
      if (!control.isScheduledForLayout) continue;
      control.isScheduledForLayout = false;
      try {
        control.RepositionChildrenNow();
      } catch (...) {  // the others are laid out all the same
        if (!failure) failure = std::current_exception();
      }
    }
    state.toRepositionList.clear();
  }
  for (const auto& control : state.toReposition) control->isScheduledForLayout = false;
  state.toReposition.clear();
  state.isInProgress = false;

  if (const auto done = std::exchange(state.callOnLayoutingDone, nullptr)) done->Dispatch();
  if (failure) std::rethrow_exception(failure);
}

void LayoutingManager::Unlock() {
  State& state = Manager();
  state.lockCounter = std::max(0, state.lockCounter - 1);
  if (state.lockCounter > 0 || state.isInProgress) return;
  std::exception_ptr failure;
  try {
    DoLayouting();
  } catch (...) {
    failure = std::current_exception();
  }

  Controls starting;
  std::swap(starting, state.controlsToInitOnUnlock);
  for (const auto& control : starting) {
    if (!control->App()) continue;  // it has left again, and starts when it comes back
    try {
      control->Initialize();
    } catch (...) {
      core::QvLog::FatalError("Error while initializing " + control->ToString(), base::Exception::Current());
    }
  }
  if (failure) std::rethrow_exception(failure);
}

void LayoutingManager::InitOnUnlock(Control& control) { Manager().controlsToInitOnUnlock.push_back(Shared(&control)); }

void LayoutingManager::CallOnceOnLayoutingDone(base::Callback<void()> handler) {
  State& state = Manager();
  if (!state.isInProgress) return handler();
  if (!state.callOnLayoutingDone) state.callOnLayoutingDone = std::make_unique<core::QvDelegate<>>("LayoutingDone");
  state.callOnLayoutingDone->Subscribe(std::move(handler));
}

void LayoutingManager::Reset() {
  State& state = Manager();
  for (const auto& control : state.toReposition) control->isScheduledForLayout = false;
  state = State();
}

}  // namespace ui
