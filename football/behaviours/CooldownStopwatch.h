#pragma once

#include "football/match/Time.h"

namespace football {

class StateFields;

// Says whether something has rested long enough since it was last done. At first that is the match's beginning.
class CooldownStopwatch {
 public:
  explicit CooldownStopwatch(float cooldownDuration = 0) : cooldownDuration(cooldownDuration) {}

  float CooldownDuration() const { return cooldownDuration; }
  void RecordTime(const AnimationTime& now) { lastRecordedTime = now.time; }
  float ElapsedTimeSinceLastRecord(const AnimationTime& now) const { return now.time - lastRecordedTime; }
  bool IsCooldownExpired(const AnimationTime& now) const { return ElapsedTimeSinceLastRecord(now) > cooldownDuration; }

  void VisitFields(StateFields& fields);

 private:
  float lastRecordedTime = 0;
  float cooldownDuration;
};

}  // namespace football
