#pragma once

#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballPlayer.h"
#include "tools/animationtests/DravelTest.h"

namespace football {

// The footballer whom a condition or a metric is about, as he is now: the test's player of that index. Throws where
// there is none, and where a goalkeeper has that index.
struct TestedPlayer {
  const std::string& name;  // in the test
  const DravelFootballerAnimationController& body;
  const DravelFootballerStateMachineContext& playing = body.StateMachineContext();
  const FootballerAnimationNode& clip = base::Deref(playing.CurrentNode());

  static TestedPlayer Of(FootballMatch& match, const DravelTest& test, int32_t playerIndex);

  const FootballerAnimationMetadata& Metadata() const { return clip.Metadata(); }
  Vector3 Position() const { return body.CurrentTransform().position; }
  float Orientation() const { return body.CurrentTransform().orientation; }
  // Whether he touches the ball in this tick.
  bool IsTouchingBall() const { return playing.CurrentAnimationEvent().type == AnimationEventType::Kick; }
  // With an M behind it where he plays the clip mirrored, which may count as the same.
  bool Plays(const std::string& clipName, bool acceptMirrored) const;
};

inline float TimeOf(FootballMatch& match) { return match.MatchContext().CurrentTime().time; }

// Angles may be whole turns apart.
bool IsWithin(float angle, float target, float tolerance);

}  // namespace football
