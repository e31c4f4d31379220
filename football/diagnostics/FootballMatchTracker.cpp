#include "football/diagnostics/FootballMatchTracker.h"

#include "base/Text.h"
#include "football/match/FootballMatch.h"
#include "platform/storage/File.h"

namespace football {
namespace {

using Data = FootballMatchTrackerData;

std::vector<std::string> LinesOf(const TickDumpData& tick) {
  std::string text;
  FootballMatchTrackerStandardSerializer::WriteTickData(tick, text, {});
  return base::Split(text, "\n", false);
}

// The current run's lines, where they differ beside the baseline's, and then the whole baseline.
std::string ReportDifference(const TickDumpData& baseline, const TickDumpData& current) {
  const auto before = LinesOf(baseline);
  const auto now = LinesOf(current);
  std::string report = "\nCurrent:\n----------------\n";
  for (size_t i = 0; i < std::min(before.size(), now.size()); ++i) {
    report += before[i] + "\n";
    if (before[i] != now[i]) report += "<color=red>" + now[i] + "</color>\n";
  }
  return report + "\nBaseline\n----------------\n" + base::Join(before, "\n") + "\n";
}

}  // namespace

bool FootballMatchTrackerConfig::DumpPathIsSet() const { return !base::Trim(dumpFilePath).empty(); }

std::span<const Data::CounterName> FootballMatchTrackerData::Counters() {
  static constexpr CounterName counters[] = {
      {"BallAPICalls", &Data::ballAPICalls},
      {"AIAPICalls", &Data::aIAPICalls},
      {"BallControllerAPICalls", &Data::ballControllerAPICalls},
      {"PlayerAPICalls", &Data::playerAPICalls},
      {"UtilAPICalls", &Data::utilAPICalls},
      {"TeamAPICalls", &Data::teamAPICalls},
      {"BallPhysicsAPICalls", &Data::ballPhysicsAPICalls},
      {"ShootingAPICalls", &Data::shootingAPICalls},
      {"EventsAPICalls", &Data::eventsAPICalls},
      {"RTConfigAPICalls", &Data::rTConfigAPICalls},
      {"PassingEventTracker", &Data::passingEventTracker},
      {"OneTouchPassEventTracker", &Data::oneTouchPassEventTracker},
      {"TwoTouchPassEventTracker", &Data::twoTouchPassEventTracker},
      {"PassAndMoveEventTracker", &Data::passAndMoveEventTracker},
      {"ShootingOneTouchCounter", &Data::shootingOneTouchCounter},
      {"ShootingEventTracker", &Data::shootingEventTracker},
      {"OffsideEventTracker", &Data::offsideEventTracker},
      {"TrapEventTracker", &Data::trapEventTracker},
      {"TackleEventTracker", &Data::tackleEventTracker},
      {"BallCollisionWithPlayerTracker", &Data::ballCollisionWithPlayerTracker},
      {"GoalTracker", &Data::goalTracker},
      {"ThrowInTracker", &Data::throwInTracker},
      {"GoalOutTracker", &Data::goalOutTracker},
      {"BallHitTheNetTracker", &Data::ballHitTheNetTracker},
      {"BallCaughtByGoalkeeper", &Data::ballCaughtByGoalkeeper},
      {"BallHitThePost", &Data::ballHitThePost},
  };
  return counters;
}

std::vector<Data::Difference> FootballMatchTrackerData::CompareWith(const FootballMatchTrackerData& current) const {
  std::vector<Difference> differences;
  if (tickDumpData.size() != current.tickDumpData.size()) {
    differences.push_back({ComparisonTolerance::Warning, "Tick length",
                           "Compared tracking data objects have different number of ticks. Comparison will be limited "
                           "only to present ones."});
  }
  for (const auto& [name, counter] : Counters()) {
    const int32_t before = (this->*counter).counter;
    const int32_t now = (current.*counter).counter;
    if (before == now) continue;
    differences.push_back(
        {ComparisonTolerance::Error, std::string(name),
         "Difference in counter value, baseline = " + std::to_string(before) + ", current = " + std::to_string(now)});
  }
  for (size_t i = 0; i < std::min(tickDumpData.size(), current.tickDumpData.size()); ++i) {
    if (tickDumpData[i] == current.tickDumpData[i]) continue;
    differences.push_back({ComparisonTolerance::Error, "Difference in tick " + std::to_string(i),
                           ReportDifference(tickDumpData[i], current.tickDumpData[i])});
    break;
  }
  return differences;
}

FootballMatchTracker::FootballMatchTracker(FootballMatch& match, FootballMatchTrackerConfig trackingConfig,
                                           int32_t randomSeed)
    : match(match), config(std::move(trackingConfig)) {
  if (!config.serializer) config.serializer = std::make_shared<FootballMatchTrackerStandardSerializer>();
  data.randomSeed = randomSeed;
  data.revaziroVivariCommitHash = config.revaziroVivariCommitHash;
}

void FootballMatchTracker::Tick() {
  if (fileDumpFinished || !config.DumpPathIsSet()) return;
  data.tickDumpData.emplace_back(match);
  if (!(match.MatchContext().CurrentTime().time > config.dumpDurationSeconds)) return;
  DumpDataOnFileSystem();
  fileDumpFinished = true;
  AfterDumpData(*this);
}

void FootballMatchTracker::DumpDataOnFileSystem() {
  const platform::Path path = config.dumpFilePath;
  if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
  platform::WriteFile(path, config.serializer->Serialize(data, config));
}

}  // namespace football
