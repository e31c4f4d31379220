#pragma once

namespace football {

class StateFields;

// A clip that plays slower or faster at first, so that it begins at the speed at which the player already runs. One
// for a player, whatever clips he plays meanwhile.
struct AccelerationContext {
  float realElapsedTime = 0;
  float realDuration = 1;  // 0 once it has been cleared
  float accelerationFactorStart = 1;
  float accelerationFactorEnd = 1;

  void Clear() { *this = {.realDuration = 0}; }
  bool IsInProgress() const { return realDuration > 0 && realDuration > realElapsedTime; }

  void VisitFields(StateFields& fields);
};

}  // namespace football
