/*
 * Builds the scenarios and props that the editor starts from. CreateScenario places both sides
 * with InLine and then turns the counts of its input into props through CreateProp, which copies
 * its defaults from a row of PropKinds. The same table gives a prop type its label and its touch
 * size, and FindPropKind leads from a type back to its row. Callers get plain values that they may
 * change; the state that changes here is the running prop id.
 */
#include "tools/editor/NewScenarios.h"

#include "football/match/PitchDescription.h"

namespace editor {

using match::PropItemType;
using match::PropItemWrapper;

namespace {

const float HalfLength = football::PitchDescription().HalfSizeX();
const float HalfWidth = football::PitchDescription().HalfSizeZ();

// Divides the pitch's width into count + 1 gaps, so that nobody stands on a touch line: three
// players get z = -HalfWidth / 2, 0 and HalfWidth / 2. A count of zero gives an empty team.
match::TeamScenarioDataWrapper InLine(int32_t count, float x, float orientation) {
  match::TeamScenarioDataWrapper team;
  const auto players = size_t(count);
  for (int32_t i = 1; i <= count; ++i)
    team.positions.push_back({x, 0, 2 * HalfWidth / float(count + 1) * float(i) - HalfWidth});
  team.orientations.assign(players, orientation);
  team.controllerTypes.assign(players, match::ControllerType::VostraneRavikController);
  if (!team.IsFullTeam()) team.positionsOnPitch.assign(players, match::PositionOnPitch::MC);
  return team;
}

}  // namespace

using enum PropItemType;

// A row's place matters: CreateScenario pairs row i with propNums[i], so counts have to follow the
// same order.
const std::array<PropKind, 12> PropKinds = {
    {{CONE, "Cone", {}, {0.7f, 0.6f, 0.7f}},
     {TEXT_ON_FIELD, "Text", {}, {4, 0.1f, 1.6f}},
     {DUMMY_PLAYER, "Dummy player", {HalfLength - 10, 0, 0}, {0.9f, 1.9f, 0.9f}},
     {DUMMY_PLAYER_GROUP, "Dummy group", {HalfLength * 0.8f, 0, 0}, {2.2f, 1.9f, 0.9f}},
     {PUNCHING_BAG, "Punching bag", {0, 0, HalfWidth * 0.5f}, {0.9f, 1.8f, 0.9f}},
     {RAIL, "Rail", {HalfLength * 0.8f, 0, 0}, {0.9f, 0.8f, 7}, 7},
     {MARKED_AREA, "Marked area", {HalfLength * 0.6f, 0, 0}, {2, 0.1f, 2}, 10, 10},
     {TARGET_ARROW, "Target arrow", {HalfLength * 0.7f, 4, 0}, {0.8f, 1.6f, 0.8f}},
     {SMALL_OBSTACLE, "Small obstacle", {HalfLength, 1, 0}, {0.6f, 0.5f, 1.2f}},
     {BIG_OBSTACLE, "Big obstacle", {HalfLength, 1.2f, 0}, {0.7f, 1.2f, 2.2f}},
     {BASIC_TARGET_CIRCLE, "Basic target", {HalfLength, 1.2f, 0}, {0.4f, 1, 1.2f}},
     {ADVANCED_TARGET_CIRCLE, "Advanced target", {HalfLength, 1, 0}, {0.4f, 0.8f, 0.8f}}}};

const PropKind* FindPropKind(PropItemType type) {
  const auto found = std::ranges::find(PropKinds, type, &PropKind::type);
  return found == PropKinds.end() ? nullptr : &*found;
}

PropItemWrapper CreateProp(const PropKind& kind) {
  PropItemWrapper prop;
  prop.id = PropItemWrapper::sId++;
  prop.type = kind.type;
  prop.position = kind.position;
  prop.width = kind.width;
  prop.height = kind.height;
  if (kind.type == TEXT_ON_FIELD) prop.localizationKey = "placeholder";
  return prop;
}

match::ScenarioDataWrapper CreateScenario(const InputInfo& input) {
  match::ScenarioDataWrapper scenario;
  scenario.isAttackingOnRightGoal = true;
  // Players are numbered from 0, so eleven attackers give 10; without attackers it is -1, for
  // nobody.
  scenario.playerWithBallIndex = input.attackingNum - 1;
  scenario.attackingTeamData = InLine(input.attackingNum, -15, 90);
  scenario.defendingTeamData = InLine(input.defendingNum, 15, -90);
  for (size_t kind = 0; kind < PropKinds.size(); ++kind)
    for (int32_t i = 0; i < input.propNums[kind]; ++i) scenario.props.push_back(CreateProp(PropKinds[kind]));
  return scenario;
}

}  // namespace editor
