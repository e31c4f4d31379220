#pragma once

#include "base/math/Vector.h"
#include "platform/hosts/HeadlessHost.h"

namespace ui {
class Button;
class Control;
}  // namespace ui

namespace screens {
class TutorialFullScreenPopup;
class UserInputManager;
}  // namespace screens

namespace startup {

// A new user. He knows nothing, and touches only what the game shows him: the button of what has opened, what a hand
// points at, and in a match whatever he may do.
class Newcomer {
 public:
  explicit Newcomer(platform::HeadlessHost& host) : host(host) {}

  void Act();    // once, if there is something to do; then some time passes
  void Touch();  // the same without the time
  int Shots() const { return shots; }
  void ShootAtWall(int shot) { shotAtWall = shot; }  // counted from 1; it comes back to him

 private:
  void Pass(float seconds);
  void Tap(base::Vector2 point);
  void Tap(const ui::Control& control);
  void Follow(const screens::TutorialFullScreenPopup& overlay);
  void Play(const screens::UserInputManager& input);
  void Shoot();
  void Press(base::Vector2 point);
  void MoveTo(base::Vector2 point);
  void Release();

  platform::HeadlessHost& host;
  base::Vector2 finger;
  int shots = 0, shotAtWall = 0;
};

}  // namespace startup
