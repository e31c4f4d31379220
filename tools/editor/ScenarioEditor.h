#pragma once

#include "base/Callback.h"
#include "base/Event.h"
#include "match/data/ScenarioData.h"

namespace editor {

using match::PropItemType;
using match::PropItemWrapper;
using match::ScenarioDataWrapper;
using match::TeamScenarioDataWrapper;
using match::Vector3;

enum class SelectedObjectType : int32_t { AttackingPlayer, DefendingPlayer, Prop };

// A player or prop, by his place in the scenario's lists.
struct SelectedObject {
  SelectedObjectType type = SelectedObjectType::AttackingPlayer;
  int32_t index = 0;

  friend bool operator==(SelectedObject, SelectedObject) = default;
};

// The scenario that somebody edits, what of it is selected, and the way back. Nothing here knows a scene: whoever shows
// the scenario reads it anew in each frame.
//
//   editor.InitializeEditorWithScenario(scenario);
//   editor.AddPlayer(true);
//   editor.OnObjectDrag({1, 0, 0});  // as often as the mouse moves
//   editor.SaveToScenario();         // makes one step of it
//
// All that changes something is one step for Undo, selecting and opening too. Until a scenario is open, nothing
// happens.
class ScenarioEditor {
 public:
  static constexpr size_t MostSnapshots = 50;

  // Undo brings back what was open before, under its own name.
  void InitializeEditorWithScenario(ScenarioDataWrapper scenario);
  bool IsOpen() const { return currentSnapshotIndex >= 0; }
  const ScenarioDataWrapper& CurrentScenario() const { return current.scenarioData; }  // empty while none is open
  base::Event<> Changed;                                                               // after each step, back too

  void AddPlayer(bool isAttacking);  // a side has eleven at most
  void AddPropToScenario(PropItemWrapper prop);
  void RemoveScenarioObject(SelectedObject object);
  void PlayerWithBallSelectedOnScreen(SelectedObject player);  // only attackers can have it

  // What changes while the mouse moves or somebody types is one step, once SaveToScenario is called.
  void OnObjectDrag(Vector3 offset);                             // moves all that is selected
  void OnObjectLookAt(Vector3 point);                            // turns it, as far as it can turn
  void OnLimiterDrag(int32_t prop, size_t end, Vector3 offset);  // of where a dummy walks to
  void Change(const base::Callback<void(ScenarioDataWrapper&)>& change);
  void SaveToScenario();
  bool HasChanged() const { return hasChanged; }  // since the last step

  void OnObjectSelected(SelectedObject object, bool multiSelect = false);  // a second one with multiSelect lets it go
  void SelectAll();                                                        // players only
  const std::vector<SelectedObject>& SelectedObjects() const { return current.selectedObjects; }
  bool IsSelected(SelectedObject object) const;
  int32_t Count(SelectedObjectType type) const;
  bool Contains(SelectedObject object) const { return object.index >= 0 && object.index < Count(object.type); }

  void Undo() { LoadSnapshot(currentSnapshotIndex - 1); }
  void Redo() { LoadSnapshot(currentSnapshotIndex + 1); }
  bool CanUndo() const { return currentSnapshotIndex > 0; }
  bool CanRedo() const { return currentSnapshotIndex + 1 < int32_t(snapshots.size()); }

 private:
  struct ScenarioEditorSnapshot {
    ScenarioDataWrapper scenarioData;
    std::vector<SelectedObject> selectedObjects;
  };

  TeamScenarioDataWrapper& Team(SelectedObjectType side);
  void SavePlayers(SelectedObjectType side);
  void SwapWithFirst(SelectedObjectType side, int32_t player);
  void SaveSnapshot();
  void LoadSnapshot(int32_t index);
  void ObjectSelected(SelectedObject object, bool multiSelect);

  ScenarioEditorSnapshot current;
  std::vector<ScenarioEditorSnapshot> snapshots;
  int32_t currentSnapshotIndex = -1;
  bool hasChanged = false;
};

// Where somebody who looks from one place to another faces, in degrees from 0 to below 360.
float OrientationTowards(Vector3 from, Vector3 to);

}  // namespace editor
