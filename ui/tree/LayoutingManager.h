#pragma once

#include <memory>

#include "base/Callback.h"

namespace ui {

class Control;

// Decides when controls are laid out and when they start. Requests are collected and done in one pass, the outermost
// controls first; a lock puts the pass off, and the start of the controls that joined an application with it:
//
//   {
//     const auto lock = LayoutingManager::AutoLock();
//     for (const auto& item : items) list->AddChild<Row>(item);
//   }  // laid out once, then every row starts with its final size
//
// Locks count. An error of a layout goes to whoever releases the last lock, when all others are laid out and started.
class LayoutingManager {
 public:
  class AutoRepositionLock {
   public:
    AutoRepositionLock() { Lock(); }
    AutoRepositionLock(const AutoRepositionLock&) = delete;
    AutoRepositionLock& operator=(const AutoRepositionLock&) = delete;
    ~AutoRepositionLock() noexcept(false);

   private:
    int exceptions = std::uncaught_exceptions();
  };
  static AutoRepositionLock AutoLock() { return {}; }
  static void Lock();
  static void Unlock();
  static bool IsLayoutingLocked();
  static bool IsLayoutingInProgress();

  static void Schedule(Control& control);
  static bool TryReposition(Control& control);  // whether it was done at once
  static void MarkAsRepositioned(Control& control);
  static void DoLayouting();

  static void InitOnUnlock(Control& control);  // in the order of the calls
  // At the end of the running pass; at once when there is none.
  static void CallOnceOnLayoutingDone(base::Callback<void()> handler);

  static void Reset();  // forgets all that is pending, and all locks: for tests and the end of the game
};

}  // namespace ui
