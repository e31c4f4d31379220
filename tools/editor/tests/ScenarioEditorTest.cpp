#include "tools/editor/ScenarioEditor.h"

#include <gmock/gmock.h>

#include "core/json/JsonMapper.h"
#include "tools/editor/NewScenarios.h"

namespace editor {
namespace {

using match::PositionOnPitch;
using testing::ElementsAre;
using testing::IsEmpty;
using enum SelectedObjectType;

std::string StateOf(const ScenarioEditor& editor) {
  std::string state = editor.CurrentScenario().scenarioName + core::JsonMapper::ToJson(editor.CurrentScenario());
  for (const auto [type, index] : editor.SelectedObjects())
    state += " " + std::to_string(int32_t(type)) + "/" + std::to_string(index);
  return state;
}

ScenarioDataWrapper Named(const char* name, const InputInfo& input) {
  auto scenario = CreateScenario(input);
  scenario.scenarioName = name;
  return scenario;
}

TEST(ScenarioEditor, TakesEveryStepBackAndAgain) {
  ScenarioEditor editor;
  const std::vector<base::Callback<void()>> steps = {
      [&] { editor.InitializeEditorWithScenario(Named("first", {.attackingNum = 3, .defendingNum = 2})); },
      [&] { editor.AddPropToScenario(CreateProp(PropKinds[0])); },
      [&] { editor.AddPlayer(false); },
      [&] {
        editor.OnObjectSelected({Prop, 0});
      },
      [&] {
        editor.OnObjectSelected({AttackingPlayer, 2}, true);
      },
      [&] {
        for (int i = 0; i < 3; ++i) editor.OnObjectDrag({1, 0, 2});
        editor.SaveToScenario();
      },
      [&] {
        editor.OnObjectLookAt({-50, 0, -50});
        editor.SaveToScenario();
      },
      [&] {
        editor.RemoveScenarioObject({Prop, 0});
      },
      [&] {
        editor.PlayerWithBallSelectedOnScreen({AttackingPlayer, 0});
      },
      [&] {
        editor.Change([](auto& scenario) { scenario.successCriteria.hasToPass = true; });
        editor.SaveToScenario();
      },
      [&] { editor.InitializeEditorWithScenario(Named("second", {.attackingNum = 1, .defendingNum = 0})); },
      [&] { editor.SelectAll(); },
  };
  editor.Undo();
  editor.SelectAll();
  EXPECT_FALSE(editor.IsOpen()) << "there was nothing to do yet";

  std::vector<std::string> states;
  for (const auto& step : steps) {
    step();
    EXPECT_TRUE(states.empty() || states.back() != StateOf(editor)) << "step " << states.size();
    states.push_back(StateOf(editor));
  }
  for (size_t i = states.size(); i-- > 0; editor.Undo()) EXPECT_EQ(StateOf(editor), states[i]);
  EXPECT_FALSE(editor.CanUndo());
  for (const auto& state : states) {
    EXPECT_EQ(StateOf(editor), state);
    editor.Redo();
  }
  EXPECT_FALSE(editor.CanRedo());
}

TEST(ScenarioEditor, ForgetsWhatWasUndoneAndWhatIsLongAgo) {
  ScenarioEditor editor;
  editor.InitializeEditorWithScenario(CreateScenario({.attackingNum = 2, .defendingNum = 0}));
  editor.OnObjectSelected({AttackingPlayer, 0});
  editor.Undo();
  editor.OnObjectSelected({AttackingPlayer, 1});
  EXPECT_FALSE(editor.CanRedo());
  for (int i = 0; i < 60; ++i) editor.OnObjectSelected({AttackingPlayer, i % 2});
  int steps = 0;
  for (; editor.CanUndo(); editor.Undo()) ++steps;
  EXPECT_EQ(steps, 49);
}

TEST(ScenarioEditor, TheGoalkeeperComesFirstWithAllThatIsHis) {
  ScenarioEditor editor;
  editor.InitializeEditorWithScenario(CreateScenario({.attackingNum = 5, .defendingNum = 1}));
  editor.OnObjectSelected({AttackingPlayer, 3});
  editor.PlayerWithBallSelectedOnScreen({AttackingPlayer, 3});
  const Vector3 place = editor.CurrentScenario().attackingTeamData.positions[3];
  editor.Change([](ScenarioDataWrapper& scenario) {
    auto& team = scenario.attackingTeamData;
    team.positionsOnPitch[3] = PositionOnPitch::GK;
    team.orientations[3] = -30;
    team.specialTraitsNeeded = {{3, match::PlayerSpecialTrait::ShootingFriend}};
  });
  editor.SaveToScenario();
  const ScenarioDataWrapper& scenario = editor.CurrentScenario();
  EXPECT_EQ(scenario.attackingTeamData.positions[0], place);
  EXPECT_EQ(scenario.attackingTeamData.orientations[0], 330);
  EXPECT_EQ(scenario.attackingTeamData.specialTraitsNeeded[0].scenarioPlayerIndex, 0);
  EXPECT_EQ(scenario.playerWithBallIndex, 0);
  EXPECT_THAT(editor.SelectedObjects(), ElementsAre(SelectedObject{AttackingPlayer, 0}));
  EXPECT_TRUE(scenario.IsValid());
}

TEST(ScenarioEditor, WhoStaysKeepsWhatHeHas) {
  ScenarioEditor editor;
  editor.InitializeEditorWithScenario(CreateScenario({}));  // the last one has the ball
  editor.AddPlayer(true);
  EXPECT_EQ(editor.Count(AttackingPlayer), 11) << "nobody plays with twelve";
  editor.SelectAll();
  editor.RemoveScenarioObject({AttackingPlayer, 4});
  const auto& team = editor.CurrentScenario().attackingTeamData;
  EXPECT_EQ(editor.CurrentScenario().playerWithBallIndex, 9);
  EXPECT_EQ(team.positionsOnPitch.front(), PositionOnPitch::GK) << "as in complete sides";
  EXPECT_EQ(editor.SelectedObjects().size(), 21u);
  for (const auto object : editor.SelectedObjects()) EXPECT_TRUE(editor.Contains(object));

  editor.RemoveScenarioObject({AttackingPlayer, 9});
  EXPECT_EQ(editor.CurrentScenario().playerWithBallIndex, -1);
  editor.PlayerWithBallSelectedOnScreen({DefendingPlayer, 2});
  EXPECT_EQ(editor.CurrentScenario().playerWithBallIndex, -1) << "defenders never begin with it";
  EXPECT_TRUE(editor.CurrentScenario().IsValid());
}

TEST(ScenarioEditor, AClickSelectsOneAndControlMore) {
  ScenarioEditor editor;
  editor.InitializeEditorWithScenario(CreateScenario({.attackingNum = 2, .defendingNum = 3, .propNums = {4}}));
  editor.SelectAll();
  EXPECT_EQ(editor.SelectedObjects().size(), 5u) << "without the props";
  editor.OnObjectSelected({AttackingPlayer, 1}, true);
  EXPECT_EQ(editor.SelectedObjects().size(), 4u);
  editor.OnObjectSelected({DefendingPlayer, 0});
  EXPECT_THAT(editor.SelectedObjects(), ElementsAre(SelectedObject{DefendingPlayer, 0}));
  editor.OnObjectSelected({Prop, 4});
  EXPECT_EQ(editor.SelectedObjects().size(), 1u) << "there is no fifth prop";
  editor.InitializeEditorWithScenario(CreateScenario({}));
  EXPECT_THAT(editor.SelectedObjects(), IsEmpty());
}

}  // namespace
}  // namespace editor
