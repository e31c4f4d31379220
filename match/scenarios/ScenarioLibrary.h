#pragma once

#include <map>

#include "core/registry/GenericSingleton.h"
#include "match/clash/ClashTypes.h"
#include "match/data/ScenarioData.h"

namespace match {

// The scenarios that the game ships with, by their names. assets/scenarios makes them.
class ScenarioLibrary : public core::GenericSingleton<ScenarioLibrary> {
 public:
  ScenarioLibrary();  // finds the files; each is read when somebody asks for it

  std::vector<std::string> Names(std::string_view folder = "") const;  // "TutorialV2", say; of all folders by default
  std::shared_ptr<const ScenarioDataWrapper> Find(const std::string& name);  // null where none has that name
  // Those that matches are made of.
  const std::vector<std::shared_ptr<const ScenarioDataWrapper>>& Generated(HighlightDifficulty difficulty);

 private:
  struct Entry {
    std::string path;
    std::shared_ptr<const ScenarioDataWrapper> scenario;
  };
  std::map<std::string, Entry> entries;
  std::map<HighlightDifficulty, std::vector<std::shared_ptr<const ScenarioDataWrapper>>> generated;
};

}  // namespace match
