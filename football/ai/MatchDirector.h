#pragma once

#include <cstdint>

#include "football/ai/Player.h"

namespace football {

struct BallKickedEvent;

enum class MatchPhase : int32_t { None, Scenario, FreePlay, CornerKick, FreeKick };

// Gives the players of a corner or a free kick to the controllers of that set piece, and back to the AI's when the ball
// is kicked.
class MatchDirector {
 public:
  // Throws where the match begins with something that it doesn't know.
  MatchDirector(AISystem& aiSystem, FEStateCollector& collector);

  MatchPhase Phase() const { return phase; }

 private:
  void OnBallKicked(const BallKickedEvent& event);
  void SetControllers(Player::ControllerId id);

  AISystem& aiSystem;
  MatchPhase phase = MatchPhase::None;
};

}  // namespace football
