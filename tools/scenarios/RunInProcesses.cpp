/*
 * Forks a child for each situation, keeps up to a given number of them alive at once, and turns
 * what each leaves behind into a ScenarioRun. A Process stands for one child: its constructor
 * forks, and the child goes straight into Play, which ends in _exit, while the parent returns to
 * its loop. Verdicts and output travel through two temporary files that are opened before the fork
 * and so belong to both sides. The parent waits for a child to end, finds its Process by the id,
 * and End reads the files and the wait status.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstring>

#include "football/ai/AIAssets.h"
#include "football/animation/AnimationEngineResources.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "tools/scenarios/ScenarioEngineIntegrator.h"
#include "tools/scenarios/ScenarioRuns.h"

namespace football {
namespace {

using Clock = std::chrono::steady_clock;
using ResultValue = ScenarioTestDescriptor::ResultValue;

constexpr unsigned LongestRun = 120;  // seconds of a real clock, after which a process counts as hanging
// It stands where the next verdict's letter would, so it must differ from '+' and '-'. An E within
// a message does no harm.
constexpr char EndOfResults = 'E';

// Gone with the last program that has it open.
struct TemporaryFile {
  FILE* const file = std::tmpfile();

  TemporaryFile() {
    if (!file) throw base::IOException(std::string("No temporary file: ") + std::strerror(errno));
  }
  TemporaryFile(const TemporaryFile&) = delete;
  TemporaryFile& operator=(const TemporaryFile&) = delete;
  ~TemporaryFile() { std::fclose(file); }

  std::string Read() const {
    std::string text;
    // The child wrote through the same open file, and parent and child share its position, which
    // is now at the end. Without going back there would be nothing to read.
    std::rewind(file);
    char buffer[4096];
    while (const size_t count = std::fread(buffer, 1, sizeof(buffer), file)) text.append(buffer, count);
    return text;
  }
};

// Each verdict is a letter and its message, which ends with a zero. The last letter tells that there are no more.
void Write(const std::vector<PredicateStatus>& messages, FILE* file) {
  for (const PredicateStatus& status : messages) {
    std::fputc(status.status ? '+' : '-', file);
    // Measured up to the first zero, so that a message with a zero inside cannot be taken for two
    // verdicts.
    std::fwrite(status.message.c_str(), 1, std::strlen(status.message.c_str()) + 1, file);
  }
  std::fputc(EndOfResults, file);
  std::fflush(file);
}

// Whether all is there.
bool Read(std::string_view text, std::vector<PredicateStatus>& messages) {
  // For "-late", a zero and E, the zero is found at 5, the message is the 4 letters after the
  // sign, and 6 characters are dropped. Then E is in front, and the answer is true. Without the E
  // the text runs empty and the answer is false, but the verdicts read so far stay in messages.
  while (!text.empty() && text.front() != EndOfResults) {
    const size_t end = text.find('\0');
    if (end == text.npos) return false;
    messages.push_back({text.front() == '+', std::string(text.substr(1, end - 1))});
    text.remove_prefix(end + 1);
  }
  return !text.empty();
}

// With an M where it is mirrored.
std::string CurrentClip(const BaseFootballPlayer& player) {
  const auto* footballer = dynamic_cast<const FootballPlayer*>(&player);
  if (!footballer) return player.BaseAnimationController().CurrentSourceClipName();
  return base::Deref(footballer->AnimationController().StateMachineContext().CurrentNode()).ToString();
}

// Names the clips that the players play, so that one can see how it came to a failure.
class ClipTrace final : public DiagnosticSystem {
 public:
  void OnAfterTickUpdate() override {
    for (const BaseFootballPlayer* player : MatchContext()->footballPlayers) {
      if (!player || !player->IsActive()) continue;
      std::string clip = CurrentClip(*player);
      std::string& known = clips[player->Id()];
      // Only a change is worth a line, or each tick would print one for each active player.
      if (clip == known) continue;
      known = std::move(clip);
      const Vector3 position = player->Position();
      std::printf("%6.2f s  player %2d at (%.2f, %.2f) facing %.0f: %s\n", double(MatchContext()->CurrentTime().time),
                  player->Id().id, double(position.x), double(position.z), double(player->Orientation()),
                  known.c_str());
    }
  }

 private:
  PerPlayer<std::string> clips;
};

// The members are initialised before the constructor's body runs, so the start time and both files
// exist when it forks.
class Process {
 public:
  Process(ScenarioRun& run) : run(run) {
    std::fflush(nullptr);  // or both processes write what waits
    id = ::fork();
    if (id == -1) throw base::IOException(std::string("No new process: ") + std::strerror(errno));
    if (id == 0) Play();
  }

  pid_t Id() const { return id; }

  const ScenarioRun& End(int status) {
    run.seconds = std::chrono::duration<float>(Clock::now() - start).count();
    run.log = log.Read();
    // The child filled its own copy of the test. Here the verdicts come only from the file.
    run.test.messages.clear();
    const bool isComplete = Read(results.Read(), run.test.messages);
    const bool allHold = std::ranges::all_of(run.test.messages, &PredicateStatus::status);
    run.test.result = allHold ? ResultValue::Success : ResultValue::Failure;
    // Has to come after the result is set. A child that crashes early leaves no verdicts, and
    // all_of holds for an empty list, so the result would be Success until this makes it a
    // failure.
    if (!isComplete) ScenarioEngineIntegrator::ReportIntegrationTestFailure(run.test, WhyItEnded(status));
    return run;
  }

 private:
  [[noreturn]] void Play() const {
    ::dup2(::fileno(log.file), STDOUT_FILENO);
    ::dup2(::fileno(log.file), STDERR_FILENO);
    ::alarm(LongestRun);
    try {
      ScenarioEngineIntegrator::RunScenario(run.test, {std::make_shared<ClipTrace>()});
    } catch (const std::exception& error) {
      // Verdicts that were reported before the exception stay, and its text is added as one more
      // that failed.
      ScenarioEngineIntegrator::ReportIntegrationTestFailure(run.test, error.what());
    }
    Write(run.test.messages, results.file);
    // _exit doesn't write out what the streams still hold, so the end of the log would be lost.
    std::fflush(nullptr);
    ::_exit(0);  // what the parent has begun is its own to end
  }

  static std::string WhyItEnded(int status) {
    if (!WIFSIGNALED(status)) return "The process ended without a result";
    // SIGALRM is what alarm sends when the time is up, and Play leaves it to end the process.
    if (WTERMSIG(status) == SIGALRM) return "It took more than " + std::to_string(LongestRun) + " seconds";
    return std::string("The process crashed: ") + ::strsignal(WTERMSIG(status));
  }

  ScenarioRun& run;
  const Clock::time_point start = Clock::now();
  const TemporaryFile results;
  const TemporaryFile log;
  pid_t id = -1;
};

}  // namespace

std::vector<ScenarioRun> RunInProcesses(const std::vector<ScenarioTestDescriptor>& tests, int32_t processes,
                                        const base::Callback<void(const ScenarioRun&)>& onEnded) {
  // All processes share what is read before they begin.
  AnimationEngineResources::I().Library();
  AIAssets::I().DefaultProxyAiSettings();
  AIAssets::I().GetAiVsAIDifficulty();

  std::vector<ScenarioRun> runs;
  // Filled completely before the first process begins, since each Process keeps a reference to its
  // run, and a growing vector would move them.
  for (const ScenarioTestDescriptor& test : tests) runs.push_back({.test = test});
  std::vector<std::unique_ptr<Process>> running;
  for (size_t next = 0; next < runs.size() || !running.empty();) {
    // With 5 tests and 2 processes, 0 and 1 begin, and 2 begins once either has ended. Zero or
    // less counts as one, or nothing would ever begin.
    while (next < runs.size() && int32_t(running.size()) < std::max(processes, 1))
      running.push_back(std::make_unique<Process>(runs[next++]));

    int status = 0;
    const pid_t ended = ::wait(&status);
    const auto process = std::ranges::find(running, ended, [](const auto& each) { return each->Id(); });
    if (process == running.end()) continue;
    onEnded((*process)->End(status));
    // Closes the two temporary files, so it must follow End, which copies what they hold.
    running.erase(process);
  }
  return runs;
}

}  // namespace football
