// Plays the scripted situations that test the football engine.

#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <thread>

#include "base/Text.h"
#include "platform/Services.h"
#include "tools/scenarios/ScenarioEngineIntegrator.h"
#include "tools/scenarios/ScenarioRuns.h"

namespace {

using namespace football;
using Outcome = ScenarioRun::Outcome;

constexpr int SomeFailed = 1;
constexpr int WrongUse = 2;

constexpr const char* Help =
    "scenarios list [WORD...]    names the situations\n"
    "scenarios run [WORD...]     plays them without a screen, and exits with 1 when one fails\n"
    "\n"
    "Words choose those whose name holds all of them, whatever the case. Without words, run plays all that are meant "
    "for\n"
    "automation.\n"
    "  --smoke         only the few that show whether anything works\n"
    "  --jobs N        so many at a time; as many as the machine has cores, if it isn't given\n"
    "  --junit FILE    also writes the results for continuous integration\n"
    "  --verbose       all verdicts, and what the engine reported\n";

struct CommandLine {
  std::string command;
  std::vector<std::string> words;
  std::string junitFile;
  int32_t jobs = int32_t(std::thread::hardware_concurrency());
  bool smoke = false;
  bool verbose = false;

  // Throws for what it doesn't know.
  explicit CommandLine(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
      const std::string& argument = arguments[i];
      const auto value = [&]() -> const std::string& { return base::At(arguments, int64_t(++i)); };
      if (argument == "--smoke")
        smoke = true;
      else if (argument == "--verbose")
        verbose = true;
      else if (argument == "--jobs")
        jobs = std::stoi(value());
      else if (argument == "--junit")
        junitFile = value();
      else if (argument.starts_with("--"))
        throw base::ArgumentException("Unknown option " + argument);
      else if (command.empty())
        command = argument;
      else
        words.push_back(base::ToLower(argument));
    }
  }
};

bool IsChosen(const ScenarioTestDescriptor& test, const CommandLine& line) {
  if (line.smoke && !test.useForSmokeTesting) return false;
  if (line.words.empty()) return test.useForAutomatedTesting || line.command == "list";
  const std::string name = base::ToLower(test.FullName());
  return std::ranges::all_of(line.words, [&](const std::string& word) { return name.find(word) != name.npos; });
}

void List(const std::vector<ScenarioTestDescriptor>& tests) {
  for (const ScenarioTestDescriptor& test : tests)
    std::printf("%s%s\n", test.FullName().c_str(), test.useForAutomatedTesting ? "" : "  (not automated)");
  std::printf("%zu situations\n", tests.size());
}

void ShowVerdicts(const ScenarioRun& run) {
  std::printf("%s, %.2f s\n", run.test.FullName().c_str(), double(run.seconds));
  for (const PredicateStatus& status : run.test.messages)
    std::printf("  %s %s\n", status.status ? "  ok  " : "FAILED", status.message.c_str());
  std::fputs(run.log.c_str(), stdout);
}

int Run(const std::vector<ScenarioTestDescriptor>& tests, const CommandLine& line) {
  const auto runs = RunInProcesses(tests, line.jobs, [&](const ScenarioRun& run) {
    if (line.verbose) ShowVerdicts(run);
  });
  std::fputs(Summarise(runs).c_str(), stdout);
  if (!line.junitFile.empty()) platform::WriteFile(line.junitFile, ToJUnitXml(runs));
  const bool failed = std::ranges::any_of(runs, [](const auto& run) { return run.GetOutcome() == Outcome::Failed; });
  return failed ? SomeFailed : 0;
}

int Main(const CommandLine& line) {
  const auto scratch = std::filesystem::temp_directory_path() / ("scenarios-" + std::to_string(::getpid()));
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch));
  auto tests = ScenarioEngineIntegrator::GetAllTestBatches();
  std::erase_if(tests, [&](const auto& test) { return !IsChosen(test, line); });
  if (tests.empty()) throw base::ArgumentException("No situation has such a name");
  if (line.command == "list") return List(tests), 0;
  if (line.command == "run") return Run(tests, line);
  std::fputs(Help, stderr);
  return WrongUse;
}

}  // namespace

int main(int count, char** arguments) {
  try {
    return Main(CommandLine({arguments + 1, arguments + count}));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return WrongUse;
  }
}
