/*
 * Plays generated highlight beginnings with thinking players on both sides and counts shots, goals
 * and errors. Main goes through the difficulties and their scenarios, turns each scenario into a
 * highlight and plays it with several seeds. Play yields the counts of one run; they are added up
 * per scenario and then per difficulty, and Tell prints a sum as shares of the runs.
 */
#include <cstdio>
#include <filesystem>
#include <map>

#include "base/Program.h"
#include "football/tests/ThinkingMatch.h"
#include "match/scenarios/MatchDataHelper.h"
#include "match/scenarios/ScenarioDeployment.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/storage/TemporaryFolder.h"

namespace match {
namespace {

constexpr const char* Help =
    "play_scenarios [TIMES]   what comes of the highlights' beginnings, each played so many times, 5 if not told\n"
    "  each   also tells it of every single one\n"
    "\n"
    "It exits with 1 when a player failed in one of them.\n";

// Ends a run in which neither side brings about a decision; measured on the match's own clock.
constexpr float LongestHighlight = 25;  // seconds

struct Counts {
  int32_t played = 0, shots = 0, goals = 0, errors = 0;

  void Add(const Counts& other) {
    played += other.played;
    shots += other.shots;
    goals += other.goals;
    errors += other.errors;
  }
};

// Until the attackers have scored or lost the ball.
Counts Play(const HighlightScenario& scenario, int32_t seed) {
  football::ThinkingMatch thinking({.randomSeed = seed}, DeploymentOf(scenario).get());
  Counts counts = {.played = 1};
  bool isOver = false;
  while (!isOver && thinking.context.CurrentTime().time < LongestHighlight) {
    thinking.match.Tick();
    for (const auto& event : thinking.context.eventHub->Log()) {
      // A shot goes through phases, and only its execution is counted.
      if (const auto* shot = dynamic_cast<const football::ShootEvent*>(event.get()))
        counts.shots += shot->phase == football::ShotPhase::ShotExecuted;
      if (const auto* ball = dynamic_cast<const football::BallEvent*>(event.get())) {
        counts.goals += ball->eventType == football::BallEventType::GoalScored;
        // Off the post the ball is still in play. Other ball events, a goal among them, end the
        // run, though the remaining events of this tick are still counted.
        isOver |= ball->eventType != football::BallEventType::BallHitThePost;
      }
      isOver |= dynamic_cast<const football::OpponentTeamTookTheBallEvent*>(event.get()) != nullptr;
    }
  }
  counts.errors = int32_t(thinking.context.guardedErrors.Count());
  return counts;
}

void Tell(const std::string& name, const Counts& counts) {
  // 2 goals in 5 runs give 40%. The joined error text is a temporary that lives until printf has
  // returned, so its pointer holds that long.
  std::printf("%-14s %5d played %6.0f%% with a shot %6.0f%% with a goal %s\n", name.c_str(), counts.played,
              100.0 * counts.shots / counts.played, 100.0 * counts.goals / counts.played,
              counts.errors ? (std::to_string(counts.errors) + " errors").c_str() : "");
}

int Main(base::Arguments& arguments) {
  const bool tellsEach = arguments.Take("each");
  // At least one run, so that a scenario's shares have something to be divided by.
  const int32_t times = std::max(arguments.NextNumber("TIMES", std::optional(5)), 1);
  arguments.End();

  const platform::HeadlessHost host;
  const platform::TemporaryFolder device;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), device.path));
  int32_t errors = 0;
  for (const auto& [difficulty, name] : EnumNames(HighlightDifficulty())) {
    Counts all;
    for (const auto& scenario : ScenarioLibrary::Instance().Generated(difficulty)) {
      const auto highlight = MatchDataHelper::ConvertScenarioToHighlight(
          *scenario, true, SquadFormation::F442, SquadFormation::F442, ScenarioDifficulty::EASY);
      Counts counts;
      // Each scenario gets the same seeds, from 1 up, so a repeated call plays the same set and
      // scenarios can be compared.
      for (int32_t seed = 1; seed <= times; ++seed) counts.Add(Play(highlight, seed));
      if (tellsEach) Tell(scenario->scenarioName, counts);
      all.Add(counts);
    }
    Tell(std::string(name), all);
    errors += all.errors;
  }
  // Cleared while the services still exist, as these go only when Main returns.
  core::Singletons::Clear();
  return errors > 0;
}

}  // namespace
}  // namespace match

int main(int count, char** arguments) { return base::RunProgram(match::Help, match::Main, count, arguments); }
