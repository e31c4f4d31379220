#pragma once

#include <vector>

#include "base/math/Ray.h"
#include "core/QvDelegate.h"
#include "match/FootballTypes.h"
#include "platform/scene/Component.h"

namespace match {

// One touch of the pitch. Positions are in pixels from the bottom left, as the cameras have them.
struct Finger {
  int32_t id = 0;
  Vector2 position;
  Vector2 startPosition;
  Vector2 movement;          // since the last frame
  bool isUp = false;         // in this frame
  bool isTap = false;        // it was up soon, and hardly moved
  bool isCancelled = false;  // not the user has lifted it, but a call or another window: it means nothing
  int32_t tapCount = 0;      // in quick succession at one place, also of those right before a drag
  float age = 0;             // real seconds since it came down, and then since it went up

  bool IsWhereItBegan() const;  // or hardly beside it
  base::Ray Ray() const;        // from the main camera through it; throws without one
};

// Tells of fingers on the screen, whatever lies under them:
//
//   FingerGestures::Instance()->OnFingerDown += {this, &MovementController::OnFingerDown};
//
// A finger expires when no further tap can join it any more: then its tapCount is final.
class FingerGestures final : public platform::Behaviour {
 public:
  static FingerGestures* Instance() { return instance.Get(); }  // that of the present match scene, or none

  core::QvDelegate<const Finger&> OnFingerDown{"OnFingerDown"};
  core::QvDelegate<const Finger&> OnFingerUpdate{"OnFingerUpdate"};  // in each frame from down to up
  core::QvDelegate<const Finger&> OnFingerUp{"OnFingerUp"};
  core::QvDelegate<const Finger&> OnFingerExpired{"OnFingerExpired"};

  std::vector<Finger> JustPressed() const;  // for those who begin to listen a moment late; each where it came down

 private:
  void OnCreated() override { instance = this; }
  void OnUpdate() override;
  void OnChangedFocus(bool hasFocus) override;
  void OnPaused() override { OnChangedFocus(false); }
  void Begin(int32_t id, Vector2 position);
  static void Lift(Finger& finger, bool isCancelled);
  void Expire();

  inline static base::Handle<FingerGestures> instance;

  std::vector<Finger> fingers;  // also those that are up and may yet be joined by a tap
};

}  // namespace match
