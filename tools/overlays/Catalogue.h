#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "football/diagnostics/DebugService.h"

namespace football {

// All that developers can have drawn over a match, in the order in which it is listed and drawn.
//
//   void AddMovementGizmos(Catalogue& catalogue) {
//     catalogue.AddPlayerGizmo("Player Direction", &DrawDirectionGizmo);
//     catalogue.AddTextLine("Player ID", &ShowPlayerId);
//   }
//
// Each file of gizmos has one such function, which Catalogue.cpp calls. They look into a running match, where anything
// may be missing: take each step of the way with base::Deref, which throws; the overlay then is switched off. They
// change nothing, and draw no chance from the match. Per-player ones never get goalkeepers.
class Catalogue {
 public:
  // What draws with the current colour and matrix is no update gizmo; the others come after the frame's update, and use
  // GizmosUtil. Both start with white and no matrix.
  enum class Pass { Scene, Update };

  struct MatchGizmo {
    std::string_view name;
    void (*draw)(FootballMatchContext& match);
    Pass pass;
  };
  struct PlayerGizmo {
    std::string_view name;
    void (*draw)(FootballMatchContext& match, FootballPlayer& player);
    Pass pass;
  };
  struct TextLine {
    std::string_view name;
    std::optional<DebugService::PlayerPanelText> (*write)(FootballMatchContext& match, FootballPlayer& player);
  };

  // Names are unique in their kind; a second one is reported and left out.
  void AddMatchGizmo(std::string_view name, decltype(MatchGizmo::draw) draw, Pass pass = Pass::Update);
  void AddPlayerGizmo(std::string_view name, decltype(PlayerGizmo::draw) draw, Pass pass = Pass::Update);
  void AddTextLine(std::string_view name, decltype(TextLine::write) write);

  const std::vector<MatchGizmo>& MatchGizmos() const { return matchGizmos; }
  const std::vector<PlayerGizmo>& PlayerGizmos() const { return playerGizmos; }
  const std::vector<TextLine>& TextLines() const { return textLines; }

  static const Catalogue& All();

 private:
  std::vector<MatchGizmo> matchGizmos;
  std::vector<PlayerGizmo> playerGizmos;
  std::vector<TextLine> textLines;
};

}  // namespace football
