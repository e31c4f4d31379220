#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <vector>

#include "base/Callback.h"
#include "base/DateTime.h"

namespace core {

template <class T>
class ITask;

// A started timer, for stopping or moving it. Dropping it does not stop the timer: an owner that goes must terminate
// the timers that call it. From any thread.
class ITimer {
 public:
  ITimer(base::DateTime timeToExecuteAt, base::Callback<void()> callback);

  // It will not run any more, except once now where `executeCallback` says so. If it is running on another thread, that
  // run goes on.
  void Terminate(bool executeCallback = false);
  void Dispose() { Terminate(); }

  // UTC. A moved timer runs at the first update after the new time, and a repeating one counts on from there.
  base::DateTime TimeToExecuteAt() const { return {timeToExecuteAt, base::DateTimeKind::Utc}; }
  void SetTimeToExecuteAt(base::DateTime value) { timeToExecuteAt = value.ticks; }

  bool IsAlive() const { return isAlive; }  // it waits for its time

 private:
  friend class TimerStarter;
  base::Callback<void()> TakeCallback();
  void Run();

  std::atomic<int64_t> timeToExecuteAt;
  std::atomic<bool> isAlive;
  base::TimeSpan period;  // of repeating timers
  bool isRepeating = false;
  std::mutex lock;  // guards the callback
  base::Callback<void()> callback;
};

// Runs callbacks later, on the main thread, by the clock of QvTime: neither the game's speed nor a pause holds them up.
//
// All timers that are due run in the same update, the one started last first, each in a guard. A repeating timer counts
// from its last due time, so after a stall it runs once in each update until it has caught up; one that fails is over.
// Timers may be started from any thread.
class TimerStarter {
 public:
  ~TimerStarter();

  std::shared_ptr<ITimer> Start(float delaySeconds, base::Callback<void()> callback);  // to the millisecond
  std::shared_ptr<ITimer> Start(base::TimeSpan delay, base::Callback<void()> callback);
  std::shared_ptr<ITimer> Start(base::DateTime time, base::Callback<void()> callback);
  std::shared_ptr<ITimer> Repeat(float delaySeconds, base::Callback<void()> callback);  // first after one period

  // Succeeds at that time. Cancelling it stops the timer.
  std::shared_ptr<ITask<void>> StartAsTask(float delaySeconds);
  std::shared_ptr<ITask<void>> StartAsTask(base::TimeSpan delay);
  std::shared_ptr<ITask<void>> StartAsTask(base::DateTime finishTime);

  // Where there is nothing to wait for, the callback runs inside the call, without a guard; it may be absent then.
  std::shared_ptr<ITimer> StartOrExecuteImmediately(float delaySeconds, base::Callback<void()> callback);
  std::shared_ptr<ITimer> StartOrExecuteImmediately(base::TimeSpan delay, base::Callback<void()> callback);
  std::shared_ptr<ITimer> StartOrExecuteImmediately(base::DateTime finishTime, base::Callback<void()> callback);
  static std::shared_ptr<ITimer> ExecuteImmediately(base::Callback<void()> callback);

  // For QvTimer: once a frame, and at the end.
  void OnUpdate();
  void Dispose();

 private:
  std::shared_ptr<ITimer> Add(std::shared_ptr<ITimer> timer);
  std::vector<std::shared_ptr<ITimer>> TakeDueTimers();

  std::mutex lock;
  std::vector<std::shared_ptr<ITimer>> timeQueue;  // in the order in which they were added
  std::atomic<bool> isEmpty = true;
  bool isDisposed = false;
};

// The game's timers.
//
//   timer = QvTimer::Starter().Repeat(1, {this, &Clock::OnSecond});
//   timer->Terminate();
class QvTimer {
 public:
  // Made at its first use, which must come after AppEvents::Init.
  static TimerStarter& Starter();

  // Ends all timers; the next use makes a fresh queue.
  static void Init();
};

}  // namespace core
