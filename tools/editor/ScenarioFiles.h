#pragma once

#include <vector>

#include "match/data/ScenarioData.h"
#include "platform/storage/File.h"

namespace editor {

// Who plays the scenarios of a folder.
struct Audience {
  const char* folder;  // "" or with a slash at its end
  const char* players;
};
constexpr Audience Audiences[] = {{"", "Nobody yet"},
                                  {"GeneratedScenarios/SuperEasy/", "Matches, super easy"},
                                  {"GeneratedScenarios/Easy/", "Matches, easy"},
                                  {"GeneratedScenarios/Medium/", "Matches, medium"},
                                  {"GeneratedScenarios/Hard/", "Matches, hard"},
                                  {"TestingDefenseScenarios/", "Practice"},
                                  {"TutorialV2/", "Lessons"}};

// The sources of scenarios, one JSON file each. The build checks them and puts them into the game. They are named as
// they lie below the folder: "GeneratedScenarios/Easy/Counter".
//
//   ScenarioFiles files(ScenarioFiles::SourceFolder());
//   files.Save(scenario, "GeneratedScenarios/Easy/Counter");
//
// What can't be read or saved throws, with a reason for whoever edits it; then no file has changed.
class ScenarioFiles {
 public:
  explicit ScenarioFiles(platform::Path folder) : folder(std::move(folder)) {}
  static platform::Path SourceFolder();  // of the tree in which this program was built; throws elsewhere

  std::vector<std::string> Names() const;
  match::ScenarioDataWrapper Open(const std::string& name) const;
  // Where somebody would play it, it has to be fit for that.
  void Save(const match::ScenarioDataWrapper& scenario, const std::string& name) const;

 private:
  platform::Path PathOf(const std::string& name) const;

  const platform::Path folder;
};

}  // namespace editor
