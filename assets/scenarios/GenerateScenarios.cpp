/*
 * Gathers scenarios from two tables and from drawn files, checks them, and writes each as JSON and
 * those for matches together into one message for the server. Single mistakes are printed and
 * counted rather than thrown, so that one run tells them all; the files are written nevertheless,
 * and the exit code reports the failure. What can't be read at all is thrown and ends the run
 * before anything is written.
 */
#include <cstdio>

#include "assets/scenarios/Lines.h"
#include "assets/scenarios/Tables.h"
#include "core/json/JsonMapper.h"
#include "match/scenarios/ScenarioChecks.h"
#include "wire/Serializer.h"

namespace scenarios {
namespace {

// Easy_0 goes to GeneratedScenarios/Easy/, as the group is what stands before the first
// underscore.
std::string FolderOf(const std::string& name) {
  if (name.starts_with("_Tutorial")) return "TutorialV2/";
  const std::string group = name.substr(0, name.find('_'));
  return group == "TestingDefense" ? "TestingDefenseScenarios/" : "GeneratedScenarios/" + group + "/";
}

// Works only once the folder is part of scenarioName, so Generate sets that before it checks or
// writes anything.
bool IsForMatches(const ScenarioDataWrapper& scenario) {
  return scenario.scenarioName.starts_with("GeneratedScenarios/");
}

Communication::ScenarioDifficulty DifficultyOf(const ScenarioDataWrapper& scenario) {
  using enum Communication::ScenarioDifficulty;
  const auto isIn = [&](const char* folder) { return scenario.scenarioName.find(folder) != std::string::npos; };
  // Whatever lies in neither of the two folders counts as easy.
  return isIn("/Hard/") ? HARD : isIn("/Medium/") ? MEDIUM : EASY;
}

// For the game server, which composes matches of them.
void WriteForServer(const Scenarios& scenarios, const std::filesystem::path& file) {
  Communication::MatchScenarios message;
  for (const auto& [name, scenario] : scenarios)
    if (IsForMatches(scenario))
      message.scenarios.push_back(Communication::New<Communication::Scenario>(
          {.id = name, .difficulty = DifficultyOf(scenario), .data = Communication::New(scenario.ToProto())}));
  const auto bytes = Communication::Serializer().Serialize(message);
  std::filesystem::create_directories(file.parent_path());
  std::ofstream(file, std::ios::binary)
      .write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
}

int32_t Generate(const std::filesystem::path& sources, const std::filesystem::path& shipped) {
  Scenarios scenarios = ReadAttacks(sources / "Attacks.table");
  scenarios.merge(ReadTrainings(sources / "Trainings.table"));
  // This comes before the drawn ones are merged, as they bring their path along.
  for (auto& [name, scenario] : scenarios) scenario.scenarioName = FolderOf(name) + name;
  int32_t mistakes = 0;
  const auto tell = [&](const std::string& name, const std::string& mistake) {
    std::fprintf(stderr, "%s: %s\n", name.c_str(), mistake.c_str());
    ++mistakes;
  };
  Scenarios drawn = ReadDrawn(sources);
  scenarios.merge(drawn);
  // merge leaves behind what has a name already taken, so the rest in drawn are the duplicates.
  // The scenario from the tables is kept.
  for (const auto& [name, scenario] : drawn) tell(scenario.scenarioName, "another one has this name");

  // b stops before a, so a pair is compared once and none with itself.
  for (auto a = scenarios.begin(); a != scenarios.end(); ++a)
    for (auto b = scenarios.begin(); b != a; ++b)
      if (IsForMatches(a->second) && IsForMatches(b->second) &&
          match::Difference(a->second, b->second) < match::LeastDifference)
        tell(a->first, "looks like " + b->first);

  const auto root = shipped / "Resources" / "VostraneScenarios";
  // Otherwise scenarios that are gone from the sources would stay. By now all sources have been
  // read, so a table with an error doesn't cost the old files.
  std::filesystem::remove_all(root);
  for (const auto& [name, scenario] : scenarios) {
    const auto mistake = IsForMatches(scenario) ? match::WhatIsWrongInMatches(scenario) : match::WhatIsWrong(scenario);
    if (!mistake.empty()) tell(name, mistake);
    const auto file = root / (scenario.scenarioName + ".json");
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << core::JsonMapper::ToJson(scenario);
  }
  WriteForServer(scenarios, shipped / "Server" / "MatchScenarios");
  return mistakes;
}

}  // namespace
}  // namespace scenarios

// generate_scenarios SOURCES SHIPPED
int main(int argc, char** argv) {
  try {
    return argc == 3 && scenarios::Generate(argv[1], argv[2]) == 0 ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
