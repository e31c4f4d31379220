/*
 * Keeps one editing session alive while screens and scenes come and go around it. When the game
 * shows its home screen, the editor's screen takes its place, registers a scene and has the
 * session fill it, so a match can replace the stadium without touching the scenario. The session
 * draws the panels in the debug GUI and writes the scenario to the device after each step. Its
 * constructor reads that file back.
 */
#include "tools/editor/programs/ScenarioEditorScreen.h"

#include <imgui/imgui.h>

#include "base/Describe.h"
#include "core/json/JsonMapper.h"
#include "match/scenarios/ScenarioChecks.h"
#include "platform/Services.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "screens/app/TellmarApp.h"
#include "screens/match/VeskMatchScreen.h"
#include "screens/start/VeskHomeScreen.h"
#include "tools/editor/CameraHandler.h"
#include "tools/editor/ScenePointer.h"
#include "ui/controls/Control3D.h"

namespace editor {

using platform::DebugGui;
using platform::Scenes;
using platform::Screen;
using screens::TellmarApp;

namespace gui = platform::gui;

namespace {

constexpr const char* ScenePath = "Scenario editor";

platform::Path KeptFile() { return platform::Folders().persistentData / "ScenarioEditor.json"; }

}  // namespace

EditorSession::EditorSession() {
  // Before Keep listens, or opening the kept scenario would write the same file again.
  Restore();
  editor.Changed += {this, &EditorSession::Keep};
  DebugGui().Drawing += {this, &EditorSession::Draw};
}

// Only DebugGui needs this, since it outlives the session; the editor's event dies with its owner.
EditorSession::~EditorSession() { DebugGui().Drawing -= {this, &EditorSession::Draw}; }

// Runs for each new scene, so pointer, camera handler and their connections are made afresh while
// the editor stays. The pointer comes first because the camera handler is given it.
void EditorSession::BuildScene() {
  EditorScene& scene = EditorScene::Build(editor);
  auto& pointer = scene.Node().AddComponent<ScenePointer>(editor, scene);
  pointer.ContextMenuOpen += {&contextMenu, &ContextMenu::Show};
  auto& camera = scene.Camera().Node().AddComponent<CameraHandler>(pointer);
  camera.BoundsX = {-70, 70};
  camera.BoundsZ = {-90, 60};
  camera.ZoomBounds = {12, 70};
}

// --- The scenario on the device --------------------------------------------------------------------------------------

void EditorSession::Keep() {
  const ScenarioDataWrapper& scenario = editor.CurrentScenario();
  try {
    // The first line is the name, the rest is JSON; Restore cuts at the first line break.
    platform::ReplaceFile(KeptFile(), scenario.scenarioName + "\n" + core::JsonMapper::ToJson(scenario));
  } catch (const base::IOException& error) {
    creation.Tell("Only Save keeps this: " + error.Message());
  }
}

void EditorSession::Restore() {
  if (!platform::IsThere(KeptFile())) return;
  try {
    const std::string text = platform::ReadText(KeptFile());
    const size_t name = text.find('\n');
    ScenarioDataWrapper scenario = match::ReadScenario(std::string_view(text).substr(name + 1));
    scenario.scenarioName = text.substr(0, name);
    editor.InitializeEditorWithScenario(std::move(scenario));
  } catch (const std::exception& error) {
    // An unreadable file is put out of the way together with the reason, and the editor begins
    // with nothing open.
    platform::SetAside(KeptFile(), error.what());
  }
}

// --- Panels ----------------------------------------------------------------------------------------------------------

void EditorSession::Draw() {
  // The GUI is drawn during matches too; without an EditorScene there is nothing to show.
  if (auto* const scene = Scenes().First<EditorScene>()) DrawPanels(*scene);
}

void EditorSession::DrawPanels(EditorScene& scene) {
  const bool hadChanged = editor.HasChanged();
  DrawPositionLabels(editor, scene);  // before anything changes what the scene shows
  contextMenu.Draw(scene);
  if (editor.IsOpen()) {
    DrawSteps();
    criteria.Draw();
  }
  creation.Draw();
  // All that somebody types into a field, or drags on a slider, is one step.
  isInPanel = editor.HasChanged() && (isInPanel || !hadChanged);
  if (!isInPanel || ImGui::IsAnyItemActive()) return;
  isInPanel = false;
  editor.SaveToScenario();
}

void EditorSession::DrawSteps() {
  const gui::Panel panel("Steps", {.corner = {0.5f, 0}});
  if (!panel) return;
  const auto button = [](const char* label, bool isEnabled) {
    ImGui::BeginDisabled(!isEnabled);
    const bool isPressed = gui::Button(label);
    ImGui::EndDisabled();
    gui::SameLine();
    return isPressed;
  };
  if (button("Undo", editor.CanUndo())) editor.Undo();
  // CanRedo is asked after a possible Undo, so the button already fits the new position.
  if (button("Redo", editor.CanRedo())) editor.Redo();
  if (button("Play attack", true)) PlayScenario(true);
  if (button("Play defence", true)) PlayScenario(false);
}

// --- Matches ---------------------------------------------------------------------------------------------------------

void EditorSession::PlayScenario(bool isUserAttacking) {
  const ScenarioDataWrapper& scenario = editor.CurrentScenario();
  if (const auto reason = match::WhatIsMissing(scenario); !reason.empty())
    return creation.Tell("Nobody can play this: " + reason);
  contextMenu.Hide();
  const int height = Screen().Height();
  // Noted before the window shrinks, as ExitFromMatch needs the old size.
  sizeOfEditor = {Screen().Width(), height};
  // Multiplied before dividing, since 9 / 16 alone is 0 in integers: a height of 720 gives a width
  // of 405.
  Screen().ResizeWindow(height * 9 / 16, height);  // as a phone
  // The match gets a pointer to the editor's own scenario, not a copy made here; the session
  // outlives the match.
  screens::VeskHomeScreen::Play(
      {.matchType = match::MatchType::Practice, .isUserAttacking = isUserAttacking, .scenarioDataWrapper = &scenario});
}

void EditorSession::ExitFromMatch() {
  // The exchange makes this work once per match; at the first start no size is noted and the
  // window stays as it is.
  if (const auto size = std::exchange(sizeOfEditor, std::nullopt)) Screen().ResizeWindow(size->first, size->second);
}

void ScenarioEditorScreen::Describe(base::Description<ScenarioEditorScreen>& type) {
  type.Name("ScenarioEditorScreen").Base<UiScreen>();
}

void ScenarioEditorScreen::ReplaceStartMenu() {
  TellmarApp* const app = TellmarApp::Instance();
  // Once the editor's screen is the root the cast fails, so calling this in each frame opens it
  // only once.
  if (app && dynamic_cast<screens::VeskHomeScreen*>(app->CurrentScreenRoot())) app->OpenScene<ScenarioEditorScreen>();
}

void ScenarioEditorScreen::OnStartInRuntime() {
  UiScreen::OnStartInRuntime();
  EditorSession::Instance().ExitFromMatch();
  SetCanReceiveRaycast(false);
  // The name has to be registered before SetSource asks for it below.
  Scenes().Register(ScenePath, [] { EditorSession::Instance().BuildScene(); });
  const auto scene = ui::Create<ui::Scene3D>();
  scene->SetSource(ScenePath);
  scene->SetClickable(false);
  AddChild(scene);
}

}  // namespace editor
