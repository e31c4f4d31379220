/*
 * Draws the rules of the current scenario on three pages and writes what the user changes back
 * through the editor. A page copies its part of the scenario, lets the widgets work on the copy,
 * and calls Change only if one of them reports a change. The editor then marks the scenario as
 * changed, but these methods don't make a step for undoing. DrawNumber keeps numbers within their
 * ranges, and DrawActions edits the action lists for both kinds of criteria.
 */
#include "tools/editor/ScenarioCriteriaPanel.h"

#include <imgui/imgui.h>

#include "core/helpers/StringFormat.h"
#include "platform/debug/Widgets.h"

namespace editor {

using match::HighlightActionType;
using enum HighlightActionType;

namespace gui = platform::gui;

namespace {

using Actions = std::vector<HighlightActionType>;

const Actions DefaultCriteria = {Goal, OutOfBounds, Missed, Blocked, Offside, TimeOut};
const Actions DefaultWithoutCounterAttack = {Tackled, Intercepted, Goal,    OutOfBounds,
                                             Missed,  Blocked,     Offside, TimeOut};

// "SlideTackleInitiated" becomes "Slide Tackle Initiated".
std::string LabelOf(HighlightActionType type) {
  // The first letter gets no space before it. Each later capital does, so neighbouring capitals
  // are separated too.
  std::string label;
  for (const char letter : base::ToText(type)) {
    if (letter >= 'A' && letter <= 'Z' && !label.empty()) label += ' ';
    label += letter;
  }
  return label;
}

// Whether the user has changed the list. New ones come last.
bool DrawActions(Actions& actions) {
  bool isChanged = false;
  const auto set = [&](const Actions& wanted) {
    actions = wanted;
    isChanged = true;
  };
  if (gui::Button("Default")) set(DefaultCriteria);
  gui::SameLine();
  if (gui::Button("No counter-attack")) set(DefaultWithoutCounterAttack);
  for (const auto& [type, name] : EnumNames(HighlightActionType())) {
    // The switches are built from the list in each frame, so the buttons above show their effect
    // at once. Turning one off erases each occurrence of the action, should the list hold it
    // twice.
    bool isOn = std::ranges::count(actions, type) > 0;
    if (!gui::Toggle(LabelOf(type), isOn)) continue;
    isChanged = true;
    isOn ? actions.push_back(type) : void(std::erase(actions, type));
  }
  return isChanged;
}

}  // namespace

void ScenarioCriteriaPanel::Draw() {
  const gui::Panel panel("Rules", {.corner = {1, 0}, .width = 236});
  if (!panel) return;
  constexpr std::pair<Page, const char*> Pages[] = {
      {Page::Rules, "Play"}, {Page::Success, "Success"}, {Page::Ending, "Ending"}};
  for (const auto& [each, name] : Pages) {
    if (each != Page::Rules) gui::SameLine();
    ImGui::BeginDisabled(page == each);
    // The press is kept until after EndDisabled, so the page changes only once the disabled
    // section around its button is closed.
    const bool isPressed = gui::Button(name, 64);
    ImGui::EndDisabled();
    if (isPressed) page = each;
  }
  switch (page) {
    case Page::Rules: return DrawRules();
    case Page::Success: return DrawSuccessCriteria();
    case Page::Ending: return DrawEndingCriteria();
  }
}

// A number that is typed may lie outside of its slider.
bool ScenarioCriteriaPanel::DrawNumber(const char* label, int32_t& value, int32_t min, int32_t max) {
  // The slider works on a copy, so a refused number never reaches the caller. With a range from 1
  // to 10, typing 12 leaves the value alone, sets the refusal and returns false, as if nothing had
  // changed.
  int32_t chosen = value;
  // An untouched slider leaves the refusal alone. Clearing it here would remove the note in the
  // next frame, before anyone could read it.
  if (!gui::Slider(label, chosen, min, max)) return false;
  refusal.clear();
  if (chosen < min || chosen > max) {
    refusal = core::Substitute("Input value must be between {0} and {1}", min, max);
    return false;
  }
  value = chosen;
  return true;
}

void ScenarioCriteriaPanel::DrawRules() {
  const ScenarioDataWrapper& scenario = editor.CurrentScenario();
  // Copies, because the editor hands out its scenario for reading only; the three go back together
  // in one Change below.
  auto options = scenario.mechanicOptions;
  auto ai = scenario.aiControls;
  auto difficulty = scenario.aiDifficultyControls;

  gui::Heading("The user");
  bool isChanged = gui::Toggle("Can't pass", options.disablePassing);
  // The operator |= evaluates its right side even when isChanged is already true. With || the
  // widgets after a changed one wouldn't be drawn in that frame.
  isChanged |= gui::Toggle("Aims only when he wants to", options.disableAutoShoot);
  isChanged |= gui::Toggle("Aims whenever he has the ball", options.alwaysAutoShoot);
  isChanged |= gui::Toggle("Can't move", options.disableMove);

  gui::Heading("The others");
  isChanged |= gui::Toggle("Use these controls", ai.useDefaultControls);
  // Greyed out while the scenario doesn't use them, but the values stay in the scenario and return
  // with the switch.
  ImGui::BeginDisabled(!ai.useDefaultControls);
  isChanged |= gui::Toggle("Tackle aggressively", ai.hasTackleAggressiveness);
  isChanged |= DrawNumber("Switching", ai.switchingLogicValue, 0, 3);
  isChanged |= DrawNumber("Intercepting", ai.interceptionAggressivenessValue, 0, 10);
  isChanged |= DrawNumber("Safe space", ai.safeSpaceValue, 0, 10);
  ImGui::EndDisabled();

  gui::Heading("Difficulty");
  isChanged |= gui::Toggle("Set by the scenario", difficulty.useAiDifficultyControls);
  ImGui::BeginDisabled(!difficulty.useAiDifficultyControls);
  isChanged |= DrawNumber("Level", difficulty.aiDifficulty, 1, 10);
  ImGui::EndDisabled();

  if (!refusal.empty()) gui::Note(refusal);
  // Change marks the scenario as changed whatever the callback does, so calling it in idle frames
  // would make an untouched scenario look edited.
  if (!isChanged) return;
  editor.Change([&](ScenarioDataWrapper& changed) {
    changed.mechanicOptions = options;
    changed.aiControls = ai;
    changed.aiDifficultyControls = difficulty;
  });
}

void ScenarioCriteriaPanel::DrawSuccessCriteria() {
  auto criteria = editor.CurrentScenario().successCriteria;
  gui::Heading("Wins the highlight");
  bool isChanged = gui::Toggle("After a pass", criteria.hasToPass);
  isChanged |= gui::Toggle("After a shot", criteria.hasToShoot);
  isChanged |= gui::Toggle("While leading", criteria.hasToLeadInMatch);
  isChanged |= DrawActions(criteria.actionTypes);
  if (isChanged) editor.Change([&](ScenarioDataWrapper& scenario) { scenario.successCriteria = criteria; });
}

void ScenarioCriteriaPanel::DrawEndingCriteria() {
  auto criteria = editor.CurrentScenario().endingCriteria;
  gui::Heading("Ends the highlight");
  if (!DrawActions(criteria.actionTypes)) return;
  // DrawActions appends what is switched on last, so sorting makes the stored order independent of
  // the order of clicks. It happens only after a change; merely looking at the page doesn't
  // reorder a list.
  std::ranges::sort(criteria.actionTypes);
  editor.Change([&](ScenarioDataWrapper& scenario) { scenario.endingCriteria = criteria; });
}

}  // namespace editor
