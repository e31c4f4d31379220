/*
 * Works out the line once per tick for the present and fills two caches on demand, one by time
 * ahead and one by the image that somebody sees. Process has to run in each tick before anyone
 * asks, since it replaces all of the lines and so drops what was cached in the tick before. Both
 * fetches fall back on CalculateOffsideLine, which does the measuring.
 */
#include "football/ai/TeamOffsideService.h"

#include "base/Rounding.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/ai/AISystem.h"
#include "football/ai/Team.h"
#include "football/match/EnumerableExtensions.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"

namespace football {
namespace {

constexpr int32_t MaxTime_ms = 2000;  // further ahead it is worked out each time
constexpr int32_t Step_ms = 100;

}  // namespace

TeamOffsideService::TeamOffsideService(Team& team, FEStateCollector& collector) : team(team) {
  collector.AddState("TeamOffsideService", lines);
}

void TeamOffsideService::Process() { lines = {.now = CalculateOffsideLine(team.AISystem().GetMentalImage(0), 0)}; }

float TeamOffsideService::FetchOffsideLine(float futureSim) {
  const AISystem& aiSystem = team.AISystem();
  const auto future_ms = base::Truncate(futureSim * 1000);
  if (future_ms > MaxTime_ms) {
    core::QvLog::Logger()->Info(
        core::Substitute("Request offside in {0}, cached approx supports max {1}", futureSim, MaxTime_ms));
    return CalculateOffsideLine(aiSystem.GetMentalImage(0), futureSim);
  }
  // Rounds to the nearest step, with halves going down: 150 ms is step 1 and 151 ms is step 2. The
  // limit of 2000 ms gives step 20, the last of the 21 entries.
  const int32_t step = future_ms / Step_ms + (future_ms % Step_ms >= Step_ms / 2 + 1);
  auto& line = base::At(lines.inTime, step);
  // Calculated for the rounded time, not the one asked for, so the value doesn't depend on who
  // asks first.
  if (!line) line = CalculateOffsideLine(aiSystem.GetMentalImage(0), float(step * Step_ms) / 1000);
  return *line;
}

float TeamOffsideService::FetchOffsideLine(const MentalImage& image, float futureSim) {
  for (const SeenLine& line : lines.seen)
    if (line.image == &image && line.futureSim == futureSim) return line.x;
  const float x = CalculateOffsideLine(image, futureSim);
  // With the list full the line is still returned, but worked out again for the next who asks.
  if (lines.seen.size() < lines.seen.capacity()) lines.seen.push_back({&image, futureSim, x});
  return x;
}

float TeamOffsideService::CalculateOffsideLine(const MentalImage& image, float futureSim) const {
  const auto side = float(team.GetSide());
  PlayerImages defenders;
  image.GetTeamPlayerImages(team.Id(), defenders, {}, futureSim);
  float line = 0;
  if (!defenders.empty()) {
    const PlayerImage& last = MaxObject(defenders, [&](const PlayerImage& seen) { return seen.position.x * side; });
    // Leaves out one defender by address, not by position, so if two share the deepest x the other
    // still sets the line. With side 1 and defenders at 40, 30 and 20, it is 30.
    for (const PlayerImage& defender : defenders)
      if (&defender != &last && defender.position.x * side > line * side) line = defender.position.x;
  }
  const Vector3 ball = image.GetBallPrediction(0);
  if (ball.x * side > line * side) line = ball.x;
  const float goalLine = team.MatchContext().pitchDescription.HalfSizeX();
  return std::clamp(line, -goalLine, goalLine);
}

// Who looks at a match must not change its hash, so what was worked out for somebody is worked out again.
void TeamOffsideService::Lines::VisitFields(StateFields& fields) {
  fields("OffsideLine", now);
  // Cached lines belong to the state before the read, so they are emptied.
  if (fields.IsReading()) inTime = {}, seen = {};
}

}  // namespace football
