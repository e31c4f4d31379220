#pragma once

#include "base/Routine.h"
#include "match/scene/PropBlueprints.h"
#include "platform/render/Renderer.h"

// Props with which lessons tell the user where ball and players should go.
namespace match {

struct ReleaseIntoMarkedAreaEvent;

// A rectangle on the grass. It lights up when the ball, or a player, enters it, turns red when it is left, and tells
// MatchEvents of both. Where the user is to aim at it, it also shines while he chooses what to do, until the ball is
// there.
class MarkedArea final : public BaseProp {
 public:
  void StartHighlight() override;
  void Tick(float deltaSeconds) override;
  bool IsPositionInside(Vector3 position) const;  // with its border
  void Enable() { isEnabled = true; }
  void Disable() { isEnabled = false; }

 private:
  void OnInitialize() override;
  void OnDestroyed() override;
  void OnFreezeTimeStart();
  void OnReleaseIntoMarkedAreaEvent(const ReleaseIntoMarkedAreaEvent& event);
  void Play(base::Routine next);
  void SetHighlighted(bool value);
  base::Routine Highlight(bool shouldShow);
  base::Routine Fill(bool delay, bool allowMoreFeedback);
  base::Routine ShowError();
  platform::Renderer& Layer(std::string_view name) const;
  void SetAlpha(std::string_view layer, float alpha) const;

  PlayerId initialPlayerWithBall;
  std::optional<bool> wasInside;  // none before the first tick
  bool feedbackGiven = false;     // one is enough, unless a release into the area allows another
  bool isEnabled = true;
  bool listens = false;
  bool isHighlighted = false;
  float highlightAlpha = 0;
  base::Routine animation, highlightAnimation;
};

// A ring in the plane of the goal. It counts the first ball that flies through it.
class BasicTarget final : public BaseProp {
 public:
  void Tick(float deltaSeconds) override;

 private:
  void OnInitialize() override;
  base::Routine Vanish();

  float radius = 0;
  bool isScored = false;
};

// An arrow that bobs over a place, upright in the picture, until the ball has come there.
class TargetArrow final : public BaseProp {
 public:
  void Tick(float deltaSeconds) override;

 private:
  float animationValue = 0;  // of one cycle, from 0 to 1
};

PropBehaviours TrainingPropBehaviours();

}  // namespace match
