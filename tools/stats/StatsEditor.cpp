/*
 * Shows a panel in which the stats of one team at a time are edited, drawn anew on each Drawing
 * event. The panel holds only the chosen team and the limits for random stats; edits go straight
 * to the data of the controller, and reach the file only with the button for saving.
 */
#include "tools/stats/StatsEditor.h"

#include "base/Text.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Table.h"
#include "platform/scene/Scenes.h"

namespace tools {
namespace {

namespace gui = platform::gui;

const std::vector<std::string> Teams = {"Team 0", "Team 1"};

}  // namespace

void StatsEditor::Load() {
  platform::Scenes().Register("Stats", [] { platform::Scenes().Create("Stats").AddComponent<StatsEditor>(); });
  platform::Scenes().Load("Stats");
}

void StatsEditor::OnCreated() { platform::DebugGui().Drawing += {this, &StatsEditor::Draw}; }
// Must mirror the subscription exactly, or the event would go on calling a destroyed object.
void StatsEditor::OnDestroyed() { platform::DebugGui().Drawing -= {this, &StatsEditor::Draw}; }

void StatsEditor::Draw() {
  const gui::Panel panel("Stats", {.corner = {1, 0}});
  if (!panel) return;
  gui::Choice("Team", team, Teams);
  gui::Label("All together: " + base::ToFixed(double(controller.GetTeamOverallStat(team)), 2));
  gui::Slider("Lowest", min, 0, 1);
  gui::Slider("Highest", max, 0, 1);
  if (gui::Button("Random team")) controller.RandomizeStatsForTeam(team, min, max);
  gui::SameLine();
  if (gui::Button("Save stats")) controller.SaveStatsToStorage();
  gui::Table("stats", controller.GetTeamStats(team), {this, &StatsEditor::DrawPlayer});
}

void StatsEditor::DrawPlayer(int32_t player) {
  // Each row has buttons with the same captions, so the player's number is added to tell them
  // apart.
  const std::string number = "##" + std::to_string(player);
  gui::Label(base::ToFixed(double(controller.GetPlayerOverallStat(team, player)), 2));
  gui::SameLine();
  if (gui::Button("Random" + number)) controller.RandomizeStatsForPlayer(team, player, min, max);
  gui::SameLine();
  if (gui::Button("For all" + number)) controller.SetStatToAllPlayers(team, player);
}

}  // namespace tools
