/*
 * Lists, opens and writes scenario files below one folder, and refuses names and contents that
 * don't fit there. Opening goes by the list of what lies on the disk, while saving goes by rules
 * for the name and then, inside a subfolder, by the checks of the match code. Save runs its checks
 * before it touches the disk, so a refusal leaves the files as they were.
 */
#include "tools/editor/ScenarioFiles.h"

#include "base/Exception.h"
#include "core/json/JsonMapper.h"
#include "match/scenarios/ScenarioChecks.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "platform/storage/Folders.h"

namespace editor {

using match::ScenarioDataWrapper;
using platform::Path;

namespace {

constexpr std::string_view MatchesFolder = "GeneratedScenarios/";

// A name says where the file lies, so it may not lead anywhere else.
void CheckName(const std::string& name) {
  // Without a slash rfind gives npos, and npos + 1 is 0: "Counter" has the folder "" and keeps its
  // whole name. "GeneratedScenarios/Easy/Counter" splits after the second slash. The folder must
  // equal one of Audiences exactly, which also rules out ".." and deeper folders.
  const size_t slash = name.rfind('/');
  const std::string folder = name.substr(0, slash + 1), own = name.substr(slash + 1);
  if (std::ranges::none_of(Audiences, [&](const Audience& audience) { return audience.folder == folder; }))
    throw base::ArgumentException("Nobody plays a folder " + folder);
  if (own.empty()) throw base::ArgumentException("The scenario needs a name");
  // It takes an unsigned char because isalnum is undefined for negative values, which letters
  // beyond ASCII can have as plain char.
  const auto isFit = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-'; };
  if (!std::ranges::all_of(own, isFit)) throw base::ArgumentException("Names have letters, digits, _ and - only");
}

void CheckPlayable(const ScenarioDataWrapper& scenario, const std::string& name, bool isNew) {
  const bool isForMatches = name.starts_with(MatchesFolder);
  const auto reason = isForMatches ? match::WhatIsWrongInMatches(scenario) : match::WhatIsWrong(scenario);
  if (!reason.empty()) throw base::ArgumentException("Nobody could play this: " + reason);
  const std::string own = name.substr(name.rfind('/') + 1);
  auto& library = match::ScenarioLibrary::Instance();
  // The library finds scenarios by their own name without the folder, so the same name in two
  // folders would clash. An existing file skips this, or it would clash with itself.
  if (isNew && library.Find(own)) throw base::ArgumentException("Another scenario is called " + own);
  if (!isForMatches) return;
  for (const auto& other : library.Names("GeneratedScenarios"))
    if (other != own && match::Difference(scenario, *library.Find(other)) < match::LeastDifference)
      throw base::ArgumentException("This looks like " + other);
}

}  // namespace

Path ScenarioFiles::SourceFolder() {
  // Climbs from the shipped folder towards the root; the root itself is not tried.
  for (Path tree = platform::ShippedFolder(); tree.has_relative_path(); tree = tree.parent_path())
    if (std::filesystem::exists(tree / "assets/scenarios")) return tree / "assets/scenarios";
  throw base::IOException("The sources of scenarios aren't near " + platform::ShippedFolder().string());
}

Path ScenarioFiles::PathOf(const std::string& name) const {
  CheckName(name);
  return folder / (name + ".json");
}

std::vector<std::string> ScenarioFiles::Names() const {
  std::vector<std::string> names;
  for (const Audience& audience : Audiences) {
    // With an error code a missing folder gives an empty loop instead of an exception.
    std::error_code noFolder;
    const size_t first = names.size();
    for (const auto& entry : std::filesystem::directory_iterator(folder / audience.folder, noFolder))
      if (entry.path().extension() == ".json") names.push_back(audience.folder + entry.path().stem().string());
    // Sorts just what this folder added, so the folders stay in the order of Audiences.
    std::sort(names.begin() + ptrdiff_t(first), names.end());
  }
  return names;
}

ScenarioDataWrapper ScenarioFiles::Open(const std::string& name) const {
  const auto names = Names();  // which may have letters that a new one can't have, but lead nowhere else
  if (std::ranges::find(names, name) == names.end()) throw base::ArgumentException("There is no scenario " + name);
  auto scenario = match::ReadScenario(platform::ReadText(folder / (name + ".json")));
  // The name comes from where the file lies, whatever the JSON says.
  scenario.scenarioName = name;
  return scenario;
}

void ScenarioFiles::Save(const ScenarioDataWrapper& scenario, const std::string& name) const {
  const Path path = PathOf(name);
  if (!scenario.IsValid()) throw base::ArgumentException("A side has two goalkeepers");
  // A name without a slash goes to the folder that nobody plays, so unfinished work can be saved
  // there.
  if (name.find('/') != std::string::npos) CheckPlayable(scenario, name, !std::filesystem::exists(path));
  platform::MakeFolder(path.parent_path());
  platform::ReplaceFile(path, core::JsonMapper::ToJson(scenario));
}

}  // namespace editor
