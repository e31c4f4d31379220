#pragma once

#include <string>

#include "football/match/PlayerId.h"

namespace football {

class StateFields;

// The move that a rigged scene leads to: the assistant passes to the shooter, who scores, within a window of match
// time.
struct RiggingScenarioSetup {
  PlayerId assistantId;  // nobody: whoever has the ball passes to the shooter
  PlayerId shooterId;
  float minTime = 0;  // before which it doesn't begin
  float maxTime = 0;  // by which it should be done

  int32_t TeamId() const { return shooterId.TeamId(); }  // the rigged team

  std::string ToString() const;
  void VisitFields(StateFields& fields);
};

// Whether the move came off, as the match's events tell.
struct ScenarioAssistantShooter {
  PlayerId lastPassingPlayer;
  PlayerId lastReceivingPlayer;
  bool goalScored = false;  // by the shooter
  float endingTime = 0;     // when the ball last went out of play

  bool IsAssistMade(const RiggingScenarioSetup& setup) const {
    return lastReceivingPlayer == setup.shooterId && lastPassingPlayer == setup.assistantId;
  }
  bool IsSuccess(const RiggingScenarioSetup& setup) const {
    return IsAssistMade(setup) && goalScored && endingTime <= setup.maxTime;
  }

  std::string ToString(const RiggingScenarioSetup& setup) const;
  void VisitFields(StateFields& fields);
};

}  // namespace football
