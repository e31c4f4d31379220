#pragma once

#include <vector>

#include "base/Checked.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/input/FingerGestures.h"
#include "match/scene/CameraHolder.h"
#include "ui/tree/Control.h"

namespace screens {

class UserInputManager;

// What the user may do at present.
enum class UserInputMode : int32_t { None, PassingAndMovement, Shooting, Defending, Goalkeeping };

// One way of playing with the finger, or the bot that stands in for the opponent's. Each says in which modes it is on,
// and which camera sees it then.
class InputController : public ui::Control {
 public:
  using Modes = std::vector<UserInputMode>;

  static void Describe(base::Description<InputController>& type);

  virtual void Initialize(UserInputManager& manager) { inputManager = &manager; }
  virtual void EnableInput();
  virtual void DisableInput();
  virtual void OnHighlightOutroEnd() {}
  virtual void Tick(float /*deltaTime*/) {}  // in each frame of a highlight, on or off

  void OnUserInputModeChanged(UserInputMode mode);

 protected:
  void OnDestroy() override;

  virtual Modes ActivationInputModes() const { return {}; }
  virtual Modes DeactivationInputModes() const { return {}; }  // nobody but itself ends what isn't among them
  virtual std::optional<match::CameraType> Camera() const { return {}; }
  virtual int32_t CameraPriority() const { return 100; }

  virtual void OnFingerDown(match::Finger& /*finger*/) {}
  virtual void OnFingerUpdate(const match::Finger& /*finger*/) {}
  virtual void OnFingerUp(const match::Finger& /*finger*/) {}
  void ListenToFingers(bool value);
  // Who is in a hurry presses a moment early. What was down long before means something else.
  bool IsMeantForThis(const match::Finger& finger) const;
  static match::FingerGestures& Fingers() { return base::Deref(match::FingerGestures::Instance()); }

  UserInputManager& Manager() const { return *inputManager; }
  static match::HighlightContextBase* Context() { return match::HighlightContextBase::I(); }

 private:
  UserInputManager* inputManager = nullptr;  // its parent
  double listensSince = 0;                   // real seconds since the game's start
};

}  // namespace screens
