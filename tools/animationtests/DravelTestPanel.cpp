/*
 * Lets somebody choose, restart and edit animation tests and change the parameters of their runs
 * while they play. Load starts a test, which brings the scene with its player, and then puts
 * editor and panel on the player's node. From then on OnUpdate handles the key and the room beside
 * the cameras, and Draw is called by the debug GUI while the panel is enabled. Starting a test is
 * posted to the next frame, whereas parameters and time scale change at once.
 */
#include "tools/animationtests/DravelTestPanel.h"

#include <imgui/imgui.h>

#include "base/Rounding.h"
#include "core/helpers/StringFormat.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/frame/FrameLoop.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "tools/animationtests/DravelTestEnvironmentUIHandlers.h"
#include "tools/sandboxes/MultiCameras.h"

namespace football {

namespace gui = platform::gui;

namespace {

constexpr auto PlayedAnimationsKey = platform::KeyCode::L;
constexpr size_t ShownAnimations = 12;  // of each player, the last ones

// A new run brings panels of its own, and these are being drawn.
void PlayInNextFrame(base::Callback<void()> play) { platform::Frames().MainThread.Post(std::move(play)); }

}  // namespace

void DravelTestPanel::Load(const std::string& testName) {
  // A name that no stored test has leads to the first test.
  const auto tests = ReadAllTests();
  const auto first = std::ranges::find(tests, testName, &DravelTestWrapper::name);
  DravelTestPlayer::PlayTest((first == tests.end() ? tests.front() : *first).test);
  // PlayTest has to come before this: where no player exists yet, it loads the scene in which this
  // one is found.
  auto& player = base::Deref(platform::Scenes().First<DravelTestPlayer>());
  player.Node().AddComponent<DravelTestPanel>(player, player.Node().AddComponent<DravelTestEditor>());
  player.Node().AddComponent<DravelTestEnvironmentUIHandlers>(player);
}

DravelTestPanel::DravelTestPanel(DravelTestPlayer& player, DravelTestEditor& editor) : player(player), editor(editor) {
  editor.onSaved = {this, &DravelTestPanel::ReadTests};
  ReadTests();
}

// Both lists are rebuilt together, because a position in testNames is used as the position in
// tests. It runs at the start and again after the editor has saved.
void DravelTestPanel::ReadTests() {
  tests = ReadAllTests();
  testNames.clear();
  for (const DravelTestWrapper& test : tests) testNames.push_back(test.name);
}

// The two have to stay a pair: the event calls this very object, so a disabled panel must be taken
// off it.
void DravelTestPanel::OnEnabled() { platform::DebugGui().Drawing += {this, &DravelTestPanel::Draw}; }
void DravelTestPanel::OnDisabled() { platform::DebugGui().Drawing -= {this, &DravelTestPanel::Draw}; }

void DravelTestPanel::OnUpdate() {
  // Set in each update, so that the cameras follow when the editor opens or closes: 0.33 with it,
  // 0.24 without.
  base::Deref(platform::Scenes().First<MultiCameras>()).SetRoomForPanels({editor.IsOpen() ? 0.33f : 0.24f, 0});
  if (platform::Input().HasKeyGoneDown(PlayedAnimationsKey)) showPlayerAnimations = !showPlayerAnimations;
}

void DravelTestPanel::Draw() {
  if (!editor.IsOpen()) DrawControls();
  // Between two runs there is no match whose clips could be listed.
  if (showPlayerAnimations && player.Run()) DrawPlayerAnimations();
}

void DravelTestPanel::DrawControls() {
  const gui::Panel panel("Animation test", {.corner = {1, 0}, .width = 290});
  if (!panel) return;
  DrawTests();
  gui::Label(core::Substitute("Simulation time: {0:0.00}", player.AnimationTime()));
  float scale = platform::Time().Scale();
  if (gui::Slider("Timescale", scale, 0.01f, 2)) platform::Time().SetScale(scale);
  gui::Toggle("PARAMETERS", showParams);
  if (showParams) DrawParameters();
}

void DravelTestPanel::DrawTests() {
  const DravelTest& current = DravelTestPlayer::Test();
  auto index = int32_t(std::ranges::find(testNames, current.Name()) - testNames.begin());
  // The callback holds its own copy of the test's pointer, so it doesn't depend on the list, which
  // a save may rebuild before the next frame.
  if (gui::Choice("Test", index, testNames))
    PlayInNextFrame([test = tests[size_t(index)].test] { DravelTestPlayer::PlayTest(test); });
  gui::Note(current.comment);
  if (gui::Button("Restart")) PlayInNextFrame(&DravelTestPlayer::RestartTest);
  gui::SameLine();
  if (gui::Button("Edit")) editor.Open(current);
  gui::SameLine();
  if (gui::Button("New")) editor.Open({.playerDescriptors = {{.name = "Footballer"}}});
  gui::SameLine();
  gui::Note("L played animations");
}

void DravelTestPanel::DrawParameters() {
  gui::Toggle("Discrete params", discreteParams);
  for (const auto& parameter : DravelTestPlayer::Test().testParameters) {
    // The descriptor's actual type picks the widget; a parameter of neither type gets none.
    if (const auto* number = dynamic_cast<const FloatParameterDescriptor*>(parameter.get())) Edit(*number);
    if (const auto* speed = dynamic_cast<const SpeedCategoryParameterDescriptor*>(parameter.get())) Edit(*speed);
  }
}

void DravelTestPanel::Edit(const FloatParameterDescriptor& parameter) {
  DravelTestPlayer::Params& params = DravelTestPlayer::RunParams();
  float value = params.VariableValue(parameter.name);
  if (!gui::Slider(parameter.name, value, parameter.minValue, parameter.maxValue)) return;
  // Snaps to the nearest step from the minimum. With 1 to 2.1 in steps of 0.4, a slider at 1.5
  // gives 0.5 / 0.4 = 1.25, so step 1; at 2.05 it gives step 3, and a step value above 2.1 is cut
  // to 2.1. The maximum itself isn't snapped, so it can be reached though no step falls on it, and
  // a step of 0 would divide by zero.
  if (discreteParams && parameter.step != 0 && value < parameter.maxValue) {
    const auto step = base::ToNearestEven((value - parameter.minValue) / parameter.step);
    value = std::min(parameter.GetStepValue(step), parameter.maxValue);
  }
  params.SetNewVariableValue(parameter.name, value);
}

void DravelTestPanel::Edit(const SpeedCategoryParameterDescriptor& parameter) {
  DravelTestPlayer::Params& params = DravelTestPlayer::RunParams();
  // Puts the text at the height of the buttons that follow on its line.
  ImGui::AlignTextToFramePadding();
  // Parameters are all floats, so a category is stored as its number and cast back here.
  gui::Label(parameter.name + ": " + base::ToText(SpeedCategory(params.VariableValue(parameter.name))));
  for (const SpeedCategory category : parameter.SelectedCategories()) {
    gui::SameLine();
    // ImGui doesn't show what follows ##, but counts it for the button's identity. Two parameters
    // that offer the same category would otherwise share one button.
    if (gui::Button(base::ToText(category) + "##" + parameter.name))
      params.SetNewVariableValue(parameter.name, float(category));
  }
}

void DravelTestPanel::DrawPlayerAnimations() const {
  // Names come from the run's own test, since the recorded clips are listed in the order of its
  // footballers.
  const auto& players = player.Run()->Test().playerDescriptors;
  const gui::Panel panel("Played animations", {.corner = {editor.IsOpen() ? 0.5f : 1, 1}});
  if (!panel) return;
  for (size_t i = 0; i < players.size(); ++i) {
    gui::Heading(players[i].name + ":");
    const std::span played = player.Run()->PlayerAnimations()[i];
    // last() may not ask for more than there is: of 30 clips the final 12 are shown, of 5 all 5.
    for (const auto& [time, name] : played.last(std::min(played.size(), ShownAnimations)))
      gui::Label(core::Substitute("{0:00.000}: {1}", time, name));
  }
}

}  // namespace football
