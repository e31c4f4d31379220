#pragma once

#include "base/Callback.h"

namespace content {

// The threads on which downloads are received and unpacked. They use the platform's services, so these may only go when
// the last of them has ended.
class DownloadThreads {
 public:
  static void Run(base::Callback<void()> job);  // its errors are reported
  static void WaitForAll();
};

}  // namespace content
