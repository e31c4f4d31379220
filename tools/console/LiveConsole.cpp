#include "tools/console/LiveConsole.h"

#include <imgui/imgui.h>

#include "base/Text.h"
#include "core/commands/Commands.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/frame/FrameLoop.h"
#include "platform/input/Input.h"
#include "platform/storage/File.h"
#include "tools/scripting/MiniScript.h"

namespace tools {
namespace {

using platform::ConsoleEntry;

constexpr size_t MostSuggestions = 8;
constexpr size_t MostShown = 200;
constexpr const char* SavedLogs = "Logs.txt";

std::string Usage(const core::Command& command) {
  std::string text = command.FullName();
  for (const auto& argument : command.arguments) text += " <" + argument.name + ": " + argument.type + ">";
  return text;
}

bool Holds(const std::string& text, const std::string& part) {
  return base::ToLower(text).find(base::ToLower(part)) != std::string::npos;
}

ImVec4 ColorOf(ConsoleEntry kind) {
  if (kind == ConsoleEntry::Info) return {0.85f, 0.9f, 1, 1};
  return kind == ConsoleEntry::Warning ? ImVec4(1, 0.85f, 0.3f, 1) : ImVec4(1, 0.45f, 0.4f, 1);
}

}  // namespace

LiveConsole::LiveConsole() {
  core::RegisterCommands("MiniScript", {{"Run", &scripting::MiniScript::Run, {"file"}}});
  platform::Frames().Update += {this, &LiveConsole::OnUpdate};
}

LiveConsole::~LiveConsole() {
  Open(false);
  platform::Frames().Update -= {this, &LiveConsole::OnUpdate};
}

void LiveConsole::Open(bool value) {
  if (std::exchange(isOpen, value) == value) return;
  if (value)
    platform::DebugGui().Drawing += {this, &LiveConsole::Draw};
  else
    platform::DebugGui().Drawing -= {this, &LiveConsole::Draw};
}

void LiveConsole::OnUpdate() {
  if (gesture.IsCircleGestureDone()) Open(true);
  if (platform::Input().HasKeyGoneDown(platform::KeyCode::BackQuote)) Open(!isOpen);
}

void LiveConsole::Draw() {
  const platform::gui::Panel panel("Console", {.corner = {0.5f, 0}, .offset = {0, 40}, .width = 620});
  if (!panel) return;
  DrawCommandLine();
  ImGui::Separator();
  DrawFilters();
  DrawLogs();
}

void LiveConsole::DrawCommandLine() {
  platform::gui::TextField("Command", line);
  if (ImGui::IsKeyPressed(ImGui::GetKeyIndex(ImGuiKey_Enter), false)) Execute();
  platform::gui::SameLine();
  if (platform::gui::Button("Run")) Execute();
  platform::gui::SameLine();
  if (platform::gui::Button("Close console")) Open(false);
  DrawSuggestions();
  if (!answer.empty()) platform::gui::Note(answer);
}

// Of commands at first, then of what the argument takes that is being typed.
void LiveConsole::DrawSuggestions() {
  const auto words = core::SplitCommandLine(line);
  if (words.empty()) return;
  const core::Command* command = core::FindCommand(words.front());
  if (command && (words.size() > 1 || line.ends_with(' '))) {
    platform::gui::Note(Usage(*command));
    const size_t typed = line.ends_with(' ') ? words.size() : words.size() - 1;  // the words before this argument
    if (typed > command->arguments.size() || !command->arguments[typed - 1].suggestions) return;
    const std::string begun = typed < words.size() ? words.back() : "";
    size_t count = 0;
    for (const std::string& value : command->arguments[typed - 1].suggestions()) {
      if (!Holds(value, begun) || ++count > MostSuggestions) continue;
      if (platform::gui::Button(value)) line = line.substr(0, line.size() - begun.size()) + value + " ";
    }
    return;
  }
  size_t count = 0;
  for (const core::Command& each : core::AllCommands())
    if (Holds(each.FullName(), words.front()) && ++count <= MostSuggestions && platform::gui::Button(Usage(each)))
      line = each.FullName() + " ";
}

void LiveConsole::Execute() {
  if (line.empty()) return;
  try {
    answer = core::ExecuteCommand(line);
    if (answer.empty()) answer = "Done";
    line.clear();
  } catch (const base::Exception& error) {
    answer = error.Message();
  }
}

void LiveConsole::DrawFilters() {
  const Sample& now = reporter.LastSample();
  platform::gui::Label(base::ToFixed(double(now.fps), 0) + " frames a second, " + base::ToFixed(double(now.memory), 0) +
                       " MB, " + now.loadedScene);
  platform::gui::Toggle("Info", showsInfo);
  platform::gui::SameLine();
  platform::gui::Toggle("Warnings", showsWarnings);
  platform::gui::SameLine();
  platform::gui::Toggle("Errors", showsErrors);
  platform::gui::SameLine();
  platform::gui::Toggle("Collapse", isCollapsed);
  platform::gui::TextField("Search", searched);
  if (platform::gui::Button("Clear")) {
    reporter.Clear();
    selected.reset();
  }
  platform::gui::SameLine();
  if (platform::gui::Button("Copy")) platform::Input().SetClipboard(reporter.ToText());
  platform::gui::SameLine();
  if (platform::gui::Button("Save")) {
    platform::WriteFile(SavedLogs, reporter.ToText());
    answer = std::string("Saved as ") + SavedLogs;
  }
}

bool LiveConsole::IsShown(const Log& log) const {
  const bool isOfKind = log.logType == ConsoleEntry::Info      ? showsInfo
                        : log.logType == ConsoleEntry::Warning ? showsWarnings
                                                               : showsErrors;
  return isOfKind && (searched.empty() || Holds(log.condition, searched));
}

// The newest first.
void LiveConsole::DrawLogs() {
  const std::vector<Log> logs =
      isCollapsed ? reporter.CollapsedLogs() : std::vector<Log>(reporter.Logs().begin(), reporter.Logs().end());
  ImGui::BeginChild("Logs", {0, 260 * platform::DebugGui().Scale()}, true);
  size_t shown = 0;
  for (auto log = logs.rbegin(); log != logs.rend() && shown < MostShown; ++log) {
    if (!IsShown(*log)) continue;
    ImGui::PushID(int(shown++));
    ImGui::PushStyleColor(ImGuiCol_Text, ColorOf(log->logType));
    const std::string text = (log->count > 1 ? std::to_string(log->count) + "x " : "") + log->condition;
    if (ImGui::Selectable(text.substr(0, text.find('\n')).c_str())) selected = *log;
    ImGui::PopStyleColor();
    ImGui::PopID();
    platform::DebugGui().RememberText(text);
  }
  ImGui::EndChild();
  if (selected) DrawDetails(*selected);
}

void LiveConsole::DrawDetails(const Log& log) const {
  const Sample& sample = reporter.SampleOf(log);
  platform::gui::Label("After " + base::ToFixed(double(sample.time), 1) + " s, " +
                       base::ToFixed(double(sample.fps), 0) + " frames a second, " +
                       base::ToFixed(double(sample.memory), 0) + " MB");
  platform::gui::Note(log.condition + "\n" + log.stacktrace);
}

}  // namespace tools
