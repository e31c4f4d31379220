/*
 * Drives coroutines in steps. Start and Step hand a routine's shared state to Advance, which
 * checks its wait, resumes the coroutine and reports what it threw. While it runs, the coroutine
 * leaves a Wait or another routine in that state through its promise, and Advance reads it when
 * resume returns. The state owns the coroutine and the promise points back without owning, so they
 * form no cycle.
 */
#include "base/Routine.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace base {

struct RoutineState {
  std::coroutine_handle<Routine::promise_type> coroutine;
  bool isRunning = true;
  bool isStarted = false;
  bool isExecuting = false;
  std::optional<Wait> wait;
  std::shared_ptr<RoutineState> inner;
  bool runsInner = false;
  std::optional<Exception> error;
  int64_t frame = 0;  // of its last step

  ~RoutineState() { Release(); }

  // An inner routine that something else started is left running. A frame that is executing can't
  // be destroyed, hence the check of isExecuting.
  void Stop() {
    isRunning = false;
    if (inner && runsInner) inner->Stop();
    if (!isExecuting) Release();  // else Advance does it when the step returns
  }

  void Release() {
    if (coroutine) std::exchange(coroutine, nullptr).destroy();
  }
};

namespace {

struct Step {
  Wait::Until at;
  int64_t frame;
  const Callback<void(const Exception&)>& onError;
};

bool IsOver(RoutineState& routine, const Step& step) {
  if (routine.wait->at != step.at) return false;
  // A routine resumed in frame 7 that waits for the next one stays put at Step(Update, 7) and goes
  // on at 8. Frame 0 means unnumbered and turns this check off.
  if (step.at == Wait::Until::Update && step.frame != 0 && step.frame == routine.frame) return false;
  if (!routine.wait->isOver) return true;

  routine.isExecuting = true;  // the condition may stop the routine, which has what it is made of
  bool isOver = false;
  try {
    isOver = routine.wait->isOver();
  } catch (...) {
    routine.error = Exception::Current();
    routine.isRunning = false;
  }
  routine.isExecuting = false;
  if (!routine.isRunning) routine.Release();
  return isOver && routine.isRunning;
}

void Resume(RoutineState& routine, int64_t frame) {
  routine.frame = frame;
  routine.isStarted = true;
  routine.isExecuting = true;
  routine.coroutine.resume();
  routine.isExecuting = false;
  // Also true after a throw: unhandled_exception stores the error and the coroutine then rests at
  // its final suspend.
  if (routine.isRunning && routine.coroutine.done()) routine.isRunning = false;
  if (!routine.isRunning) routine.Release();
}

// Takes the pointer by value, so the state outlives a step that drops the other owners. The
// isExecuting test keeps a routine that steps its own runner from being resumed inside itself.
void Advance(std::shared_ptr<RoutineState> routine, const Step& step) {
  while (routine->isRunning && !routine->isExecuting) {
    if (const auto inner = routine->inner) {
      if (routine->runsInner) Advance(inner, step);
      // An inner routine that ended, by return, throw or Stop, lets the outer one go on within the
      // same step.
      if (inner->isRunning || !routine->isRunning) break;
      routine->inner = nullptr;
    } else if (routine->wait && !IsOver(*routine, step)) {
      break;
    }
    // Cleared first, so that a wait found after Resume is a new one. Without one, the loop goes
    // round again to start an awaited routine at once, or to pass over an empty one.
    routine->wait.reset();
    Resume(*routine, step.frame);
    if (routine->wait) break;
  }
  if (routine->error) {
    const Exception error = *std::exchange(routine->error, std::nullopt);
    if (step.onError) step.onError(error);
  }
}

}  // namespace

Routine Routine::promise_type::get_return_object() {
  auto owner = std::make_shared<RoutineState>();
  owner->coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
  state = owner.get();
  return Routine(std::move(owner));
}

void Routine::promise_type::unhandled_exception() { state->error = Exception::Current(); }

void Routine::promise_type::Suspend(Wait wait) { state->wait = std::move(wait); }

void Routine::promise_type::Await(std::shared_ptr<RoutineState> inner) {
  // A routine already started is stepped elsewhere; this one just watches for its end.
  state->runsInner = inner && !inner->isStarted;
  state->inner = std::move(inner);
}

bool Routine::IsRunning() const { return state && state->isRunning; }

void Routine::Stop() {
  // The frame being destroyed may hold this very Routine; the copy keeps the state until Stop is
  // through.
  if (const auto alive = state) alive->Stop();
}

struct RoutineRunner::Running {
  std::vector<std::shared_ptr<RoutineState>> routines;
  Callback<void(const Exception&)> onError;
};

RoutineRunner::RoutineRunner(Callback<void(const Exception&)> onError) : running(std::make_shared<Running>()) {
  running->onError = std::move(onError);
}

RoutineRunner::~RoutineRunner() { StopAll(); }

Routine RoutineRunner::Start(Routine routine, int64_t frame) {
  if (!routine.IsRunning()) return routine;
  // Keeps the list and onError alive if the routine destroys the runner during its first step.
  const auto alive = running;
  alive->routines.push_back(routine.state);
  Advance(routine.state, {Wait::Until::Update, frame, alive->onError});
  return routine;
}

void RoutineRunner::StopAll() {
  // The list is emptied before the first Stop, so whatever the released frames do to the runner
  // can't disturb this loop.
  for (const auto& routine : std::exchange(running->routines, {})) routine->Stop();
}

void RoutineRunner::Step(Wait::Until at, int64_t frame) {
  const auto alive = running;
  // A copy, because routines may start others and so change the list. Those stopped meanwhile are
  // still in it, but Advance passes over them.
  const auto present = alive->routines;
  for (const auto& routine : present) Advance(routine, {at, frame, alive->onError});
  std::erase_if(alive->routines, [](const auto& routine) { return !routine->isRunning; });
}

bool RoutineRunner::IsIdle() const {
  return std::none_of(running->routines.begin(), running->routines.end(), [](const auto& r) { return r->isRunning; });
}

}  // namespace base
