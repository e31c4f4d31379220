#pragma once

#include <optional>
#include <string>

#include "base/Callback.h"
#include "base/math/Color.h"

namespace football {

class FootballPlayer;
struct FootballMatchContext;

// Draws over a match what developers want to see of it. The match only keeps the service, tells it when it is ready and
// ends it; whoever has something to draw registers it by name. A match without one draws nothing.
class DebugService {
 public:
  // One line above a player's head. Lines of one order stay as their providers were registered.
  struct PlayerPanelText {
    std::string text;  // may hold the tags of bold and coloured text
    int32_t order = 0;

    PlayerPanelText(std::string text, int32_t order) : text(std::move(text)), order(order) {}
    PlayerPanelText(const std::string& text, const base::Color& colour, int32_t order);  // bold

    friend auto operator<=>(const PlayerPanelText& a, const PlayerPanelText& b) { return a.order <=> b.order; }
  };

  using MatchGlobalGizmoDelegate = base::Callback<void(FootballMatchContext&)>;
  // Goalkeepers have no gizmos and no lines of their own.
  using PerPlayerGizmoDelegate = base::Callback<void(FootballMatchContext&, FootballPlayer&)>;
  using PerPlayerTextPanelDelegate =
      base::Callback<std::optional<PlayerPanelText>(FootballMatchContext&, FootballPlayer&)>;

  virtual ~DebugService() = default;

  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool value) = 0;

  // Of one name the last registration counts. Those that require an update are drawn once a frame, after it.
  virtual void RegisterGlobalGizmo(std::string name, MatchGlobalGizmoDelegate callback, bool requiresUpdate) = 0;
  virtual void UnregisterGlobalGizmo(const std::string& name) = 0;
  virtual void RegisterPerPlayerGizmo(std::string name, PerPlayerGizmoDelegate callback, bool requiresUpdate) = 0;
  virtual void OnFootballMatchReady(FootballMatchContext& context) = 0;

  // The match is over: nothing of it may be drawn any more.
  void Dispose() { isDisposed = true; }
  bool IsDisposed() const { return isDisposed; }

 private:
  bool isDisposed = false;
};

}  // namespace football
