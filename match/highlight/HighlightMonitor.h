#pragma once

#include <limits>
#include <optional>

#include "match/FootballTypes.h"

namespace football {
struct BallEvent;
}

namespace match {

class HighlightContextBase;
enum class HighlightOutcome : int32_t;

// Ends the highlight when the ball is lost, saved, out or in the goal, or doesn't move any more. What it finds in one
// tick later in its list counts more.
class HighlightMonitor {
 public:
  explicit HighlightMonitor(HighlightContextBase& context) : context(context) {}

  void Tick();  // after each tick of the match

 private:
  void End(HighlightOutcome outcome, float delay);
  void CheckBallEvent(const football::BallEvent& event);
  bool IsInDefendersGoal(Vector3 ball) const;
  bool IsDefending(PlayerId player) const;
  void CheckWhetherBallMoves();

  HighlightContextBase& context;
  bool stopped = false;  // by goalkeeper, body or post: the highlight ends in a moment
  std::optional<float> ballStillTimer;
  Vector3 lastBallPosition = {std::numeric_limits<float>::max(), std::numeric_limits<float>::max(),
                              std::numeric_limits<float>::max()};
};

}  // namespace match
