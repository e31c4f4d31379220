#pragma once

#include <filesystem>
#include <map>

#include "match/data/ScenarioData.h"

// Reads the tables of this folder. A mistake is an exception that names file and line.
namespace scenarios {

using match::ScenarioDataWrapper;
using match::Vector3;

// All give the scenarios by their names. Each knows its file below VostraneScenarios, which says who plays it:
// "GeneratedScenarios/Easy/Easy_0".
using Scenarios = std::map<std::string, ScenarioDataWrapper>;
Scenarios ReadAttacks(const std::filesystem::path& table);
Scenarios ReadTrainings(const std::filesystem::path& table);
Scenarios ReadDrawn(const std::filesystem::path& folder);  // those of the scenario editor

}  // namespace scenarios
