#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Handle.h"
#include "football/diagnostics/DebugService.h"
#include "football/match/RevaziroVivariAPI.h"
#include "tools/overlays/RevaziroVivariGizmoSettings.h"

namespace platform {
class Camera;
}

namespace football {

// Draws over a match what its active preset names: of the Catalogue, and of what the match registers itself. Nothing
// until it is enabled, and nothing any more once the match is over.
//
//   auto controller = std::make_shared<RevaziroVivariGizmoController>(views);
//   MatchGizmo::Init(controller);  // calls the drawing in each frame
//   match.Initialize(stadium, deployment, controller);
//   controller->SetEnabled(true);
//
// An overlay that throws is reported and switched off in the preset, which all matches share.
class RevaziroVivariGizmoController final : public DebugService {
 public:
  using PlayerViews = RevaziroVivariAPI::PlayerViews;

  explicit RevaziroVivariGizmoController(PlayerViews views);  // throws where there is no preset

  bool Enabled() const override { return enabled; }
  void SetEnabled(bool value) override;

  void RegisterGlobalGizmo(std::string name, MatchGlobalGizmoDelegate callback, bool requiresUpdate) override;
  void UnregisterGlobalGizmo(const std::string& name) override;
  void RegisterPerPlayerGizmo(std::string name, PerPlayerGizmoDelegate callback, bool requiresUpdate) override;
  void UnregisterPerPlayerGizmo(const std::string& name);
  void RegisterPerPlayerTextPanel(std::string name, PerPlayerTextPanelDelegate callback);
  void UnregisterPerPlayerTextPanel(const std::string& name);
  void OnFootballMatchReady(FootballMatchContext& context) override;

  std::vector<std::string> RegisteredGizmoNames() const;  // of the match, then of the players
  std::vector<std::string> RegisteredTextPanelNames() const;
  bool IsGizmoActive(std::string_view name) const;
  void SetGizmoActive(const std::string& name, bool value);
  bool IsHUDActive(std::string_view name) const;
  void SetHUDActive(const std::string& name, bool value);

  std::shared_ptr<GizmoSettingsPreset> activeSettingsPreset;
  base::Handle<platform::Camera> camera;  // in whose picture the texts are placed; none: the main one

  FootballMatchContext* MatchContext() const { return IsDisposed() ? nullptr : footballMatchContext; }
  std::optional<Vector3> HeadOf(PlayerId player) const;  // none where nobody is shown

  // Each once a frame.
  void DrawOnGizmo();
  void DrawUpdateGizmos();
  void DrawTextPanels();

 private:
  template <class Delegate>
  struct Entry {
    std::string name;
    Delegate callback;
    bool requiresUpdate = true;
  };
  template <class Delegate>
  using Registry = std::vector<Entry<Delegate>>;  // in the order of registration

  void Initialize();
  bool IsDrawing();
  void DrawGizmos(bool requiresUpdate);
  std::vector<FootballPlayer*> ShownPlayers() const;
  std::string PanelTextOf(FootballPlayer& player);

  bool initialized = false;
  bool enabled = false;
  FootballMatchContext* footballMatchContext = nullptr;
  PlayerViews playerViews;
  Registry<MatchGlobalGizmoDelegate> matchGlobalGizmos;
  Registry<PerPlayerGizmoDelegate> perPlayerGizmos;
  Registry<PerPlayerTextPanelDelegate> perPlayerTextPanels;
};

}  // namespace football
