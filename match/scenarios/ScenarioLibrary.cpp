#include "match/scenarios/ScenarioLibrary.h"

#include "core/json/JsonMapper.h"
#include "platform/Services.h"

namespace match {
namespace {

constexpr std::string_view Root = "VostraneScenarios/";

}  // namespace

ScenarioLibrary::ScenarioLibrary() {
  for (const auto& path : platform::Resources().Paths(Root))
    entries[path.substr(path.rfind('/') + 1)] = {path, nullptr};
}

std::vector<std::string> ScenarioLibrary::Names(std::string_view folder) const {
  std::string start(Root);
  if (!folder.empty()) start.append(folder).append("/");
  std::vector<std::string> names;
  for (const auto& [name, entry] : entries)
    if (entry.path.starts_with(start)) names.push_back(name);
  return names;
}

std::shared_ptr<const ScenarioDataWrapper> ScenarioLibrary::Find(const std::string& name) {
  const auto found = entries.find(name);
  if (found == entries.end()) return nullptr;
  auto& [path, scenario] = found->second;
  if (!scenario) {
    auto read = core::JsonMapper::ToObject<ScenarioDataWrapper>(platform::Resources().LoadText(path));
    read.scenarioName = name;
    scenario = std::make_shared<ScenarioDataWrapper>(std::move(read));
  }
  return scenario;
}

const std::vector<std::shared_ptr<const ScenarioDataWrapper>>& ScenarioLibrary::Generated(
    HighlightDifficulty difficulty) {
  auto& scenarios = generated[difficulty];
  if (scenarios.empty())
    for (const auto& name : Names("GeneratedScenarios/" + base::ToText(difficulty))) scenarios.push_back(Find(name));
  return scenarios;
}

}  // namespace match
