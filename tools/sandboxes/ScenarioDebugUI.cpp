/*
 * Finds the scenarios among the game's resources, lets a panel step through them and turns the
 * chosen one into a deployment. A click stores the new choice and loads the active scene again;
 * while that scene is built, it can ask ChosenDeployment for the players' places. The choice is
 * kept as two indexes into a sorted list, which the panel and ChosenDeployment each make for
 * themselves.
 */
#include "tools/sandboxes/ScenarioDebugUI.h"

#include <imgui/imgui.h>

#include "base/Text.h"
#include "football/views/DravelAnimationControllerView.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "match/scenarios/MatchDataHelper.h"
#include "match/scenarios/ScenarioDeployment.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "platform/Services.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

namespace gui = platform::gui;

constexpr std::string_view Folder = "Scenarios/";

struct Choice {
  int32_t group = 0;
  int32_t scenario = 0;
  bool useCapsules = false;
  bool useLargeCapsules = false;
};

// One choice for the whole program. A member would be lost with the component at each reload, and
// the static ChosenDeployment has no component to ask.
Choice& Chosen() {
  static Choice choice;
  return choice;
}

std::vector<ScenarioDebugUI::Group> ShippedScenarios() {
  return ScenarioDebugUI::FindAllScenarios(platform::Resources().Paths(""));
}

// "Scenarios/Corners/Near" gives "Near". Without a slash, npos + 1 wraps to 0 and the whole path
// is the name.
std::string NameOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }

}  // namespace

// By the folder below that of all scenarios.
std::vector<ScenarioDebugUI::Group> ScenarioDebugUI::FindAllScenarios(const std::vector<std::string>& resources) {
  std::vector<Group> groups;
  for (const std::string& path : resources) {
    const size_t folder = path.find(Folder);
    if (folder == path.npos) continue;
    const std::string below = path.substr(folder + Folder.size());
    // "Data/Scenarios/Corners/Near" belongs to the group "Corners". A resource directly in the
    // folder forms a group of its own name.
    const std::string name = below.substr(0, below.find('/'));
    auto group = std::ranges::find(groups, name, &Group::name);
    // Inserting may move the groups in memory, so the iterator is taken anew from insert.
    if (group == groups.end()) group = groups.insert(groups.end(), {name, {}});
    group->paths.push_back(path);
  }
  // Indexes are all that is remembered between scenes, so the order must not depend on how the
  // resources are listed.
  std::ranges::sort(groups, {}, &Group::name);
  for (Group& group : groups) std::ranges::sort(group.paths, {}, &NameOf);
  return groups;
}

std::shared_ptr<PitchDeploymentProvider> ScenarioDebugUI::ChosenDeployment() {
  const auto groups = ShippedScenarios();
  if (groups.empty()) return nullptr;
  const std::string& path = base::At(base::At(groups, Chosen().group).paths, Chosen().scenario);
  const auto scenario = match::ScenarioLibrary::Instance().Find(NameOf(path));
  return match::DeploymentOf(match::MatchDataHelper::ConvertScenarioToHighlight(
      base::Deref(scenario), true, match::MatchDataHelper::HomeFormation, match::MatchDataHelper::AwayFormation,
      match::ScenarioDifficulty::EASY));
}

void ScenarioDebugUI::OnEnabled() { platform::DebugGui().Drawing += {this, &ScenarioDebugUI::DrawPanel}; }
void ScenarioDebugUI::OnDisabled() { platform::DebugGui().Drawing -= {this, &ScenarioDebugUI::DrawPanel}; }

void ScenarioDebugUI::OnStart() {
  scenarios = ShippedScenarios();
  // The views of a newly loaded scene know nothing of the switches, which outlived the last one.
  SetCapsuleState();
}

void ScenarioDebugUI::OnQuit() { Chosen().group = Chosen().scenario = 0; }

void ScenarioDebugUI::Choose(int32_t group, int32_t scenario) {
  // With 5 entries, -1 becomes 4 and 5 becomes 0. The count is made signed first, as -1 would
  // otherwise turn into a huge unsigned number. It must not be 0.
  const auto wrap = [](int32_t index, size_t count) { return (index + int32_t(count)) % int32_t(count); };
  Chosen().group = wrap(group, scenarios.size());
  Chosen().scenario = wrap(scenario, scenarios[size_t(Chosen().group)].paths.size());
  platform::Scenes().LoadLater(platform::Scenes().Active().Path());
}

void ScenarioDebugUI::SetCapsuleState() const {
  for (auto* view : platform::Scenes().All<DravelAnimationControllerView>())
    view->EnableCapsules(Chosen().useCapsules, Chosen().useLargeCapsules);
}

void ScenarioDebugUI::DrawPanel() {
  const gui::Panel panel("Scenarios", {.corner = {1, 1}, .width = 200});
  if (!panel) return;
  if (scenarios.empty()) return gui::Note("There are none");
  // Copied before the buttons, so that the rest of this frame still draws the old choice after a
  // click.
  const int32_t chosenGroup = Chosen().group, chosen = Chosen().scenario;
  const Group& group = scenarios[size_t(chosenGroup)];
  if (gui::Button(group.name, 184)) Choose(chosenGroup + 1, 0);
  ImGui::AlignTextToFramePadding();
  gui::Label(std::to_string(chosen) + "/" + std::to_string(group.paths.size() - 1));
  gui::SameLine();
  if (gui::Button("<", 40)) Choose(chosenGroup, chosen - 1);
  gui::SameLine();
  if (gui::Button(">", 40)) Choose(chosenGroup, chosen + 1);
  gui::Label(NameOf(group.paths[size_t(chosen)]));
  if (const auto* runner = platform::Scenes().First<RevaziroVivariHostraRunner>())
    gui::Label("Time: " + base::ToFixed(runner->AnimationTime(), 2));
  const bool isSwitched = gui::Toggle("Use Capsules", Chosen().useCapsules);
  // The toggle comes before ||, otherwise it would not be drawn in a frame in which the first one
  // is switched.
  if (gui::Toggle("Large Capsules", Chosen().useLargeCapsules) || isSwitched) SetCapsuleState();
}

}  // namespace football
