#pragma once

#include <optional>
#include <span>
#include <vector>

#include "base/math/Ray.h"
#include "core/QvDelegate.h"
#include "match/FootballTypes.h"
#include "platform/scene/Component.h"

namespace platform {
struct Touch;
}

namespace match {

// On the screen: a finger that hardly moves is still there.
bool IsSamePlace(Vector2 a, Vector2 b);

// What a finger came down on. It stays so wherever the finger goes.
enum class Pressed : int32_t { Pitch, PlayerWithBall, Control };

// One finger, from its press until it lifts. Positions are in pixels from the bottom left, as the cameras have them.
struct Finger {
  static constexpr float TapSeconds = 0.3f;  // the longest tap, and the longest pause between two of them

  int32_t id = 0;
  Vector2 position;
  Vector2 startPosition;
  Vector2 movement;     // since the last frame
  double downTime = 0;  // real seconds since the game's start
  Pressed pressed = Pressed::Pitch;
  bool isUp = false;         // in this frame
  bool isCancelled = false;  // not the user has lifted it, but a call or another window: it means nothing

  float Age() const;  // real seconds
  bool IsWhereItBegan() const;
  // Or may yet become one.
  bool IsTap() const { return !isCancelled && IsWhereItBegan() && Age() <= TapSeconds; }
  base::Ray Ray() const;  // from the main camera through it; throws without one
};

// Tells of fingers on the screen, whatever lies under them:
//
//   FingerGestures::Instance()->OnFingerUp += {this, &PassingController::OnFingerUp};
//
// A gesture belongs to the finger that began it, until it lifts. Whoever finds that a finger pulls something takes it;
// all others only rest then:
//
//   if (!FingerGestures::Instance()->Take(finger)) return;
class FingerGestures final : public platform::Behaviour {
 public:
  static FingerGestures* Instance() { return instance.Get(); }  // that of the present match scene, or none

  core::QvDelegate<Finger&> OnFingerDown{"OnFingerDown"};            // handlers may say what it pressed
  core::QvDelegate<const Finger&> OnFingerUpdate{"OnFingerUpdate"};  // in each frame from down to up
  core::QvDelegate<const Finger&> OnFingerUp{"OnFingerUp"};

  std::span<Finger> Held() { return fingers; }

  bool Take(const Finger& finger);  // false when another one was first
  bool HasTaken(const Finger& finger) const { return taken == finger.id; }
  bool IsAnyTaken() const { return taken.has_value(); }
  void EndGesture() { taken.reset(); }  // what it pulled is gone

 private:
  void OnCreated() override { instance = this; }
  void OnUpdate() override;
  void OnChangedFocus(bool hasFocus) override;
  void OnPaused() override { OnChangedFocus(false); }
  void CancelAllBut(std::span<const platform::Touch> touches);
  void Lift(const Finger& finger);

  inline static base::Handle<FingerGestures> instance;

  std::vector<Finger> fingers;  // that are down
  std::optional<int32_t> taken;
};

}  // namespace match
