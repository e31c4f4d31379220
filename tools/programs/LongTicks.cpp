#include "tools/programs/LongTicks.h"

#include <ctime>

#include "base/Text.h"
#include "core/bench/Allocations.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "tools/scenarios/MatchSetup.h"

namespace football {
namespace {

constexpr int Rounds = 3;
constexpr float LongestMatch = 300;
constexpr float Beginning = 10;  // seconds in which the match may still allocate what it keeps
constexpr size_t Examples = 10;

struct PlayedTick {
  int32_t seed = 0;
  float time = 0;
  double took_ms = 0;
  bool hasAllocated = false;

  std::string ToString() const {
    return "  " + base::ToFixed(took_ms, 1) + " ms  matches watch " + std::to_string(seed) + " --at " +
           base::ToFixed(time, 2) + "\n";
  }
};

// Of this thread only.
double CpuMilliseconds() {
  timespec time = {};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

std::vector<PlayedTick> Play(int32_t seed) {
  DIdidizudDefaultDeploymentProvider kickOff;
  const auto match = CreateMatch(CreateDefaultMatchConfig(seed), kickOff);
  bool hasEnded = false;
  match->MatchContext().eventHub->OnBallEvent += [&hasEnded](const BallEvent&) { hasEnded = true; };
  std::vector<PlayedTick> ticks;
  while (!hasEnded && match->MatchContext().CurrentTime().time < LongestMatch) {
    const float time = match->MatchContext().CurrentTime().time;
    const int64_t allocations = Allocations();
    const double start = CpuMilliseconds();
    match->Tick();
    const double took = CpuMilliseconds() - start;
    ticks.push_back({seed, time, took, time > Beginning && Allocations() > allocations});
  }
  return ticks;
}

}  // namespace

std::string FindLongTicks(int32_t count) {
  std::vector<PlayedTick> ticks;
  for (int32_t seed = 1; seed <= count; ++seed) {
    std::vector<PlayedTick> fastest = Play(seed);
    for (int round = 1; round < Rounds; ++round) {
      const std::vector<PlayedTick> again = Play(seed);
      for (size_t i = 0; i < fastest.size(); ++i)
        fastest[i].took_ms = std::min(fastest[i].took_ms, again.at(i).took_ms);
    }
    ticks.insert(ticks.end(), fastest.begin(), fastest.end());
  }

  std::string report = std::to_string(ticks.size()) + " ticks, the longest:\n";
  const auto shown = ticks.begin() + ptrdiff_t(std::min(Examples, ticks.size()));
  std::ranges::partial_sort(ticks, shown, std::greater(), &PlayedTick::took_ms);
  for (auto tick = ticks.begin(); tick != shown; ++tick) report += tick->ToString();

  std::erase_if(ticks, [](const PlayedTick& tick) { return !tick.hasAllocated; });
  report += std::to_string(ticks.size()) + " allocate\n";
  for (size_t i = 0; i < std::min(Examples, ticks.size()); ++i) report += ticks[i].ToString();
  return report;
}

}  // namespace football
