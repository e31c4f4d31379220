/*
 * Moves the objects of a match through one tick, phase by phase, and passes them the listener for
 * football events. Register and RegisterBall fill two lists of borrowed pointers through Add, and
 * Tick walks these lists in order. While it does, isTicking is set and a change to the lists
 * throws, since adding or erasing would invalidate the iterators of the running loops.
 */
#include "football/animation/AnimationEngine.h"

#include "base/Exception.h"

namespace football {

void AnimationEngine::SetFootballEventListener(IFootballEventListener* listener) {
  footballEventListener = listener;
  for (Animated* ball : balls) ball->SetFootballEventListener(listener);
  for (Animated* animated : animatedObjects) animated->SetFootballEventListener(listener);
}

void AnimationEngine::RegisterBall(Animated& ball) { Add(balls, ball, false); }
void AnimationEngine::Register(Animated& animated, bool first) { Add(animatedObjects, animated, first); }

void AnimationEngine::Add(std::vector<Animated*>& list, Animated& animated, bool first) {
  if (isTicking) throw base::InvalidOperationException("Nothing can be registered while the animation engine ticks");
  // A repeated registration ends here, so even with `first` set it does not move the object to the
  // front.
  if (std::find(list.begin(), list.end(), &animated) != list.end()) return;
  list.insert(first ? list.begin() : list.end(), &animated);
  animated.SetFootballEventListener(footballEventListener);
}

void AnimationEngine::Unregister(Animated& animated) {
  if (isTicking) throw base::InvalidOperationException("Nothing can be unregistered while the animation engine ticks");
  animated.SetFootballEventListener(nullptr);
  std::erase(balls, &animated);
  std::erase(animatedObjects, &animated);
}

void AnimationEngine::Tick(const AnimationTime& time) {
  // The destructor clears the flag also when a phase throws; otherwise nothing could be registered
  // or unregistered afterwards.
  struct Ticking {
    bool& flag;
    explicit Ticking(bool& flag) : flag(flag) { flag = true; }
    ~Ticking() { flag = false; }
  } ticking(isTicking);

  for (Animated* ball : balls) ball->InternalBeforeUpdate(time);
  for (Animated* animated : animatedObjects) animated->InternalBeforeUpdate(time);
  for (Animated* ball : balls) ball->InternalUpdate(time);
  for (Animated* animated : animatedObjects) animated->InternalUpdate(time);
  for (Animated* animated : animatedObjects) animated->InternalLateUpdate(time);
}

}  // namespace football
