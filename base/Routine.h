#pragma once

#include <coroutine>
#include <cstdint>
#include <memory>

#include "base/Callback.h"
#include "base/Exception.h"

// Work that goes on over many frames, written straight down:
//
//   Routine Door::Open() {
//     for (float t = 0; t < 1; t += clock.DeltaTime()) {
//       SetAngle(90 * t);
//       co_await NextFrame();
//     }
//     co_await Seconds(2);
//     co_await Close();  // another routine, to its end
//   }
//
//   routines.Start(Open());
//
// The first step runs inside Start. Everything happens on the thread that calls Start and Step.
namespace base {

struct RoutineState;

// What a routine waits for. Asked once at each step; the routine goes on when `isOver` says so.
struct Wait {
  enum class Until { Update, EndOfFrame };
  Callback<bool()> isOver;  // none: over at the next step
  Until at = Until::Update;

  bool await_ready() const noexcept { return false; }
  void await_resume() const noexcept {}
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> routine) {
    routine.promise().Suspend(*this);
  }
};

class Routine {
 public:
  struct promise_type;

  Routine() = default;
  explicit Routine(std::shared_ptr<RoutineState> state) : state(std::move(state)) {}

  bool IsRunning() const;

  // Ends it before its next step; also from inside itself. What it holds is released.
  void Stop();

  // Waits for its end. An awaited routine that no one started starts now, and stops with the one that waits for it.
  bool await_ready() const noexcept { return false; }
  void await_resume() const noexcept {}
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> outer) {
    outer.promise().Await(state);
  }

  friend bool operator==(const Routine& a, const Routine& b) { return a.state == b.state; }

 private:
  friend class RoutineRunner;
  std::shared_ptr<RoutineState> state;
};

struct Routine::promise_type {
  RoutineState* state = nullptr;  // owns the coroutine that this promise lies in

  Routine get_return_object();
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();
  void Suspend(Wait wait);
  void Await(std::shared_ptr<RoutineState> inner);
};

// Runs the routines of one owner and ends them with it.
class RoutineRunner {
 public:
  // A routine that throws is over; the error goes to `onError`.
  explicit RoutineRunner(Callback<void(const Exception&)> onError);
  ~RoutineRunner();
  RoutineRunner(const RoutineRunner&) = delete;
  RoutineRunner& operator=(const RoutineRunner&) = delete;

  // Whoever numbers the frames is sure that a wait for the next frame is never over in the frame in which it began,
  // even when the routine was started just before a step.
  Routine Start(Routine routine, int64_t frame = 0);
  void StopAll();

  // One step for each routine whose wait is over, in the order of their start. A routine started meanwhile waits for
  // the next step. The runner may be destroyed by a routine that it runs.
  void Step(Wait::Until at = Wait::Until::Update, int64_t frame = 0);

  bool IsIdle() const;

 private:
  struct Running;
  std::shared_ptr<Running> running;
};

inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame() { return {.isOver = nullptr, .at = Wait::Until::EndOfFrame}; }
inline Wait WaitUntil(Callback<bool()> condition) { return {.isOver = std::move(condition)}; }

}  // namespace base
