#pragma once

#include "base/Routine.h"
#include "match/scene/MatchSceneReferences.h"
#include "platform/render/Renderer.h"

namespace match {

// A mark on the grass that shows where something will happen, with a ring that spreads when it appears.
class TapMarker final : public platform::Behaviour {
 public:
  base::Handle<platform::Renderer> pulse;
  base::Handle<platform::SceneNode> innerCircle;

  // Nothing changes where it shows there already.
  void ShowTapMarker(Vector3 position, bool autoHide, float scale, bool animate, bool showPulseSprite);
  void HideTapMarker();

 private:
  void SetScaleAndAlpha(float scale, float alpha);
  base::Routine FadeIn(bool autoHide);
  base::Routine FadeOut();

  bool isActive = false;
  base::Routine animation;
};

// Lies below the player whom the user leads: with arrows around while he may be sent somewhere, else as a ring.
class MovementArrows final : public platform::Behaviour {
 public:
  base::Handle<platform::SceneNode> arrows;

  void Show() { Node().SetActive(true); }
  void Hide() { Node().SetActive(false); }
  void UpdateVisuals(Vector3 position, bool isMovementAllowed);
};

// Adds what shows in the scene where one passes, runs, shoots and dives, and enters it into the references.
void AddMatchMarks(MatchSceneReferences& scene);

}  // namespace match
