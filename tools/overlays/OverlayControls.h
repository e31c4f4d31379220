#pragma once

#include <memory>

#include "tools/overlays/MatchGizmo.h"

namespace football {

// Gives every match that is shown from now on its overlays, and the developer keys and a panel for them:
//
//   const OverlayControls overlays({});
//   host.Run();
//
// A preset's key answers its question, and takes the answer away again. P lets game time stand still, N plays one tick
// of the match, V hides the panel. A click on a player shows only him, on the grass all again. What was chosen holds
// for the next match as well.
class OverlayControls {
 public:
  struct Settings {
    bool takesLeftClicks = true;  // where a finger plays the game, the right button chooses players
    bool showsPanel = true;       // at first
  };
  explicit OverlayControls(Settings settings);
  ~OverlayControls();
  OverlayControls(const OverlayControls&) = delete;
  OverlayControls& operator=(const OverlayControls&) = delete;

  void Pause(bool value);
  void Show(std::shared_ptr<GizmoSettingsPreset> value);  // none: no overlays

 private:
  std::shared_ptr<DebugService> Create(const RevaziroVivariGizmoController::PlayerViews& views);
  void ShowPanel(bool value);
  void Apply();

  void OnUpdate();
  void ReadKeys();
  void ReadClicks();
  void PlaySingleTick();
  void ChoosePlayer(base::Vector2 point);
  FootballMatchContext* Match() const;
  PlayerId OnlyPlayer() const;  // or all

  void DrawPanel();
  void DrawPresets();
  void DrawSwitches();

  const Settings settings;
  std::weak_ptr<RevaziroVivariGizmoController> controller;  // of the newest match
  std::shared_ptr<GizmoSettingsPreset> preset;              // none: no overlays
  PlayerId onlyPlayer;
  int32_t ticksBeforeStep = 0;
  int32_t stepsLeft = 0;  // in which a single tick may still come
  bool isPanelShown = false;
};

}  // namespace football
