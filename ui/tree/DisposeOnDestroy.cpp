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

bool DisposeOnDestroy::Remove(const void* disposable) {
  const auto found = std::find_if(toDispose.begin(), toDispose.end(),
                                  [&](const Disposable& each) { return each.object.get() == disposable; });
  if (found == toDispose.end()) return false;
  const Disposable removed = std::move(*found);  // its end may come back here
  toDispose.erase(found);
  return true;
}

}  // namespace ui
