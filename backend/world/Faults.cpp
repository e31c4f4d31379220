/*
 * Hands out the planned faults, each used up as it is given, under one lock as all connections
 * share them. Take counts bytes down to the next cut.
 */
#include "backend/world/Faults.h"

#include <utility>

namespace backend {

void FaultPlan::Set(Faults value) {
  const std::lock_guard guard(lock);
  faults = std::move(value);
  cutDistance = faults.cutAfterSending ? faults.cutAfterSending : faults.cutAfterReceiving;
  hasCut = false;
}

bool FaultPlan::HasCut() const {
  const std::lock_guard guard(lock);
  return hasCut;
}

FaultPlan::Share FaultPlan::Take(std::optional<int64_t>& left, size_t count) {
  const std::lock_guard guard(lock);
  if (!left) return {count, false, false};
  // With 40 left, 30 bytes pass and leave 10; another 10 pass too, but end in the cut.
  if (*left > int64_t(count)) {
    *left -= int64_t(count);
    return {count, false, false};
  }
  hasCut = true;
  // With two cuts at 40 bytes, the first sets the counter to 40 again and the second empties it.
  const auto next = --faults.cuts > 0 ? cutDistance : std::nullopt;
  return {size_t(*std::exchange(left, next)), true, faults.isCutPolite};
}

Faults::Answer FaultPlan::NextAnswer() {
  const std::lock_guard guard(lock);
  if (faults.nextAnswers.empty()) return Faults::Answer::Right;
  const auto next = faults.nextAnswers.front();
  faults.nextAnswers.pop_front();
  return next;
}

std::chrono::milliseconds FaultPlan::TakeDelay() {
  const std::lock_guard guard(lock);
  return std::exchange(faults.delay, {});
}

}  // namespace backend
