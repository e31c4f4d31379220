#include "tools/stats/StatsEditor.h"

#include <imgui/imgui.h>

#include "base/Describe.h"
#include "base/Text.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/scene/Scenes.h"

namespace tools {
namespace {

namespace gui = platform::gui;

const std::vector<std::string> Teams = {"Team 0", "Team 1"};

const base::Type& Stats() { return base::TypeOf<match::FENormalizedStats>(); }

}  // namespace

void StatsEditor::Load() {
  platform::Scenes().Register("Stats", [] { platform::Scenes().Create("Stats").AddComponent<StatsEditor>(); });
  platform::Scenes().Load("Stats");
}

void StatsEditor::OnCreated() { platform::DebugGui().Drawing += {this, &StatsEditor::Draw}; }
void StatsEditor::OnDestroyed() { platform::DebugGui().Drawing -= {this, &StatsEditor::Draw}; }

void StatsEditor::Draw() {
  const gui::Panel panel("Stats", {.corner = {1, 0}, .width = 1010});
  if (!panel) return;
  gui::Choice("Team", team, Teams);
  gui::Label("All together: " + base::ToFixed(double(controller.GetTeamOverallStat(team)), 2));
  gui::Slider("Lowest", min, 0, 1);
  gui::Slider("Highest", max, 0, 1);
  if (gui::Button("Random team")) controller.RandomizeStatsForTeam(team, min, max);
  gui::SameLine();
  if (gui::Button("Save stats")) controller.SaveStatsToStorage();
  DrawTable();
}

// One column a player, with what can be done with him below his stats.
void StatsEditor::DrawTable() {
  const auto players = int32_t(controller.GetTeamStats(team).size());
  constexpr auto Flags = ImGuiTableFlags_RowBg | ImGuiTableFlags_SizingStretchProp;
  if (!ImGui::BeginTable("stats", players + 1, Flags)) return;
  for (const base::Member& member : Stats().members) {
    ImGui::TableNextColumn();
    gui::Label(std::string(member.name));
    for (int32_t i = 0; i < players; ++i) {
      ImGui::TableNextColumn();
      ImGui::SetNextItemWidth(-1);
      auto* value = static_cast<float*>(member.address(&controller.GetPlayerStats(team, i)));
      ImGui::DragFloat(("##" + std::string(member.name) + std::to_string(i)).c_str(), value, 0.01f, 0, 1, "%.2f");
    }
  }
  DrawRow("Overall",
          [this](int32_t i) { gui::Label(base::ToFixed(double(controller.GetPlayerOverallStat(team, i)), 2)); });
  DrawRow("", [this](int32_t i) {
    if (gui::Button("Random##" + std::to_string(i))) controller.RandomizeStatsForPlayer(team, i, min, max);
  });
  DrawRow("", [this](int32_t i) {
    if (gui::Button("For all##" + std::to_string(i))) controller.SetStatToAllPlayers(team, i);
  });
  ImGui::EndTable();
}

void StatsEditor::DrawRow(const std::string& title, const base::Callback<void(int32_t)>& drawCell) {
  ImGui::TableNextColumn();
  gui::Label(title);
  for (int32_t i = 0; i < int32_t(controller.GetTeamStats(team).size()); ++i) {
    ImGui::TableNextColumn();
    drawCell(i);
  }
}

}  // namespace tools
