#pragma once

#include "base/Routine.h"
#include "platform/steps/Steps.h"

namespace platform {

// What steps ask of the screens. The UI fills it.
class StepsStage {
 public:
  virtual ~StepsStage() = default;

  // Whether there is a first screen. The player waits for it.
  virtual bool IsReady() { return true; }

  // The middle of a visible control, in pixels from the top left. Nothing where there is no such visible control.
  virtual std::optional<base::Vector2> Find(std::string_view id) = 0;

  // Whether a visible text holds this one.
  virtual bool Shows(std::string_view /*text*/) { return false; }

  // Makes something happen that is no doing of the player's. Throws for what it doesn't know.
  virtual void Let(const std::string& event);
  virtual bool IsMomentFor(const std::string& /*event*/) { return true; }  // the player waits for it, but not for ever

  // Whether what `open` shows finds its data. The player waits for that, too.
  virtual bool CanOpen() { return true; }

  // Shows a screen, popup or control with the data that it has for previews. Throws where there is no such class.
  virtual void Open(std::string_view className) = 0;
  virtual void OpenInAllStates(std::string_view className) { Open(className); }
};

// Plays steps in the running game, one after the other, at the ends of its frames.
// A step that fails is reported with its place, ends the game with exit code 1, and nothing after it is played.
class StepsPlayer {
 public:
  // The stage must outlive the player. Without one, steps that need it fail.
  StepsPlayer(std::vector<Step> steps, StepsStage* stage);
  ~StepsPlayer();

  bool MayGameEnd() const { return mayGameEnd; }          // false: it would leave steps out that it should have played
  const std::vector<Step>& Rest() const { return rest; }  // what stood behind a quit, for the next start

 private:
  base::Routine Play(std::vector<Step> steps);
  void OnFrameEnded();
  void Fail(const base::Exception& error);
  bool IsReadyFor(const Step& step) const;
  StepsStage& Stage() const;
  std::optional<base::Vector2> Find(std::string_view id) const;
  bool Shows(std::string_view text) const;

  static base::Routine MoveAlong(base::Vector2 from, base::Vector2 to, void (*move)(base::Vector2));
  base::Routine Do(steps::Wait step);
  base::Routine Do(steps::Tap step);
  base::Routine Do(steps::Drag step);
  base::Routine Do(steps::Carry step);
  base::Routine Do(steps::Drop step);
  base::Routine Do(steps::Rest step);
  base::Routine Do(steps::Lift step);
  base::Routine Do(steps::Right step);
  base::Routine Do(steps::Wheel step);
  base::Routine Do(steps::Type step);
  base::Routine Do(steps::Key step);
  base::Routine Do(steps::Hold step);
  base::Routine Do(steps::Release step);
  base::Routine Do(steps::Open step);
  base::Routine Do(steps::Picture step);
  base::Routine Do(steps::Expect step);
  base::Routine Do(steps::See step);
  base::Routine Do(steps::Let step);
  base::Routine Do(steps::End step);
  base::Routine Do(steps::Quit step);

  StepsStage* stage;
  std::string place;
  base::Vector2 carriedTo, thumb;
  bool mayGameEnd = true;
  std::vector<Step> rest;
  base::RoutineRunner runner;
};

}  // namespace platform
