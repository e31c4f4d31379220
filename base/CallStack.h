#pragma once

#include <array>
#include <string>

namespace base {

// Where a thread stands. Capturing is cheap and stores addresses only; resolving names is slow: for reports only.
class CallStack {
 public:
  static constexpr int MaxFrames = 48;

  CallStack() = default;

  // Leaves out the caller's own frame and `skipFrames` above it.
  static CallStack Capture(int skipFrames = 0, int maxFrames = MaxFrames);

  // "core.QvTimer.Start (float, int)", one line for each call, the innermost first, without a newline at the end.
  std::string Text() const;

 private:
  std::array<void*, MaxFrames> frames = {};
  int first = 0;
  int count = 0;
};

}  // namespace base
