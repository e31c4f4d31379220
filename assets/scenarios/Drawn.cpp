/*
 * Collects the scenarios that lie as JSON in subfolders, keyed by bare file name, while each keeps
 * its path without the extension as scenarioName.
 */
#include "assets/scenarios/Lines.h"
#include "assets/scenarios/Tables.h"
#include "match/scenarios/ScenarioChecks.h"

namespace scenarios {

// Those that lie in no folder are drafts, which nobody plays.
Scenarios ReadDrawn(const std::filesystem::path& folder) {
  Scenarios scenarios;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".json" || entry.path().parent_path() == folder) continue;
    std::stringstream text;
    text << std::ifstream(entry.path()).rdbuf();
    try {
      auto scenario = match::ReadScenario(text.str());
      scenario.scenarioName = entry.path().lexically_relative(folder).replace_extension().generic_string();
      const std::string name = entry.path().stem();
      // The key leaves out the folder, so the same file name in two folders clashes. The exception
      // is caught just below, where the path is added.
      if (!scenarios.emplace(name, std::move(scenario)).second)
        throw base::FormatException("Another folder has a scenario of this name");
    } catch (const std::exception& error) {
      throw base::Exception(entry.path().string() + ": " + error.what());
    }
  }
  return scenarios;
}

}  // namespace scenarios
