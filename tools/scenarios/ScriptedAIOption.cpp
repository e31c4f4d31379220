/*
 * Fills in failure messages and gathers an option's post-conditions, which the controller goes
 * through in the order they were added.
 */
#include "tools/scenarios/ScriptedAIOption.h"

#include "base/Text.h"

namespace football {

PredicateStatus PredicateStatus::Fail(std::string message) {
  // Blanks alone count as no message too, so such a failure still shows some text.
  if (base::Trim(message).empty()) message = "<ERROR MESSAGE MISSING>";
  return {false, std::move(message)};
}

void ScriptedAIOption::AddPostCondition(std::shared_ptr<IntegrationTestPredicate> predicate) {
  postConditions.push_back(std::move(predicate));
}

void ScriptedAIOption::AddPostConditions(const Predicates& predicates) {
  postConditions.insert(postConditions.end(), predicates.begin(), predicates.end());
}

void ScriptedAIOption::JudgeByItself(IntegrationTestPredicate& self) {
  ownVerdict = &self;
  AddPostCondition({std::shared_ptr<void>(), &self});  // owns nothing: an option must not keep itself alive
}

}  // namespace football
