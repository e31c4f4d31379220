#pragma once

#include <string>

#include "football/animation/AnimationTypes.h"
#include "football/match/MatchTypes.h"

namespace football {

class StateFields;

// What the game wants to come of the next save. When it is faked, reach and skill of the goalkeeper don't count.
struct GoalkeeperSaveDecision {
  bool shouldFakeOutcome = false;
  GoalkeeperDefendOutcome fakedOutcome = GoalkeeperDefendOutcome::Undefined;
  GoalkeeperBallContactType fakedContactType = GoalkeeperBallContactType::None;
  GoalkeeperDeflectType fakedDeflectType = GoalkeeperDeflectType::None;  // counts for every dive, faked or not

  std::string ToString() const;
  void VisitFields(StateFields& fields);

  friend bool operator==(const GoalkeeperSaveDecision&, const GoalkeeperSaveDecision&) = default;
};

class IDecisionProvider {
 public:
  virtual ~IDecisionProvider() = default;
  virtual GoalkeeperSaveDecision GetGoalkeeperSaveDecision() = 0;
};

}  // namespace football
