/*
 * Converts, copies, corrects and checks scenario files in bulk, as commands that can be called by
 * name. ImportScenarios turns foreign situations into scenarios in the export folder,
 * CopyScenariosToGeneratedFolder takes some of these into the game's assets, and
 * FixGoalkeepersInGeneratedScenarios then corrects the copies, so the three run in this order. The
 * first two build a whole folder through ReplaceFolder, while the others that write replace single
 * files where they are. WorkOn wraps the work on a file so that an error tells which one it was.
 */
#include "tools/editor/ScenarioDataWrapperCommands.h"

#include "base/Checked.h"
#include "base/Describe.h"
#include "core/commands/Commands.h"
#include "core/json/JsonMapper.h"
#include "match/scenarios/ScenarioChecks.h"

namespace editor {
namespace {

using match::ScenarioDataWrapper;
using match::TeamScenarioDataWrapper;
using match::Vector3;
using platform::Path;
using enum match::HighlightActionType;

constexpr const char* SourcesPath = "assets/scenarios";

struct PlayerData {
  Vector3 position;
  float orientation = 0;
  bool hasBall = false;
};

struct ImportScenarioData {
  std::vector<PlayerData> players;
};

void Describe(base::Description<PlayerData>& type) {
  type.Name("PlayerData");
  type.Field<&PlayerData::position>("Position");
  type.Field<&PlayerData::orientation>("Orientation");
  type.Field<&PlayerData::hasBall>("HasBall");
}

void Describe(base::Description<ImportScenarioData>& type) {
  type.Name("ImportScenarioData");
  type.Field<&ImportScenarioData::players>("Players");
}

// The list is complete before work begins, so files written later aren't visited. It is sorted
// because directory iterators promise no order, and CopyScenariosToGeneratedFolder takes the first
// few. A folder that doesn't exist makes the iterator throw.
std::vector<Path> JsonFilesBelow(const Path& folder) {
  std::vector<Path> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.is_regular_file() && entry.path().extension() == ".json") files.push_back(entry.path());
  std::ranges::sort(files);
  return files;
}

// What goes wrong with a file names it.
template <class Work>
void WorkOn(const Path& file, Work work) {
  try {
    work();
  } catch (const std::exception& error) {
    throw base::Exception(file.string() + ": " + error.what());
  }
}

// Reads the file, changes the scenario in memory and writes it last, so an error in reading or
// changing leaves the file alone. Files that a command has already rewritten stay so when a later
// one fails.
template <class Change>
void Rewrite(const Path& file, Change change) {
  WorkOn(file, [&] {
    ScenarioDataWrapper scenario = match::ReadScenario(platform::ReadText(file));
    change(scenario);
    platform::ReplaceFile(file, core::JsonMapper::ToJson(scenario));
  });
}

// The new content takes the old one's place when all of it is there.
template <class Fill>
void ReplaceFolder(const Path& folder, Fill fill) {
  // Both stand beside the folder, which lets a rename swap them in without copying. "a/b" is built
  // as "a/b.new" and steps aside as "a/b.old".
  const Path made = folder.string() + ".new", old = folder.string() + ".old";
  // An interrupted run may have left files here, which would otherwise end up among the new ones.
  std::filesystem::remove_all(made);
  platform::MakeFolder(made);
  try {
    fill(made);
  } catch (...) {
    std::filesystem::remove_all(made);
    throw;
  }
  // Renaming onto a folder that has content fails, so remains go first. On a first run there is
  // nothing to step aside, hence the check below.
  std::filesystem::remove_all(old);
  if (std::filesystem::exists(folder)) std::filesystem::rename(folder, old);
  std::filesystem::rename(made, folder);
  std::filesystem::remove_all(old);
}

ScenarioDataWrapper Import(const ImportScenarioData& data) {
  constexpr size_t PlayersInTeam = 11;
  ScenarioDataWrapper scenario;
  scenario.isAttackingOnRightGoal = true;
  const auto ball = std::ranges::find(data.players, true, &PlayerData::hasBall);
  scenario.playerWithBallIndex = ball == data.players.end() ? -1 : int32_t(ball - data.players.begin());
  // The side follows from the place in the list: 0 to 10 attack, 11 to 21 defend, and later
  // entries are ignored. With 15 players there are eleven attackers and four defenders.
  for (size_t i = 0; i < std::min(data.players.size(), 2 * PlayersInTeam); ++i) {
    auto& team = i < PlayersInTeam ? scenario.attackingTeamData : scenario.defendingTeamData;
    team.positions.push_back(data.players[i].position);
    team.orientations.push_back(data.players[i].orientation);
  }
  return scenario;
}

// Expects the goalkeeper in the first place and puts him at the middle of the goal line's width;
// the others stay.
void StandInGoal(TeamScenarioDataWrapper& team, float x, float orientation) {
  base::At(team.positions, 0) = {x, 0, 0};
  base::At(team.orientations, 0) = orientation;
}

// Looks at where the player with the ball stands and where he would be 4 further on in the
// direction he faces. An orientation of 0 points along z, so its cosine is the part that leads
// towards a touch line: at z = 27, facing 0 gives 31 and counts as near, facing 180 gives 23 and
// doesn't. The ball's index must belong to an attacker, which the caller checks first.
bool IsNearTouchLine(const ScenarioDataWrapper& scenario) {
  constexpr float Near = 30, Way = 4;
  const auto& team = scenario.attackingTeamData;
  const float z = base::At(team.positions, scenario.playerWithBallIndex).z;
  const float towards = std::cos(base::At(team.orientations, scenario.playerWithBallIndex) * base::DegreesToRadians);
  return std::abs(z) >= Near || std::abs(z + Way * towards) >= Near;
}

}  // namespace

void ScenarioDataWrapperCommands::ImportScenarios() {
  const auto files = JsonFilesBelow(ImportDirPath);
  ReplaceFolder(ExportDirPath, [&](const Path& target) {
    for (const Path& file : files)
      WorkOn(file, [&] {
        const auto data = core::JsonMapper::ToObject<ImportScenarioData>(platform::ReadText(file));
        // Keeps the subfolders of the import, which CopyScenariosToGeneratedFolder later treats as
        // separate sets.
        const Path made = target / file.lexically_relative(ImportDirPath);
        platform::MakeFolder(made.parent_path());
        platform::WriteFile(made, core::JsonMapper::ToJson(Import(data)));
      });
  });
}

void ScenarioDataWrapperCommands::CopyScenariosToGeneratedFolder(int32_t count) {
  ReplaceFolder(GeneratedScenariosPath, [&](const Path& target) {
    for (const auto& set : std::filesystem::directory_iterator(ExportDirPath)) {
      if (!set.is_directory()) continue;
      auto files = JsonFilesBelow(set.path());
      // A negative count becomes 0 before the cast, or it would turn into a huge number and take
      // everything. With five files, a count of 3 takes the first three by path and a count of 8
      // takes five.
      files.resize(std::min(files.size(), size_t(std::max(count, 0))));
      for (const Path& file : files) {
        const Path copy = target / file.lexically_relative(ExportDirPath);
        platform::MakeFolder(copy.parent_path());
        std::filesystem::copy_file(file, copy);
      }
    }
  });
}

void ScenarioDataWrapperCommands::FixGoalkeepersInGeneratedScenarios() {
  for (const Path& file : JsonFilesBelow(GeneratedScenariosPath))
    Rewrite(file, [](ScenarioDataWrapper& scenario) {
      StandInGoal(scenario.attackingTeamData, -52, 90);
      StandInGoal(scenario.defendingTeamData, 52, -90);
    });
}

void ScenarioDataWrapperCommands::ProcessScenarioToBeProto(const std::string& file) {
  WorkOn(file, [&] {
    const auto message = match::ReadScenario(platform::ReadText(file)).ToProto();
    platform::ReplaceFile(file, core::JsonMapper::ToJson(message));
  });
}

void ScenarioDataWrapperCommands::ProcessAllScenariosToBeProtosInDirectory(const std::string& folder) {
  for (const Path& file : JsonFilesBelow(folder)) ProcessScenarioToBeProto(file);
}

void ScenarioDataWrapperCommands::SaveCriteriaForAllScenarios(const std::string& folder) {
  for (const Path& file : JsonFilesBelow(folder))
    Rewrite(file, [](ScenarioDataWrapper& scenario) {
      // Assigns the whole criteria, so conditions such as a required pass fall back to their
      // defaults along with the new actions.
      scenario.successCriteria = {.actionTypes = {Goal, OutOfBounds, Missed, Blocked, Offside, TimeOut}};
      scenario.endingCriteria = {.actionTypes = scenario.successCriteria.actionTypes};
    });
}

std::string ScenarioValidator::ValidateScenarios() {
  std::string suspicious;
  for (const Path& file : JsonFilesBelow(SourcesPath))
    WorkOn(file, [&] {
      const auto scenario = match::ReadScenario(platform::ReadText(file));
      // An index of -1 becomes a huge number, so one comparison catches both nobody and a player
      // that doesn't exist. It also stands before IsNearTouchLine, which needs a valid index.
      const auto ball = size_t(scenario.playerWithBallIndex);
      if (ball >= scenario.attackingTeamData.positions.size() || IsNearTouchLine(scenario))
        suspicious += (suspicious.empty() ? "" : "\n") + file.string();
    });
  return suspicious;
}

void RegisterScenarioCommands() {
  using Commands = ScenarioDataWrapperCommands;
  core::RegisterCommands("ScenarioDataWrapperCommands",
                         {{"ImportScenarios", &Commands::ImportScenarios},
                          {"CopyScenariosToGeneratedFolder", &Commands::CopyScenariosToGeneratedFolder, {"count"}},
                          {"FixGoalkeepersInGeneratedScenarios", &Commands::FixGoalkeepersInGeneratedScenarios}});
  core::RegisterCommands("ScenarioValidator", {{"ValidateScenarios", &ScenarioValidator::ValidateScenarios}});
  core::RegisterCommands(
      "ScenarioCreationControl",
      {{"ProcessAllScenariosToBeProtosInDirectory", &Commands::ProcessAllScenariosToBeProtosInDirectory, {"folder"}},
       {"ProcessScenarioToBeProto", &Commands::ProcessScenarioToBeProto, {"file"}},
       {"SaveCriteriaForAllScenarios", &Commands::SaveCriteriaForAllScenarios, {"folder"}}});
}

}  // namespace editor
