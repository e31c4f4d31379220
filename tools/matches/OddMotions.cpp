/*
 * Plays every entry of Beginnings with a range of seeds, lets an OddMotionTracker watch, and
 * writes a report on what it saw. Threads take job numbers from a shared counter and write each
 * result into its own slot of a vector sized beforehand, so the report keeps the order of the jobs
 * whichever thread played them. Once all are done, Describe goes through the results once for each
 * kind of odd motion, and CommandFor turns a sight back into the command that shows it.
 */
#include "tools/matches/OddMotions.h"

#include <atomic>
#include <future>
#include <map>

#include "base/Text.h"
#include "football/ai/AIAssets.h"
#include "football/diagnostics/trackers/OddMotionTracker.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "tools/scenarios/MatchSetup.h"

namespace football {
namespace {

constexpr float LongestMatch = 90;
constexpr float AfterTheEnd = 2;  // seconds that one still sees
constexpr size_t Examples = 12;   // of each kind

struct Beginning {
  HighlightStartType start;
  bool isSteered;
};
// Played stores an index into this list, and the job number selects an entry by it.
constexpr Beginning Beginnings[] = {
    {HighlightStartType::Kickoff, false},
    {HighlightStartType::CornerRedClose, false},
    {HighlightStartType::FreeKickShootBlue, false},
    {HighlightStartType::FreeKickPassRed, false},
    {HighlightStartType::Kickoff, true},
    {HighlightStartType::CornerBlueFar, true},
    {HighlightStartType::FreeKickShootRed, true},
    {HighlightStartType::FreeKickPassBlue, true},
};

struct Played {
  int32_t seed = 0;
  size_t beginning = 0;
  float seconds = 0;
  std::vector<OddMotionTracker::Sight> sights;
};

Played Play(int32_t seed, size_t beginning) {
  const auto [start, isSteered] = Beginnings[beginning];
  const auto tracker = std::make_shared<OddMotionTracker>();
  FootballMatchConfig config = CreateDefaultMatchConfig(seed);
  if (isSteered) config.proxyAiSettings = &AIAssets::I().RiggingProxyAiSettings();
  // Shared with the match, so that the sights can still be read here after the last tick.
  config.diagnosticSystems.push_back(tracker);
  const auto match = CreateMatch(std::move(config), *CreateDeploymentProvider(start));
  float end = LongestMatch;
  match->MatchContext().eventHub->OnBallEvent += [&](const BallEvent& event) {
    // Only ever moves the end forward in time: a ball out at 40 s sets it to 42, and an event at
    // 41 can't put it off to 43. A ball off the post is still in play.
    if (event.eventType != BallEventType::BallHitThePost) end = std::min(end, event.eventTime.time + AfterTheEnd);
  };
  while (match->MatchContext().CurrentTime().time < end) match->Tick();
  return {seed, beginning, match->MatchContext().CurrentTime().time, tracker->Sights()};
}

std::string CommandFor(const Played& match, const OddMotionTracker::Sight& sight) {
  const auto [start, isSteered] = Beginnings[match.beginning];
  return "matches watch " + std::to_string(match.seed) + " odd.png --start " + base::ToText(start) +
         (isSteered ? " --steered" : "") + " --at " + base::ToFixed(sight.time, 2) + " --player " +
         std::to_string(sight.player.id);
}

// How often it happened, in which clips most, and the worst moments.
std::string Describe(OddMotion kind, const std::vector<Played>& matches, float seconds) {
  // Points into matches, which therefore must not change while this runs.
  std::vector<std::pair<const Played*, const OddMotionTracker::Sight*>> found;
  std::map<std::string, int> clips;
  float duration = 0;
  for (const Played& match : matches)
    for (const auto& sight : match.sights) {
      if (sight.what != kind) continue;
      found.emplace_back(&match, &sight);
      ++clips[sight.clip];
      // A sight seen in a single tick starts and ends at the same time, and still lasts one tick.
      duration += sight.end - sight.time + TickDuration;
    }
  // Both are rates over all played time: 30 sights in 600 seconds are 3 a minute.
  std::string text = "\n" + base::ToText(kind) + ": " + base::ToFixed(60 * float(found.size()) / seconds, 2) +
                     " a minute, for " + base::ToFixed(60 * duration / seconds, 2) + " s\n ";
  // The count comes first in the pair so that sorting puts the most frequent clips on top; equal
  // counts are ordered by name, backwards.
  std::vector<std::pair<int, std::string>> often;
  for (const auto& [clip, times] : clips) often.emplace_back(times, clip);
  std::ranges::sort(often, std::greater());
  for (size_t i = 0; i < std::min(Examples, often.size()); ++i)
    text += " " + often[i].second + " " + std::to_string(often[i].first);
  text += "\n";
  // Stable, so that equally bad moments stay in the order of the matches.
  std::ranges::stable_sort(found, std::greater(), [](const auto& one) { return one.second->worst; });
  for (size_t i = 0; i < std::min(Examples, found.size()); ++i)
    text += "  " + found[i].second->ToString() + "\n    " + CommandFor(*found[i].first, *found[i].second) + "\n";
  return text;
}

}  // namespace

std::string FindOddMotions(int32_t count, int32_t cores) {
  CreateDefaultMatchConfig(0);  // reads what all matches share, before there are threads
  const size_t all = size_t(count) * std::size(Beginnings);
  std::vector<Played> matches(all);
  std::atomic<size_t> next = 0;
  std::vector<std::future<void>> workers;
  for (int32_t core = 0; core < cores; ++core)
    workers.push_back(std::async(std::launch::async, [&] {
      // Job 19 of 8 beginnings is seed 19 / 8 + 1 = 3 with beginning 19 % 8 = 3. Seeds start at 1.
      for (size_t i = next++; i < all; i = next++)
        matches[i] = Play(int32_t(i / std::size(Beginnings)) + 1, i % std::size(Beginnings));
    }));
  // All slots have to be filled before they are read below; get also passes on an exception from a
  // thread.
  for (auto& worker : workers) worker.get();

  float seconds = 0;
  for (const Played& match : matches) seconds += match.seconds;
  std::string report = base::ToFixed(seconds / 60, 1) + " minutes\n";
  for (const auto& [kind, name] : EnumNames(OddMotion{})) report += Describe(kind, matches, seconds);
  return report;
}

}  // namespace football
