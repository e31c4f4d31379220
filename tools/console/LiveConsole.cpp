#include "tools/console/LiveConsole.h"

#include <imgui/imgui.h>

#include "base/Text.h"
#include "core/commands/Commands.h"
#include "core/commands/Completion.h"
#include "core/helpers/StringExtensions.h"
#include "core/registry/AppInfo.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/device/DeviceFacts.h"
#include "platform/frame/Clock.h"
#include "platform/frame/FrameLoop.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Graphics.h"
#include "platform/storage/File.h"
#include "tools/console/ToolCommands.h"

namespace tools {
namespace {

using platform::ConsoleEntry;

constexpr size_t MostSuggestions = 8;
constexpr size_t MostShown = 200;
constexpr const char* SavedLogs = "Logs.txt";

bool Holds(const std::string& text, const std::string& part) {
  return base::ToLower(text).find(base::ToLower(part)) != std::string::npos;
}

ImVec4 ColorOf(ConsoleEntry kind) {
  if (kind == ConsoleEntry::Info) return {0.85f, 0.9f, 1, 1};
  return kind == ConsoleEntry::Warning ? ImVec4(1, 0.85f, 0.3f, 1) : ImVec4(1, 0.45f, 0.4f, 1);
}

std::string Megabytes(float count) { return base::ToFixed(double(count), 0) + " MB"; }

void ToggleRow(std::initializer_list<std::pair<const char*, bool*>> toggles) {
  for (const auto& [label, value] : toggles) {
    if (label != toggles.begin()->first) platform::gui::SameLine();
    platform::gui::Toggle(label, *value);
  }
}

}  // namespace

LiveConsole::LiveConsole() {
  RegisterToolCommands();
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
  if (platform::gui::Fold("System")) DrawSystem();
}

void LiveConsole::DrawCommandLine() {
  platform::gui::TextField("Command", line, 360);
  if (ImGui::IsItemDeactivated() && ImGui::IsKeyPressed(ImGui::GetKeyIndex(ImGuiKey_Enter), false)) Execute();
  platform::gui::SameLine();
  if (platform::gui::Button("Run")) Execute();
  platform::gui::SameLine();
  if (platform::gui::Button("Close console")) Open(false);
  DrawSuggestions();
  if (!answer.empty()) platform::gui::Note(answer);
}

void LiveConsole::DrawSuggestions() {
  if (line.empty()) return;
  const core::Completion completion = core::CompleteCommand(line, MostSuggestions);
  if (!completion.usage.empty()) platform::gui::Note(completion.usage);
  for (const auto& choice : completion.choices)
    if (platform::gui::Button(choice.text)) line = choice.line;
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
  platform::gui::Label(now.FpsText() + " frames a second, " + Megabytes(now.memory) + ", " + reporter.SceneOf(now));
  ToggleRow({{"Info", &showsInfo}, {"Warnings", &showsWarnings}, {"Errors", &showsErrors}, {"Collapse", &isCollapsed}});
  ToggleRow({{"Time", &showsTime}, {"Scene", &showsScene}, {"Memory", &showsMemory}, {"Frame rate", &showsFps}});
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

std::string LiveConsole::SampleText(const Log& log) const {
  const Sample& sample = reporter.SampleOf(log);
  std::vector<std::string> parts;
  if (showsTime) parts.push_back(base::ToFixed(double(sample.time), 1) + " s");
  if (showsScene) parts.push_back(reporter.SceneOf(sample));
  if (showsMemory) parts.push_back(Megabytes(sample.memory));
  if (showsFps) parts.push_back(sample.FpsText() + " fps");
  return parts.empty() ? "" : "[" + base::Join(parts, ", ") + "] ";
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
    const std::string count = log->count > 1 ? std::to_string(log->count) + "x " : "";
    const std::string text = SampleText(*log) + count + log->condition;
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
  platform::gui::Label("After " + base::ToFixed(double(sample.time), 1) + " s, " + sample.FpsText() +
                       " frames a second, " + Megabytes(sample.memory) + ", " + reporter.SceneOf(sample));
  platform::gui::Note(log.condition + "\n" + log.stacktrace);
}

void LiveConsole::DrawSystem() const {
  const core::AppInfo& build = core::AppInfo::I();
  const platform::DeviceFacts& device = platform::Device();
  const platform::GraphicsFacts graphics = platform::Graphics::Current().Facts();
  for (const std::string& line :
       {"Build: " + core::JoinNotEmpty({build.bundleVersion, build.buildConfigurationName, build.commitHash}, ", "),
        "Date: " + platform::UtcNow().ToText(),
        "Device: " + core::JoinNotEmpty({device.manufacturer, device.model, device.operatingSystem}, ", "),
        "Processors: " + std::to_string(device.processorCount) + ", " + Megabytes(float(device.memoryMegabytes)),
        "Graphics: " + core::JoinNotEmpty({graphics.vendor, graphics.name}, ", "),
        "Screen: " + std::to_string(platform::Screen().Width()) + "x" + std::to_string(platform::Screen().Height()),
        "This console keeps " + base::ToFixed(double(reporter.GetMemoryUsage()) / 1024, 0) + " KB"})
    platform::gui::Label(line);
}

}  // namespace tools
