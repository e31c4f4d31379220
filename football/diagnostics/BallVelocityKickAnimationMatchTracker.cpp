#include "football/diagnostics/BallVelocityKickAnimationMatchTracker.h"

#include "football/diagnostics/TablePrettyPrinter.h"
#include "football/match/FootballMatchConfig.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "platform/Console.h"

namespace football {
namespace {

template <class Records>
void Add(Records& records, typename Records::value_type::second_type::value_type record) {
  auto group = std::ranges::find(records, record.behaviourType, &Records::value_type::first);
  if (group == records.end()) group = records.insert(group, {record.behaviourType, {}});
  group->second.push_back(std::move(record));
}

std::string NameOf(BehaviourType behaviour, const char* metric) {
  return "Ball contact and Animation Matching/" + base::ToText(behaviour) + metric;
}

template <class Record>
size_t CountFailed(const std::vector<Record>& records) {
  return size_t(std::ranges::count(records, false, &Record::matchSuccessful));
}

template <class Record, class Value>
std::vector<float> Select(const std::vector<Record>& records, Value value) {
  std::vector<float> values;
  for (const Record& record : records) values.push_back(value(record));
  return values;
}

template <class Record>
std::vector<Record> Shown(const std::vector<Record>& records, bool errorsOnly) {
  std::vector<Record> shown = records;
  if (errorsOnly) std::erase_if(shown, [](const Record& record) { return record.matchSuccessful; });
  return shown;
}

// The columns that both tables begin with.
template <class Record>
auto BeginTable(std::string& text, const std::vector<Record>& records) {
  return AppendTable(text, records)
      .AddColumn(base::ToText(records.front().behaviourType), [](const Record& record) { return record.animationName; })
      .AddColumn("Time", [](const Record& record) { return base::ToText(record.time); })
      .AddColumn("Successful match",
                 [](const Record& record) -> std::string { return record.matchSuccessful ? "True" : "False"; });
}

}  // namespace

void BallVelocityKickAnimationMatchTracker::Initialize(FootballMatch& match) {
  speeds.clear();
  directions.clear();
  MetricsCollector::Initialize(match);
}

void BallVelocityKickAnimationMatchTracker::Listen(FootballMatchContext& match) {
  StopListening(match);
  match.eventHub->OnBallAnimationEvent += {this, &BallVelocityKickAnimationMatchTracker::OnBallAnimationEvent};
}

void BallVelocityKickAnimationMatchTracker::StopListening(FootballMatchContext& match) {
  match.eventHub->OnBallAnimationEvent -= {this, &BallVelocityKickAnimationMatchTracker::OnBallAnimationEvent};
}

void BallVelocityKickAnimationMatchTracker::OnBallAnimationEvent(BaseFootballPlayer& player, const AnimationEvent&,
                                                                 const BallContactDescriptor& descriptor) {
  const auto* footballer = dynamic_cast<const FootballPlayer*>(&player);
  if (!footballer || descriptor.ballContactType != BallContactType::Kick || !descriptor.isSuccessfulContact) return;
  const DravelFootballerAnimationController& body = footballer->AnimationController();
  const BallController& ball = *player.MatchContext().ballController;
  if (!body.CurrentCommand()) return;
  if (auto speed = GetKickSpeedMatchRecord(body, ball)) Add(speeds, std::move(*speed));
  Add(directions, GetKickDirectionMatchRecord(body, ball));
}

void BallVelocityKickAnimationMatchTracker::DeliverCollectedData() {
  for (const auto& [behaviour, records] : speeds)
    Deliver(NameOf(behaviour, "/Uses of Max kick for pass"),
            size_t(std::ranges::count(records, true, &KickSpeedMatchRecord::usesMaxKickForPass)));
  for (const auto& [behaviour, records] : directions) {
    Deliver(NameOf(behaviour, "/Direction match total count"), records.size());
    Deliver(NameOf(behaviour, "/Direction match failed count"), CountFailed(records));
    DeliverStatistics(NameOf(behaviour, "/Direction match"),
                      Select(records, [](const KickDirectionMatchRecord& record) {
                        return std::abs(base::DeltaAngle(record.ballDirection, record.animationDirection));
                      }));
  }
  for (const auto& [behaviour, records] : speeds) {
    Deliver(NameOf(behaviour, "/Speed match total count"), records.size());
    Deliver(NameOf(behaviour, "/Speed match failed count"), CountFailed(records));
    DeliverStatistics(NameOf(behaviour, "/Speed match"), Select(records, [](const KickSpeedMatchRecord& record) {
                        return record.animationCommandSpeed - record.ballSpeed;
                      }));
  }
  if (const std::string text = DumpToLog(true); !text.empty())
    platform::WriteToConsole(platform::ConsoleEntry::Warning, text);
}

std::string BallVelocityKickAnimationMatchTracker::DumpToLog(bool errorsOnly) const {
  std::string directionTables, speedTables;
  bool usesMaxKickForPass = false;
  for (const auto& [behaviour, records] : directions) {
    const auto shown = Shown(records, errorsOnly);
    if (shown.empty()) continue;
    BeginTable(directionTables, shown)
        .AddColumn("Animation direction",
                   [](const KickDirectionMatchRecord& record) { return base::ToText(record.animationDirection); })
        .AddColumn("Ball direction",
                   [](const KickDirectionMatchRecord& record) { return base::ToText(record.ballDirection); })
        .Finish();
    directionTables += "\n";
  }
  for (const auto& [behaviour, records] : speeds) {
    const auto shown = Shown(records, errorsOnly);
    if (shown.empty()) continue;
    BeginTable(speedTables, shown)
        .AddColumn("Kick params speed",
                   [](const KickSpeedMatchRecord& record) { return base::ToText(record.animationCommandSpeed); })
        .AddColumn("Ball speed", [](const KickSpeedMatchRecord& record) { return base::ToText(record.ballSpeed); })
        .AddColumn("Range",
                   [](const KickSpeedMatchRecord& record) {
                     return base::ToFixed(record.coveredSpeedRange.minValue, 1) + "-" +
                            base::ToFixed(record.coveredSpeedRange.maxValue, 1);
                   })
        .Finish();
    usesMaxKickForPass |= std::ranges::any_of(shown, &KickSpeedMatchRecord::usesMaxKickForPass);
  }
  if (directionTables.empty() && speedTables.empty()) return "";

  std::string text;
  if (const FootballMatchContext* match = MatchContext())
    text = "seed: " + std::to_string(match->config->randomSeed) + "\n";
  text += directionTables + "----\n" + speedTables + "\n";
  return usesMaxKickForPass ? text + "Uses max kick for passes!\n" : text;
}

}  // namespace football
