/*
 * Holds the scenario being edited, together with the selection, and a list of snapshots for going
 * back and forth. Edits that are complete at once, such as adding or removing, end in
 * SaveToScenario, which brings the data into a regular form, stores a snapshot and tells
 * listeners. Change and the drag methods only alter the current state and set hasChanged, so that
 * a long drag needn't fill the list; a later SaveToScenario makes one step of it. Players and
 * props are known by their index, so whatever moves them has to correct the ball's owner and the
 * selection too.
 */
#include "tools/editor/ScenarioEditor.h"

#include "base/math/Scalar.h"

namespace editor {

using match::ControllerType;
using match::PositionOnPitch;
using enum SelectedObjectType;

namespace {

constexpr size_t FullTeam = 11;

// Brings an angle into the range from 0 up to but not including 360: 450 becomes 90. Since fmod
// keeps the sign, -90 stays -90 and needs 360 added to become 270. The second fmod is for tiny
// negative angles, where the sum rounds to 360 itself and has to become 0.
float Wrapped(float degrees) {
  const float rest = std::fmod(degrees, 360.f);
  return rest < 0 ? std::fmod(rest + 360, 360.f) : rest;
}

}  // namespace

// Measured from the z axis towards the x axis, hence x before z: a point straight along z gives 0,
// one along x gives 90. Two equal points give 0.
float OrientationTowards(Vector3 from, Vector3 to) {
  return Wrapped(std::atan2(to.x - from.x, to.z - from.z) * base::RadiansToDegrees);
}

// Whatever isn't an attacker gets the defending team, a prop too, so callers deal with props
// before they ask.
TeamScenarioDataWrapper& ScenarioEditor::Team(SelectedObjectType side) {
  return side == AttackingPlayer ? current.scenarioData.attackingTeamData : current.scenarioData.defendingTeamData;
}

int32_t ScenarioEditor::Count(SelectedObjectType type) const {
  const ScenarioDataWrapper& scenario = current.scenarioData;
  if (type == Prop) return int32_t(scenario.props.size());
  const auto& team = type == AttackingPlayer ? scenario.attackingTeamData : scenario.defendingTeamData;
  return int32_t(team.positions.size());
}

// --- Steps -----------------------------------------------------------------------------------------------------------

void ScenarioEditor::InitializeEditorWithScenario(ScenarioDataWrapper scenario) {
  // The selection is emptied, since its indices belonged to the previous scenario. The snapshots
  // stay, so opening a scenario can be undone like another step.
  current = {std::move(scenario), {}};
  SaveToScenario();
}

void ScenarioEditor::AddPlayer(bool isAttacking) {
  auto& team = Team(isAttacking ? AttackingPlayer : DefendingPlayer);
  if (!IsOpen() || team.positions.size() >= FullTeam) return;
  // The four lists run in parallel, one entry for each player, and have to grow together.
  team.positions.push_back({});
  team.orientations.push_back(0);
  team.controllerTypes.push_back(ControllerType::VostraneRavikController);
  team.positionsOnPitch.push_back(PositionOnPitch::MC);
  SaveToScenario();
}

void ScenarioEditor::AddPropToScenario(PropItemWrapper prop) {
  if (!IsOpen() || prop.type == PropItemType::UNKNOWN_PROP_ITEM) return;
  current.scenarioData.props.push_back(std::move(prop));
  SaveToScenario();
}

void ScenarioEditor::RemoveScenarioObject(SelectedObject object) {
  if (!Contains(object)) return;
  if (object.type == Prop) {
    auto& props = current.scenarioData.props;
    props.erase(props.begin() + object.index);
  } else {
    auto& team = Team(object.type);
    // A complete side doesn't say who plays where, but its first player keeps the goal.
    if (team.positionsOnPitch.empty()) {
      // Without this, SavePlayers would fill the empty list with midfielders once the side is
      // incomplete, and the goalkeeper would be forgotten. It has to happen before RemoveAt, while
      // the first player is still the first.
      team.positionsOnPitch.assign(team.positions.size(), PositionOnPitch::MC);
      team.positionsOnPitch.front() = PositionOnPitch::GK;
    }
    team.RemoveAt(object.index);
  }
  int32_t& ball = current.scenarioData.playerWithBallIndex;
  // With the ball at player 5, removing 5 leaves it with nobody, removing 3 makes the owner player
  // 4, and removing 7 changes nothing.
  if (object.type == AttackingPlayer && ball >= object.index) ball = ball == object.index ? -1 : ball - 1;

  // Erased before the others move down. With 3 and 4 selected, removing 3 drops it and turns 4
  // into 3; the other way round, both would be erased.
  std::erase(current.selectedObjects, object);
  for (auto& selected : current.selectedObjects)
    if (selected.type == object.type && selected.index > object.index) --selected.index;
  SaveToScenario();
}

void ScenarioEditor::PlayerWithBallSelectedOnScreen(SelectedObject player) {
  if (player.type != AttackingPlayer || !Contains(player)) return;
  current.scenarioData.playerWithBallIndex = player.index;
  SaveToScenario();
}

void ScenarioEditor::SaveToScenario() {
  SavePlayers(AttackingPlayer);
  SavePlayers(DefendingPlayer);
  int32_t& ball = current.scenarioData.playerWithBallIndex;
  // Checked after SavePlayers, which may have given the ball's owner another index.
  if (!Contains({AttackingPlayer, ball})) ball = -1;
  for (auto& prop : current.scenarioData.props) prop.orientation = Wrapped(prop.orientation);
  SaveSnapshot();
}

// The match finds the goalkeeper of an incomplete side in its first place.
void ScenarioEditor::SavePlayers(SelectedObjectType side) {
  auto& team = Team(side);
  for (float& orientation : team.orientations) orientation = Wrapped(orientation);
  team.controllerTypes.resize(team.positions.size(), ControllerType::VostraneRavikController);
  // A complete side stores no positions, so the search for a goalkeeper below concerns incomplete
  // sides only.
  if (team.IsFullTeam()) return team.positionsOnPitch.clear();
  team.positionsOnPitch.resize(team.positions.size(), PositionOnPitch::MC);
  const auto goalkeeper = std::ranges::find(team.positionsOnPitch, PositionOnPitch::GK);
  if (goalkeeper != team.positionsOnPitch.end())
    SwapWithFirst(side, int32_t(goalkeeper - team.positionsOnPitch.begin()));
}

void ScenarioEditor::SwapWithFirst(SelectedObjectType side, int32_t player) {
  if (player == 0) return;
  auto& team = Team(side);
  // Exchanges two indices and leaves others alone: for player 4, an index of 4 becomes 0, 0
  // becomes 4, and 2 stays 2. What refers to a player by index goes through it, or it would point
  // to somebody else after the swap.
  const auto swap = [player](int32_t& index) { index = index == player ? 0 : index == 0 ? player : index; };
  std::swap(team.positions[0], team.positions[size_t(player)]);
  std::swap(team.orientations[0], team.orientations[size_t(player)]);
  std::swap(team.positionsOnPitch[0], team.positionsOnPitch[size_t(player)]);
  std::swap(team.controllerTypes[0], team.controllerTypes[size_t(player)]);
  for (auto& trait : team.specialTraitsNeeded) swap(trait.scenarioPlayerIndex);
  if (side == AttackingPlayer) swap(current.scenarioData.playerWithBallIndex);
  for (auto& selected : current.selectedObjects)
    if (selected.type == side) swap(selected.index);
}

// --- While the user holds something ----------------------------------------------------------------------------------

void ScenarioEditor::Change(const base::Callback<void(ScenarioDataWrapper&)>& change) {
  if (!IsOpen()) return;
  change(current.scenarioData);
  hasChanged = true;
}

void ScenarioEditor::OnObjectDrag(Vector3 offset) {
  // The operator |= keeps an earlier change marked, even if nothing is selected now.
  hasChanged |= !current.selectedObjects.empty();
  for (const auto [type, index] : current.selectedObjects) {
    if (type != Prop) {
      Team(type).positions[size_t(index)] += offset;
      continue;
    }
    auto& prop = current.scenarioData.props[size_t(index)];
    prop.position += offset;
    // The ends of a walk are positions on the pitch and not offsets from the prop, so they have to
    // move along with it.
    for (auto& end : prop.animationPositions) end += offset;
  }
}

void ScenarioEditor::OnObjectLookAt(Vector3 point) {
  hasChanged |= !current.selectedObjects.empty();
  for (const auto [type, index] : current.selectedObjects) {
    if (type != Prop) {
      auto& team = Team(type);
      team.orientations[size_t(index)] = OrientationTowards(team.positions[size_t(index)], point);
      continue;
    }
    auto& prop = current.scenarioData.props[size_t(index)];
    if (prop.CanRotate()) prop.orientation = OrientationTowards(prop.position, point);
  }
}

void ScenarioEditor::OnLimiterDrag(int32_t prop, size_t end, Vector3 offset) {
  if (!Contains({Prop, prop})) return;
  auto& ends = current.scenarioData.props[size_t(prop)].animationPositions;
  if (end < ends.size()) ends[end] += offset;
  hasChanged = true;
}

// --- Selection -------------------------------------------------------------------------------------------------------

bool ScenarioEditor::IsSelected(SelectedObject object) const {
  return std::ranges::find(current.selectedObjects, object) != current.selectedObjects.end();
}

void ScenarioEditor::ObjectSelected(SelectedObject object, bool multiSelect) {
  if (!multiSelect) current.selectedObjects.clear();
  // Selecting works as a switch: with multiSelect, a second tap on a selected object removes it.
  // Otherwise the list has just been cleared, so erase finds nothing and the object ends up
  // selected.
  if (std::erase(current.selectedObjects, object) == 0) current.selectedObjects.push_back(object);
}

void ScenarioEditor::OnObjectSelected(SelectedObject object, bool multiSelect) {
  if (!Contains(object)) return;
  ObjectSelected(object, multiSelect);
  SaveSnapshot();
}

void ScenarioEditor::SelectAll() {
  if (!IsOpen()) return;
  // Cleared first, because ObjectSelected would switch off players that were already selected.
  // Props aren't included, and the whole selection makes a single step.
  current.selectedObjects.clear();
  for (const auto side : {AttackingPlayer, DefendingPlayer})
    for (int32_t i = 0; i < Count(side); ++i) ObjectSelected({side, i}, true);
  SaveSnapshot();
}

// --- The way back ----------------------------------------------------------------------------------------------------

void ScenarioEditor::SaveSnapshot() {
  // After going back from the fifth snapshot to the third, the index is 2: three are kept and the
  // new one becomes the fourth.
  snapshots.resize(size_t(currentSnapshotIndex + 1));  // what was undone is gone
  if (snapshots.size() == MostSnapshots) snapshots.erase(snapshots.begin());
  snapshots.push_back(current);
  // Taken from the size, because dropping the oldest snapshot moves the others down by one.
  currentSnapshotIndex = int32_t(snapshots.size()) - 1;
  hasChanged = false;
  // Comes last, so that listeners find the state and the index already up to date.
  Changed();
}

void ScenarioEditor::LoadSnapshot(int32_t index) {
  if (!IsOpen()) return;
  // Going back beyond the first snapshot or forward beyond the last stays at that end. Changes not
  // yet saved as a step are replaced by the snapshot even then.
  currentSnapshotIndex = std::clamp(index, 0, int32_t(snapshots.size()) - 1);
  current = snapshots[size_t(currentSnapshotIndex)];
  hasChanged = false;
  Changed();
}

}  // namespace editor
