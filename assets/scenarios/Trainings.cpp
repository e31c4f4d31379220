/*
 * Reads lessons from a table: a line at the margin opens one with its name and rules, and the
 * indented lines below it add attackers, defenders or props, several to a line between commas. The
 * lesson that was opened last is kept as a pointer into the result, and what follows goes to it.
 * Rules are told apart by their first word, and unknown words are exceptions, so that a
 * misspelling doesn't pass silently.
 */
#include "assets/scenarios/Lines.h"
#include "assets/scenarios/Tables.h"

namespace scenarios {

using enum match::HighlightActionType;
using match::ControllerType;

namespace {

template <class Enum>
Enum Member(const std::string& name) {
  const auto value = base::ParseEnum<Enum>(name);
  if (!value) throw base::FormatException("Nothing is called " + name);
  return *value;
}

std::vector<std::string> Items(const std::string& list) {
  auto items = base::Split(list, ",");
  for (auto& item : items) item = base::Trim(item);
  return items;
}

void Prescribe(ScenarioDataWrapper& scenario, const std::string& rule) {
  std::istringstream words(rule);
  const auto word = Next<std::string>(words);
  if (word == "goal") {
    // Only the full wording asks for a pass; a plain goal doesn't.
    scenario.successCriteria = {.actionTypes = {Goal}, .hasToPass = rule == "goal after a pass"};
  } else if (word == "without" || word == "moving") {
    // The settings add up over several rules. A list such as "without passing, moving" is split at
    // its comma, so the second rule arrives as a bare "moving" and still forbids moving.
    scenario.mechanicOptions.disablePassing |= rule == "without passing";
    scenario.mechanicOptions.disableMove |= rule == "without moving" || rule == "moving";
  } else if (word == "opponents") {
    scenario.aiDifficultyControls = {true, Next<int32_t>(words)};
  } else {
    throw base::FormatException("No such rule: " + rule);
  }
}

// The four lists run in parallel: the same index in each is the same player, so they must grow
// together.
void AddPlayer(match::TeamScenarioDataWrapper& team, std::string position, float x, float z, float facing, bool waits) {
  team.positionsOnPitch.push_back(Member<match::PositionOnPitch>(position));
  team.positions.push_back({x, 0, z});
  team.orientations.push_back(facing);
  team.controllerTypes.push_back(waits ? ControllerType::VostraneIdleController
                                       : ControllerType::VostraneRavikController);
}

}  // namespace

Scenarios ReadTrainings(const std::filesystem::path& table) {
  Scenarios scenarios;
  ScenarioDataWrapper* scenario = nullptr;
  ForEachLine(table, [&](const std::string& line) {
    if (line[0] != ' ') {
      const size_t colon = line.find(':');
      // The pointer stays valid while further lessons are added, because a map doesn't move its
      // elements.
      scenario = &scenarios[line.substr(0, colon)];
      scenario->isAttackingOnRightGoal = true;
      // Nobody has the ball until an attacker with a star comes.
      scenario->playerWithBallIndex = -1;
      scenario->endingCriteria.actionTypes = {Goal, Intercepted, OutOfBounds, Missed, Blocked, TimeOut};
      for (const auto& rule : Items(line.substr(colon + 1))) Prescribe(*scenario, rule);
      return;
    }
    if (!scenario) throw base::FormatException("Nobody knows which lesson this belongs to");
    std::istringstream start(line);
    const auto kind = Next<std::string>(start);
    std::string list;
    // The first word of the line holds for all the items after it.
    std::getline(start, list);
    for (const auto& item : Items(list)) {
      std::istringstream words(item);
      auto what = Next<std::string>(words);
      const auto x = Next<float>(words), z = Next<float>(words);
      if (kind == "prop") {
        float first = 0, second = 0;
        // Both numbers may be missing and are 0 then. For a marked area they are width and height:
        // MARKED_AREA 30 5 10 8 lies at x 30, z 5 and is 10 by 8. For other props the first is how
        // high they stand.
        words >> first >> second;
        match::PropItemWrapper prop;
        prop.id = int64_t(scenario->props.size());
        prop.type = Member<match::PropItemType>(what);
        const bool isArea = prop.type == match::PropItemType::MARKED_AREA;
        prop.position = {x, isArea ? 0 : first, z};
        prop.width = isArea ? first : 0;
        prop.height = isArea ? second : 0;
        prop.reactToBallTarget = isArea;
        prop.orientation = -90;
        scenario->props.push_back(prop);
        continue;
      }
      std::string waits;
      words >> waits;
      if (kind == "attack") {
        // This has to come before he is added, when the size of the list is still the index he
        // will get. The comparison in the next line gives 1 or 0, and so cuts off the star if
        // there is one.
        if (what[0] == '*') scenario->playerWithBallIndex = int32_t(scenario->attackingTeamData.positions.size());
        AddPlayer(scenario->attackingTeamData, what.substr(what[0] == '*'), x, z, 90, waits == "waits");
      } else if (kind == "defend") {
        // Attackers look towards +x and defenders towards them.
        AddPlayer(scenario->defendingTeamData, what, x, z, -90, waits == "waits");
      } else {
        throw base::FormatException("Neither attack, defend nor prop: " + kind);
      }
    }
  });
  return scenarios;
}

}  // namespace scenarios
