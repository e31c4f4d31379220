#pragma once

#include "platform/storage/File.h"

// Developers' commands over many scenario files. Paths are relative to the folder in which the program runs, which is
// that of the sources. Where one fails, the folder that it makes keeps its old content.
namespace editor {

struct ScenarioDataWrapperCommands {
  static constexpr const char* ImportDirPath = "Scenarios/Import";
  static constexpr const char* ExportDirPath = "Scenarios/VeskFormat";
  static constexpr const char* GeneratedScenariosPath = "assets/scenarios/GeneratedScenarios";

  // Makes scenarios of situations that other programs wrote down:
  //   {"Players": [{"Position": {"x": 1, "y": 0, "z": 2}, "Orientation": 90, "HasBall": false}, ...]}
  // First the eleven attackers, then the defenders.
  static void ImportScenarios();
  // Takes so many of each imported folder into the game, in place of what was there.
  static void CopyScenariosToGeneratedFolder(int32_t count);
  static void FixGoalkeepersInGeneratedScenarios();  // who stand in their goals then

  static void ProcessScenarioToBeProto(const std::string& file);  // into the form in which servers send it
  static void ProcessAllScenariosToBeProtosInDirectory(const std::string& folder);
  static void SaveCriteriaForAllScenarios(const std::string& folder);  // those that most have
};

struct ScenarioValidator {
  // The files below assets/scenarios in which whoever has the ball would soon be at a touch line, one a line.
  static std::string ValidateScenarios();
};

void RegisterScenarioCommands();

}  // namespace editor
