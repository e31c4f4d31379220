#pragma once

#include <memory>
#include <string>
#include <vector>

namespace football {

class Player;
struct FootballMatchContext;

// Whether one expectation held, and what to tell people about it.
struct PredicateStatus {
  bool status = false;
  std::string message;

  static PredicateStatus Success(std::string message = {}) { return {true, std::move(message)}; }
  static PredicateStatus Fail(std::string message);  // a blank message is replaced by one that says so
};

// Watches a situation while it is played and says at the end whether it went as expected. One that belongs to the whole
// situation is ticked once a tick and gets no player; one that belongs to an option of a player's script is ticked when
// his AI asks for commands, and gets him.
//
// A predicate belongs to one run. Evaluate changes nothing and may be called again.
class IntegrationTestPredicate {
 public:
  virtual ~IntegrationTestPredicate() = default;
  virtual PredicateStatus Evaluate(FootballMatchContext& context, Player* player) = 0;
  virtual void Tick(FootballMatchContext& /*context*/, Player* /*player*/) {}
};

using Predicates = std::vector<std::shared_ptr<IntegrationTestPredicate>>;

}  // namespace football
