/*
 * Gives a save decision two outward forms: a line of text for people, and four named fields handed
 * to a StateFields visitor.
 */
#include "football/match/GoalkeeperSaveDecision.h"

#include "football/match/StateFields.h"

namespace football {

std::string GoalkeeperSaveDecision::ToString() const {
  return std::string("ShouldFakeOutcome: ") + (shouldFakeOutcome ? "True" : "False") +
         ", FakedOutcome: " + base::ToText(fakedOutcome) + ", FakedContactType: " + base::ToText(fakedContactType) +
         ", FakedDeflectType: " + base::ToText(fakedDeflectType);
}

void GoalkeeperSaveDecision::VisitFields(StateFields& fields) {
  // The order counts: a hash folded over these fields can change when two are swapped.
  fields("ShouldFakeOutcome", shouldFakeOutcome)("FakedOutcome", fakedOutcome);
  fields("FakedContactType", fakedContactType)("FakedDeflectType", fakedDeflectType);
}

}  // namespace football
