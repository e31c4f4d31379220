#pragma once

#include <filesystem>
#include <map>

#include "match/data/ScenarioData.h"

// Reads the tables of this folder. A mistake is an exception that names file and line.
namespace scenarios {

using match::ScenarioDataWrapper;
using match::Vector3;

// Both give the scenarios by their names.
using Scenarios = std::map<std::string, ScenarioDataWrapper>;
Scenarios ReadAttacks(const std::filesystem::path& table);
Scenarios ReadTrainings(const std::filesystem::path& table);

// Why nobody could play it; empty where all is well.
std::string WhatIsWrong(const ScenarioDataWrapper& scenario);

// How far two scenarios are apart to the eye, in metres: how much the players of one would have to run on average to
// stand as in the other one, or as in its mirror image.
float Difference(const ScenarioDataWrapper& a, const ScenarioDataWrapper& b);

}  // namespace scenarios
