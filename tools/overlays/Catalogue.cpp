/*
 * Builds the one list of debug overlays when it is first asked for, and hands it out read-only.
 * All() runs MakeAll(), which passes an empty catalogue to one registering function after another.
 * These call back into the three Add methods, which go through the template Add(). The order of
 * the calls in MakeAll() is therefore the order of the entries.
 */
#include "tools/overlays/Catalogue.h"

#include "core/QvLog.h"
#include "football/diagnostics/PlayerAboveHeadUI.h"

namespace football {

void AddBallGizmos(Catalogue& catalogue);
void AddHumanGizmos(Catalogue& catalogue);
void AddMatchGizmos(Catalogue& catalogue);
void AddMovementGizmos(Catalogue& catalogue);
void AddPlayerLines(Catalogue& catalogue);
void AddPositionGizmos(Catalogue& catalogue);
void AddTacticsLines(Catalogue& catalogue);

namespace {

template <class Entry>
void Add(std::vector<Entry>& entries, Entry entry) {
  // Searches only the vector it was given, so a gizmo and a text line may share a name.
  if (std::ranges::find(entries, entry.name, &Entry::name) != entries.end())
    return core::QvLog::Error("Two overlays are named " + std::string(entry.name), "Overlays");
  entries.push_back(entry);
}

Catalogue MakeAll() {
  Catalogue catalogue;
  AddMatchGizmos(catalogue);
  AddMovementGizmos(catalogue);
  AddPositionGizmos(catalogue);
  AddBallGizmos(catalogue);
  AddPlayerLines(catalogue);
  AddTacticsLines(catalogue);
  catalogue.AddTextLine("Playing animation", &PlayerAboveHeadUI::PlayingAnimationDebugUI);
  AddHumanGizmos(catalogue);
  return catalogue;
}

}  // namespace

void Catalogue::AddMatchGizmo(std::string_view name, decltype(MatchGizmo::draw) draw, Pass pass) {
  Add(matchGizmos, {name, draw, pass});
}

void Catalogue::AddPlayerGizmo(std::string_view name, decltype(PlayerGizmo::draw) draw, Pass pass) {
  Add(playerGizmos, {name, draw, pass});
}

void Catalogue::AddTextLine(std::string_view name, decltype(TextLine::write) write) { Add(textLines, {name, write}); }

const Catalogue& Catalogue::All() {
  // A local static is made once, even if several threads get here together.
  static const Catalogue all = MakeAll();
  return all;
}

}  // namespace football
