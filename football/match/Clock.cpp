#include "football/match/RandomGenerator.h"
#include "football/match/StateFields.h"
#include "football/match/Time.h"

namespace football {

void AnimationTime::VisitFields(StateFields& fields) { fields("Time", time)("DeltaTime", deltaTime)("Ticks", ticks); }

void MatchTime::VisitFields(StateFields& fields) {
  fields("FixedTickDuration", fixedTickDuration)("CurrentAnimationTime", currentAnimationTime);
}

void RandomGenerator::VisitFields(StateFields& fields) { fields("InitialSeed", initialSeed)("Seed", seed); }

}  // namespace football
