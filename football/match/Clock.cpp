/*
 * Lists the fields of the clocks and the random generator for stored states, so that a restored
 * match goes on from the same tick and the same point in its random sequence. AnimationTime is
 * also described by name through base::Description.
 */
#include "base/Describe.h"
#include "football/match/RandomGenerator.h"
#include "football/match/StateFields.h"
#include "football/match/Time.h"

namespace football {

void AnimationTime::VisitFields(StateFields& fields) { fields("Time", time)("DeltaTime", deltaTime)("Ticks", ticks); }

void Describe(base::Description<AnimationTime>& type) {
  type.Name("AnimationTime");
  type.Field<&AnimationTime::time>("Time").Field<&AnimationTime::deltaTime>("DeltaTime");
  type.Field<&AnimationTime::ticks>("Ticks");
}

void MatchTime::VisitFields(StateFields& fields) {
  fields("FixedTickDuration", fixedTickDuration)("CurrentAnimationTime", currentAnimationTime);
}

void RandomGenerator::VisitFields(StateFields& fields) { fields("InitialSeed", initialSeed)("Seed", seed); }

}  // namespace football
