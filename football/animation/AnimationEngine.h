#pragma once

#include <vector>

#include "football/match/Time.h"

namespace football {

class IFootballEventListener;

namespace AnimationEngineConsts {

// How fast a clip may be bent towards the wanted facing, in degrees a second: on its straight part, and where it
// changes direction anyway.
constexpr float MaxStraightSegmentDeltaRotationPerSecond = 75;
constexpr float MaxDirectionChangeDeltaRotationPerSecond = 180;

}  // namespace AnimationEngineConsts

// The animation step of a match: ball, players and nets move in three phases, each over all of them before the next
// begins. So all see the others in the same phase, and the ball has moved before the players touch it.
class AnimationEngine {
 public:
  // Whatever takes part. The match owns these objects; they unregister, or live as long as the engine.
  class Animated {
   public:
    virtual ~Animated() = default;
    virtual void InternalBeforeUpdate(const AnimationTime& time) = 0;
    virtual void InternalUpdate(const AnimationTime& time) = 0;
    virtual void InternalLateUpdate(const AnimationTime& time) = 0;
    virtual void SetFootballEventListener(IFootballEventListener* listener) = 0;
  };

  // Goes to all who are registered, and to those who come later.
  void SetFootballEventListener(IFootballEventListener* listener);

  // Balls go before everybody else, and have no late phase. Registering twice changes nothing.
  void RegisterBall(Animated& ball);
  // `first`: before all that are registered so far.
  void Register(Animated& animated, bool first = false);
  void Unregister(Animated& animated);

  void Tick(const AnimationTime& time);

 private:
  void Add(std::vector<Animated*>& list, Animated& animated, bool first);

  std::vector<Animated*> balls;
  std::vector<Animated*> animatedObjects;
  IFootballEventListener* footballEventListener = nullptr;
  bool isTicking = false;
};

}  // namespace football
