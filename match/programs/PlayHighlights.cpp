// Lets highlights of all kinds be played by a test player against the bot.

#include <cstdio>
#include <map>

#include "base/Program.h"
#include "football/diagnostics/trackers/OddMotionTracker.h"
#include "match/tests/PlayedHighlight.h"

namespace match {
namespace {

constexpr const char* Help =
    "play_highlights [NUMBER] [SEED]   how so many highlights end, 100 if not told, the first with this seed\n"
    "  verbose   also lists each command that players follow\n"
    "  odd       lists what looks odd instead, for show_highlight\n";

// Runs within the event, while a highlight is being played, so its lines come before that
// highlight's summary.
void PrintCommand(const std::shared_ptr<IntentCommand>& command) {
  std::printf("  %6.2f player %2d: %s\n", double(command->Context().CurrentTime()), command->PlayerId().id,
              std::string(command->ClassName()).c_str());
}

int Main(base::Arguments& arguments) {
  const bool isVerbose = arguments.Take("verbose"), isOdd = arguments.Take("odd");
  const int number = arguments.NextNumber("NUMBER", std::optional(100));
  const int firstSeed = arguments.NextNumber("SEED", std::optional(1));
  arguments.End();

  HighlightStage stage;
  std::map<std::string, std::map<HighlightOutcome, int>> outcomes;
  if (isVerbose) EventBus::I().OnCommandStarted += &PrintCommand;
  int errors = 0, wrongScores = 0;
  double slowestFrame = 0, slowestSetUp = 0;
  // The seed goes up by one per highlight: 3 highlights from seed 5 are 5, 6 and 7. As the seed
  // alone picks the kind, "play_highlights 1 6" plays the kind of the second one again.
  for (int32_t seed = firstSeed; seed < firstSeed + number; ++seed) {
    const HighlightKind kind = HighlightKind::OfMatches(seed);
    // A new tracker for each highlight keeps the sights apart by seed. It is handed to the player
    // only with "odd".
    const auto tracker = std::make_shared<football::OddMotionTracker>();
    const PlayedHighlight played = Play(stage, kind, isOdd ? tracker : nullptr);
    for (const auto& sight : tracker->Sights()) std::printf("%d: %s\n", seed, sight.ToString().c_str());
    // Groups the final table. How the goalkeeper is steered matters only where the user defends,
    // so a penalty defended by reaction is counted under "penalty, defence, reaction".
    const std::string name =
        std::string(kind.isPenalty ? "penalty, " : "") + (kind.isUserAttacking           ? "attack"
                                                          : IsReaction(kind.goalkeeping) ? "defence, reaction"
                                                                                         : "defence, prediction");
    ++outcomes[name][played.outcome];
    slowestFrame = std::max(slowestFrame, played.slowestFrame_ms);
    slowestSetUp = std::max(slowestSetUp, played.setUp_ms);
    const auto lines = stage.Errors();
    // Two sources are added up: the lines that the stage has gathered and the engine's own count.
    errors += int(lines.size()) + played.engineErrors;
    wrongScores += !played.IsScoreRight();
    // Without "verbose" a highlight is told of only if something went wrong. Lines of errors meet
    // that condition, so they always follow the summary they belong to.
    if (isVerbose || !lines.empty() || played.engineErrors > 0 || !played.IsScoreRight())
      std::printf("%d %s: %s after %.1f s, %d ticks, %d inputs, %d unanswered, ball at %.1f %.1f %.1f, %d errors\n",
                  seed, name.c_str(), std::string(base::ToText(played.outcome)).c_str(), double(played.seconds),
                  played.ticks, played.inputs, played.unanswered, double(played.ball.x), double(played.ball.y),
                  double(played.ball.z), played.engineErrors);
    for (const std::string& line : lines) std::printf("  %s\n", line.c_str());
  }
  // Both maps are sorted, so the rows keep their order from run to run.
  for (const auto& [name, counts] : outcomes) {
    std::printf("%-28s", name.c_str());
    for (const auto& [outcome, count] : counts)
      std::printf(" %s %d", std::string(base::ToText(outcome)).c_str(), count);
    std::printf("\n");
  }
  std::printf("slowest frame %.1f ms, slowest set-up %.1f ms, %d errors\n", slowestFrame, slowestSetUp, errors);
  std::printf("%d times the ball was in the goal and none was counted, or the other way round\n", wrongScores);
  // The exit code is 1 after an error or a wrong score. Odd sights alone leave it at 0.
  return errors > 0 || wrongScores > 0;
}

}  // namespace
}  // namespace match

int main(int count, char** arguments) { return base::RunProgram(match::Help, match::Main, count, arguments); }
