/*
 * Draws the panel for one player or prop beside it on the screen, and the position labels above
 * players. Show remembers the object along with a snapshot of the selection, the counts and the
 * scenario's name; Draw compares that snapshot each frame and closes the menu on a difference. The
 * widgets work on copies of the scenario's values, and a changed copy is written back through the
 * editor's Change. The scene is asked for places on the screen and for the walking of props.
 */
#include "tools/editor/ContextMenu.h"

#include <imgui/imgui.h>

#include "match/data/RoleMapper.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "tools/editor/NewScenarios.h"

namespace editor {

using base::Vector2;
using match::ControllerType;
using match::PlayerSpecialTrait;
using match::PositionOnPitch;
using enum SelectedObjectType;

namespace gui = platform::gui;

namespace {

// From the top left of the screen.
Vector2 OnScreen(const EditorScene& scene, Vector3 place) {
  // The camera counts y from the bottom and the GUI from the top: on a screen 1080 high, 1000
  // becomes 80.
  const Vector3 point = scene.Camera().WorldToScreenPoint(place);
  return {point.x, float(platform::Screen().Height()) - point.y};
}

// Moves the panel that is being drawn to a point's right, or to its left where the editor's right panel begins.
void StandBeside(Vector2 point) {
  const float scale = platform::DebugGui().Scale(), distance = 28 * scale, rightPanel = 250 * scale;
  const ImVec2 size = ImGui::GetWindowSize(), screen = ImGui::GetIO().DisplaySize;
  // At scale 1 on a screen 1920 wide, a panel 300 wide beside x = 1400 would end at 1728, past the
  // 1670 where the right panel begins, so it goes left, to 1400 - 28 - 300 = 1072.
  const bool hasRoom = point.x + distance + size.x < screen.x - rightPanel;
  // The inner max keeps the upper bound from falling below 0 when the panel is taller than the
  // screen; std::clamp must not get bounds in the wrong order.
  ImGui::SetWindowPos({std::max(hasRoom ? point.x + distance : point.x - distance - size.x, 0.f),
                       std::clamp(point.y - distance, 0.f, std::max(screen.y - size.y, 0.f))});
}

// Lets one choose among an enum's names and returns whether the value was changed. The value
// itself serves as the index into the names, so the enum has to count from 0 without gaps, in the
// order of EnumNames. The list is built once for each enum.
template <class Enum>
bool ChooseMember(const char* label, Enum& value) {
  static const auto names = [] {
    std::vector<std::string> texts;
    for (const auto& entry : EnumNames(Enum())) texts.emplace_back(entry.name);
    return texts;
  }();
  int32_t index = int32_t(value);
  if (!gui::Choice(label, index, names)) return false;
  value = Enum(index);
  return true;
}

}  // namespace

ContextMenu::Surroundings ContextMenu::Now() const {
  return {editor.SelectedObjects(), editor.Count(AttackingPlayer), editor.Count(DefendingPlayer), editor.Count(Prop),
          editor.CurrentScenario().scenarioName};
}

void ContextMenu::Show(SelectedObject object) {
  selectedControl = object;
  whenOpened = Now();
}

void ContextMenu::Draw(EditorScene& scene) {
  if (!selectedControl) return;
  // This comes before the object's index is used: after a removal or a change of scenario it could
  // point to another object or past the end.
  if (whenOpened != Now()) return Hide();
  // A copy, since DrawPlayer may call Hide and empty selectedControl while the rest of this frame
  // still needs the object.
  const SelectedObject object = *selectedControl;
  const PropKind* const kind =
      object.type == Prop ? FindPropKind(editor.CurrentScenario().props[size_t(object.index)].type) : nullptr;
  const std::string title = object.type == AttackingPlayer   ? "Attacker"
                            : object.type == DefendingPlayer ? "Defender"
                            : kind                           ? kind->name
                                                             : "Unknown prop";
  const gui::Panel panel(title);
  if (!panel) return;
  StandBeside(OnScreen(scene, scene.PositionOf(object)));
  object.type == Prop ? DrawProp(object.index, scene) : DrawPlayer(object);
  if (!gui::Button("Remove")) return;
  editor.RemoveScenarioObject(object);
  Hide();
}

void ContextMenu::DrawPlayer(SelectedObject player) {
  const auto index = size_t(player.index);
  const bool isAttacker = player.type == AttackingPlayer;
  const auto team = isAttacker ? &ScenarioDataWrapper::attackingTeamData : &ScenarioDataWrapper::defendingTeamData;
  const TeamScenarioDataWrapper& now = editor.CurrentScenario().*team;
  // Just attackers can hold the ball. Defenders get the button greyed out, so the panel keeps its
  // layout.
  ImGui::BeginDisabled(!isAttacker);
  const bool getsBall = gui::Button("Has the ball");
  ImGui::EndDisabled();
  if (getsBall) {
    editor.PlayerWithBallSelectedOnScreen(player);
    return Hide();
  }
  if (!now.IsFullTeam()) {  // complete sides play in their formation
    PositionOnPitch position = now.positionsOnPitch[index];
    if (ChooseMember("Position", position)) {
      editor.Change([&](ScenarioDataWrapper& scenario) { (scenario.*team).positionsOnPitch[index] = position; });
      // His index changes with that, so the menu would go on with another player.
      if (position == PositionOnPitch::GK) Hide();  // he becomes the first of his side
    }
  }
  ControllerType controller = now.controllerTypes[index];
  if (ChooseMember("Controller", controller))
    editor.Change([&](ScenarioDataWrapper& scenario) { (scenario.*team).controllerTypes[index] = controller; });

  // The list has entries just for players with a trait; one who isn't in it is shown as
  // NoSpecialTrait.
  const auto needed =
      std::ranges::find(now.specialTraitsNeeded, player.index, &match::SpecialTraitNeededWrapper::scenarioPlayerIndex);
  auto trait = needed == now.specialTraitsNeeded.end() ? PlayerSpecialTrait::NoSpecialTrait : needed->specialTrait;
  if (ChooseMember("Trait", trait))
    editor.Change([&](ScenarioDataWrapper& scenario) {
      auto& traits = (scenario.*team).specialTraitsNeeded;
      // Erasing first keeps it to one entry a player, and choosing NoSpecialTrait leaves him with
      // none.
      std::erase_if(traits, [&](const auto& each) { return each.scenarioPlayerIndex == player.index; });
      if (trait != PlayerSpecialTrait::NoSpecialTrait) traits.push_back({player.index, trait});
    });
}

void ContextMenu::DrawProp(int32_t index, EditorScene& scene) {
  // All fields are edited in this copy, which goes back in a single Change at the end, and just if
  // a widget reported something.
  PropItemWrapper prop = editor.CurrentScenario().props[size_t(index)];
  const PropKind* const kind = FindPropKind(prop.type);
  bool isChanged = gui::Number("Height", prop.position.y);
  // The operator |= evaluates its right side even when isChanged is already true, so the widgets
  // are still drawn; with || they would vanish in the frame of a change.
  if (kind && kind->CanBeCheckedMarked()) isChanged |= gui::Toggle("Check mark", prop.hasCheckMark);
  if (prop.type == PropItemType::TEXT_ON_FIELD) isChanged |= gui::TextField("Text key", prop.localizationKey);
  if (kind && kind->IsScalable()) {
    isChanged |= gui::Number(kind->IsTwoDimensional() ? "Across" : "Length", prop.width);
    if (kind->IsTwoDimensional()) isChanged |= gui::Number("Along", prop.height);
  }
  if (prop.type == PropItemType::MARKED_AREA) {
    isChanged |= gui::Toggle("Waits for the ball's target", prop.reactToBallTarget);
    isChanged |= gui::Toggle("Watches a player", prop.reactToPlayerInsteadOfBall);
    isChanged |= gui::Toggle("Can't be seen", prop.hideView);
  }
  if (kind && kind->CanBeAnimated()) {
    constexpr Vector3 Aside = {0, 0, 3};
    const bool isInProgress = scene.IsAnimationInProgress(index);
    ImGui::BeginDisabled(isInProgress);
    if (gui::Toggle("Walks", prop.isAnimated)) {
      isChanged = true;
      prop.animationPositions.clear();
      // The two ends of the walk, left first, as EditorScene reads them: a prop at z = 5 walks
      // between 2 and 8. Switching off leaves the list empty.
      if (prop.isAnimated) prop.animationPositions = {prop.position - Aside, prop.position + Aside};
      if (prop.isAnimated && prop.animationSpeed <= 0) prop.animationSpeed = 1;
    }
    ImGui::BeginDisabled(!prop.isAnimated);
    isChanged |= gui::Number("Speed", prop.animationSpeed);
    ImGui::EndDisabled();
    ImGui::EndDisabled();
    // Outside the block that a running animation disables, or STOP couldn't be pressed. Without a
    // speed there is nothing to play.
    ImGui::BeginDisabled(!prop.isAnimated || prop.animationSpeed <= 0);
    if (gui::Button(isInProgress ? "STOP" : "PLAY"))
      isInProgress ? scene.StopAnimation(index) : scene.PlayAnimation(index);
    ImGui::EndDisabled();
  }
  if (!isChanged) return;
  constexpr float Smallest = 0.5f;
  // Limits apply after the widgets and before the write, so the scenario never gets from here a
  // scalable prop narrower than 0.5 or a negative speed.
  if (kind && kind->IsScalable()) prop.width = std::max(prop.width, Smallest);
  if (kind && kind->IsTwoDimensional()) prop.height = std::max(prop.height, Smallest);
  prop.animationSpeed = std::max(prop.animationSpeed, 0.f);
  editor.Change([&](ScenarioDataWrapper& scenario) { scenario.props[size_t(index)] = prop; });
}

// Draws into the background list, behind the panels. It goes through positionsOnPitch, so a side
// with an empty list gets no labels. The scene must already have been refreshed for the current
// scenario, as PositionOf looks up the players' views there.
void DrawPositionLabels(const ScenarioEditor& editor, const EditorScene& scene) {
  constexpr Vector3 AboveHead = {0, 2.8f, 0};
  const auto colorOf = [](PositionOnPitch position) {
    switch (football::GetLine(match::RoleMapper::MapKxRoleToFERole(position))) {
      case football::e_FormationLine::Attack: return IM_COL32(0, 0, 255, 255);
      case football::e_FormationLine::Midfield: return IM_COL32(0, 255, 0, 255);
      case football::e_FormationLine::Defense: return IM_COL32(255, 0, 0, 255);
      default: return IM_COL32(0, 0, 0, 255);
    }
  };
  const float size = 20 * platform::DebugGui().Scale();
  ImDrawList& drawing = *ImGui::GetBackgroundDrawList();
  const ScenarioDataWrapper& scenario = editor.CurrentScenario();
  for (const auto side : {AttackingPlayer, DefendingPlayer}) {
    const auto& team = side == AttackingPlayer ? scenario.attackingTeamData : scenario.defendingTeamData;
    for (int32_t i = 0; size_t(i) < team.positionsOnPitch.size(); ++i) {
      const PositionOnPitch position = team.positionsOnPitch[size_t(i)];
      const std::string name = base::ToText(position);
      const Vector2 place = OnScreen(scene, scene.PositionOf({side, i}) + AboveHead);
      const ImVec2 extent = ImGui::GetFont()->CalcTextSizeA(size, 1000, 0, name.c_str());
      // Centred above the point, with the text's lower edge on it: a text of 40 by 20 at (500,
      // 300) begins at (480, 280). The box behind it is 4 pixels wider on each side.
      const ImVec2 corner = {place.x - extent.x / 2, place.y - extent.y};
      drawing.AddRectFilled({corner.x - 4, corner.y}, {corner.x + extent.x + 4, corner.y + extent.y},
                            IM_COL32(255, 255, 255, 200), 4);
      drawing.AddText(ImGui::GetFont(), size, corner, colorOf(position), name.c_str());
    }
  }
}

}  // namespace editor
