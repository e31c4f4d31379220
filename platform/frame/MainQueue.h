#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "base/Callback.h"
#include "base/Exception.h"

namespace platform {

// Brings work from any thread to the main thread.
//
//   queue.Post(WhileAlive(owner, Callback<void()>(...)));  // on a worker
//   queue.Run();                                           // once a frame, on the main thread
//
// Must outlive the threads that post to it.
class MainQueue {
 public:
  // Work that throws is over; its error goes to `onError`, and the rest runs.
  explicit MainQueue(base::Callback<void(const base::Exception&)> onError);

  void Post(base::Callback<void()> work);

  // All that was posted before, in that order. What is posted meanwhile waits for the next run.
  void Run();

 private:
  base::Callback<void(const base::Exception&)> onError;
  std::mutex lock;
  std::vector<base::Callback<void()>> posted;
};

}  // namespace platform
