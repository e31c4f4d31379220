#include "ui/tree/DisposeOnDestroy.h"

#include <algorithm>

namespace ui {

DisposeOnDestroy::~DisposeOnDestroy() {
  for (const auto& timer : timers) timer->Terminate();
  for (const Disposable& disposable : std::exchange(toDispose, {})) {
    try {
      disposable.dispose(disposable.object.get());
    } catch (...) {}
  }
}

void DisposeOnDestroy::Add(std::shared_ptr<core::ITimer> timer) {
  std::erase_if(timers, [](const auto& each) { return !each->IsAlive(); });
  timers.push_back(std::move(timer));
}

// One that plays, or that somebody could start again, is held elsewhere, too.
void DisposeOnDestroy::DropFinishedAnimations() {
  std::vector<Disposable> finished;  // their end may come back here
  for (Disposable& each : toDispose)
    if (each.isAnimation && each.object.use_count() == 1) finished.push_back(std::move(each));
  std::erase_if(toDispose, [](const Disposable& each) { return !each.object; });
}

}  // namespace ui
