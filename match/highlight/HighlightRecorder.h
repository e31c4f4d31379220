#pragma once

#include "football/match/FootballEventListener.h"
#include "match/FootballTypes.h"

namespace match {

class HighlightContext;
struct HighlightAction;

// Writes down what is done in a highlight while it is played, as its actions: passes, shots, tackles, and how it ended.
// Sounds, statistics and the user's quests live on them.
class HighlightRecorder {
 public:
  explicit HighlightRecorder(HighlightContext& context);  // there is a match, which ends before the recorder

  void RecordEnd();  // once the highlight is over; only the first call counts

 private:
  void RecordTick(const football::PerFrameEventsLog& events);
  void Record(const football::FootballEvent& event);
  void OnTouched(PlayerId player);
  HighlightAction End() const;
  HighlightAction EndByTackle() const;
  bool IsHome(PlayerId player) const;

  HighlightContext& context;
  PlayerId passingPlayer;   // until somebody gets the ball
  PlayerId shootingPlayer;  // the latest one
  Vector3 ballPosition;     // where it went in, out, or was stopped
  bool isOver = false, hasEnd = false;
};

}  // namespace match
