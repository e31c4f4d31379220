#include <cstdio>

#include "assets/scenarios/Lines.h"
#include "assets/scenarios/Tables.h"
#include "core/json/JsonMapper.h"
#include "wire/Serializer.h"

namespace scenarios {
namespace {

constexpr float LeastDifference = 2.5f;  // metres; nearer ones look the same

std::filesystem::path FolderOf(const std::string& name) {
  if (name.starts_with("_Tutorial")) return "TutorialV2";
  const std::string group = name.substr(0, name.find('_'));
  return group == "TestingDefense" ? "TestingDefenseScenarios" : "GeneratedScenarios/" + group;
}

Communication::ScenarioDifficulty DifficultyOf(const std::string& name) {
  using enum Communication::ScenarioDifficulty;
  return name.starts_with("Hard") ? HARD : name.starts_with("Medium") ? MEDIUM : EASY;
}

// For the game server, which composes matches of them.
void WriteForServer(const Scenarios& scenarios, const std::filesystem::path& file) {
  Communication::MatchScenarios message;
  for (const auto& [name, scenario] : scenarios)
    if (FolderOf(name).begin()->string() == "GeneratedScenarios")
      message.scenarios.push_back(Communication::New<Communication::Scenario>(
          {.id = name, .difficulty = DifficultyOf(name), .data = Communication::New(scenario.ToProto())}));
  const auto bytes = Communication::Serializer().Serialize(message);
  std::filesystem::create_directories(file.parent_path());
  std::ofstream(file, std::ios::binary)
      .write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
}

int32_t Generate(const std::filesystem::path& tables, const std::filesystem::path& shipped) {
  Scenarios scenarios = ReadAttacks(tables / "Attacks.table");
  int32_t mistakes = 0;
  const auto tell = [&](const std::string& name, const std::string& mistake) {
    std::fprintf(stderr, "%s: %s\n", name.c_str(), mistake.c_str());
    ++mistakes;
  };
  for (auto a = scenarios.begin(); a != scenarios.end(); ++a)
    for (auto b = scenarios.begin(); b != a; ++b)
      if (Difference(a->second, b->second) < LeastDifference) tell(a->first, "looks like " + b->first);
  scenarios.merge(ReadTrainings(tables / "Trainings.table"));

  const auto root = shipped / "Resources" / "VostraneScenarios";
  std::filesystem::remove_all(root);
  for (const auto& [name, scenario] : scenarios) {
    if (const auto mistake = WhatIsWrong(scenario); !mistake.empty()) tell(name, mistake);
    std::filesystem::create_directories(root / FolderOf(name));
    std::ofstream(root / FolderOf(name) / (name + ".json")) << core::JsonMapper::ToJson(scenario);
  }
  WriteForServer(scenarios, shipped / "Server" / "MatchScenarios");
  return mistakes;
}

}  // namespace
}  // namespace scenarios

// generate_scenarios TABLES SHIPPED
int main(int argc, char** argv) {
  try {
    return argc == 3 && scenarios::Generate(argv[1], argv[2]) == 0 ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
