#include "ui/tree/DisposeOnDestroy.h"

#include <algorithm>

namespace ui {

void DisposeOnDestroy::Describe(base::Description<DisposeOnDestroy>& type) {
  type.Name("DisposeOnDestroy").Base<Addon>();
}

void DisposeOnDestroy::Disposable::DisposeSafely() const {
  try {
    dispose(object.get());
  } catch (...) {  // one that fails doesn't keep the others
  }
}

void DisposeOnDestroy::Add(Disposable disposable) {
  if (IsDestroyed())
    disposable.DisposeSafely();
  else
    toDispose.push_back(std::move(disposable));
}

void DisposeOnDestroy::Add(std::shared_ptr<core::ITimer> timer) {
  if (IsDestroyed()) return timer->Terminate();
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

void DisposeOnDestroy::OnDestroy() {
  Addon::OnDestroy();
  subscriptions.reset();
  for (const auto& timer : std::exchange(timers, {})) timer->Terminate();
  const auto ending = std::exchange(toDispose, {});
  for (const Disposable& disposable : ending) disposable.DisposeSafely();
}

}  // namespace ui
