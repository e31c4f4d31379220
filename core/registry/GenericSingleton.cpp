/*
 * Keeps a list of callbacks that let go of singletons, and runs them from last to first on Clear.
 */
#include "core/registry/GenericSingleton.h"

#include <utility>
#include <vector>

#include "platform/Console.h"

namespace core {
namespace {

struct Made {
  std::mutex lock;
  std::vector<base::Callback<void()>> clears;
};

Made& AllMade() {
  // Never deleted, so that it can still be used while static objects are being destroyed.
  static Made& made = *new Made;
  return made;
}

}  // namespace

void Singletons::Add(base::Callback<void()> clear) {
  const std::scoped_lock lock(AllMade().lock);
  AllMade().clears.push_back(std::move(clear));
}

void Singletons::Clear() {
  for (;;) {
    base::Callback<void()> clear;
    {
      const std::scoped_lock lock(AllMade().lock);
      if (AllMade().clears.empty()) return;
      clear = std::move(AllMade().clears.back());
      AllMade().clears.pop_back();
    }
    // Runs after the lock is released, because a destructor may make another singleton, whose Add
    // takes this same lock. The loop then clears that one too.
    clear();
  }
}

void Singletons::WarnOfClearing() { platform::WriteToConsole(platform::ConsoleEntry::Warning, "Clearing instance"); }

}  // namespace core
