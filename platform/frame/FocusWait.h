#pragma once

namespace platform {

// While one lives, no time passes in the frames of a game that has lost the focus: a match waits for its user.
// For the main thread.
class FocusWait {
 public:
  FocusWait() { ++count; }
  ~FocusWait() { --count; }
  FocusWait(const FocusWait&) = delete;
  FocusWait& operator=(const FocusWait&) = delete;

  static bool Exists() { return count > 0; }

 private:
  static inline int count = 0;
};

}  // namespace platform
