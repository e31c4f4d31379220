#pragma once

#include "base/Routine.h"
#include "base/math/Color.h"
#include "match/FootballTypes.h"
#include "platform/render/LineRenderer.h"
#include "platform/render/ParticleSystem.h"

namespace match {

class MatchSceneReferences;

// The bands of light behind a shot. They hang at the ball.
class BallTrail final : public platform::Behaviour {
 public:
  base::Handle<platform::TrailRenderer> trailRenderer;
  base::Handle<platform::TrailRenderer> highlightTrailRenderer;  // of a precise shot
  base::Handle<platform::TrailRenderer> whiteTrailRenderer;      // whose colour tells the time; beside the first one

  void ShowTrailRenderer(bool isActive, bool isPrecise, bool isWhite);
  void SetTrailTime(float seconds);  // what was drawn so far goes
  void ResetTimeToDefault();
  void UpdateWhiteTrailColor(base::Color color);
};

// The goal shines when the ball is in it.
class GoalScoredRenderer final : public platform::Behaviour {
 public:
  base::Handle<platform::Renderer> glow;
  base::Handle<platform::ParticleSystem> sparks;

  void Play(bool inRightGoal);
  void Hide();

 private:
  base::Routine Shine();
  base::Routine shining;
};

// A ring that bursts where a goalkeeper meets the ball, or should meet it now.
class GoalSavedRenderer final : public platform::Behaviour {
 public:
  base::Handle<platform::Renderer> ring;
  base::Handle<platform::ParticleSystem> sparks;

  void Play(Vector3 position);
  void Hide();

 private:
  base::Routine Burst();
  base::Routine bursting;
};

// Adds all of them to the scene, and enters them into the references, which have the ball already.
void AddShotEffects(MatchSceneReferences& scene);

}  // namespace match
