#include "football/diagnostics/MatchCollectors.h"

#include <limits>

#include "base/Text.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"

namespace football {

void AnimationUsageStatsCollector::Listen(FootballMatchContext&) {
  footballers = {};
  for (FootballerData& data : footballers) data.animationStartTickNumber = numberOfCollectedTicks;
}

void AnimationUsageStatsCollector::OnAfterTickUpdate() {
  for (const BaseFootballPlayer* player : MatchContext()->footballPlayers) {
    const auto* footballer = dynamic_cast<const FootballPlayer*>(player);
    if (!footballer) continue;
    const DravelFootballerStateMachineContext& clips = footballer->AnimationController().StateMachineContext();
    FootballerData& data = footballers[footballer->Id()];
    const float progress = clips.baseLayer.currentTransitionProgress;
    const float before = std::exchange(data.previousTransitionProgress, progress);
    if ((progress >= before && progress != 0) || !clips.PreviousNode()) continue;
    const int32_t start = std::exchange(data.animationStartTickNumber, numberOfCollectedTicks);
    if (numberOfCollectedTicks > start) AddUse(clips.PreviousNode()->Name(), numberOfCollectedTicks - start);
  }
  ++numberOfCollectedTicks;
}

void AnimationUsageStatsCollector::AddUse(const std::string& animationName, int32_t durationInTicks) {
  auto usage = std::ranges::find(usages, animationName, &Usage::animationName);
  if (usage == usages.end()) usage = usages.insert(usages.end(), {.animationName = animationName});
  ++usage->numberOfUses;
  usage->totalDurationInTicks += durationInTicks;
}

AnimationUsageStatsCollector::Report AnimationUsageStatsCollector::GetReport() const {
  Report report = {.numberOfCollectedTicks = numberOfCollectedTicks, .usageList = usages};
  for (const Usage& usage : usages) report.totalNumberOfUsedAnimations += usage.numberOfUses;
  return report;
}

void AnimationUsageStatsCollector::DeliverCollectedData() {
  const Report report = GetReport();
  // A table in one line, with a mark where a row ends.
  std::string table = "Animation Name,Number Of Uses,Total Duration %`string,int,percentage`";
  for (const Usage& usage : report.usageList)
    table += usage.animationName + "," + std::to_string(usage.numberOfUses) + "," +
             base::ToText(float(usage.totalDurationInTicks) / float(report.numberOfCollectedTicks)) + "`";
  Deliver("AUC/UniqueAnimations", report.usageList.size());
  Deliver("AUC/TotalUsedAnimations", size_t(report.totalNumberOfUsedAnimations));
  Deliver("AUC/Table", "Table", table);
}

void RevaziroVivariStatTracker::Initialize(FootballMatch& match) {
  MetricsCollector::Initialize(match);
  tickDurations.clear();
}

void RevaziroVivariStatTracker::OnAfterTickUpdate() {
  const std::chrono::duration<float, std::milli> duration = std::chrono::steady_clock::now() - tickStart;
  tickDurations.push_back(duration.count());
}

void RevaziroVivariStatTracker::DeliverCollectedData() {
  if (tickDurations.empty()) return;
  DeliverStatistics("Simulation Tick/Duration [ms]", tickDurations);
  Deliver("Simulation Tick/Count", tickDurations.size());
}

void PassKickBallSpeedCollector::Initialize(FootballMatch& match) {
  DiagnosticSystem::Initialize(match);
  Listen();
}

void PassKickBallSpeedCollector::Attach(FootballMatch& match) {
  DiagnosticSystem::Attach(match);
  Listen();
}

void PassKickBallSpeedCollector::Listen() {
  StopListening();
  MatchContext()->eventHub->OnPass += base::Callback<void(const PassEvent&)>(this, &PassKickBallSpeedCollector::OnPass);
}

void PassKickBallSpeedCollector::StopListening() {
  if (!MatchContext()) return;
  MatchContext()->eventHub->OnPass -= base::Callback<void(const PassEvent&)>(this, &PassKickBallSpeedCollector::OnPass);
}

void PassKickBallSpeedCollector::Dispose() {
  StopListening();
  DiagnosticSystem::Dispose();
}

void PassKickBallSpeedCollector::Detach() {
  StopListening();
  DiagnosticSystem::Detach();
}

PassKickBallSpeedCollector::Report PassKickBallSpeedCollector::GetReport() const {
  constexpr int32_t Fastest = 50;
  Report report = {.collectedSpeeds = recordedSpeeds};
  for (int32_t speed = 0; speed < Fastest; ++speed)
    report.clusters.push_back({.range = {float(speed), float(speed + 1)}});
  report.clusters.push_back({.range = {Fastest, std::numeric_limits<float>::max()}});
  for (const float speed : recordedSpeeds)
    if (speed >= 0) ++report.clusters[std::min(size_t(speed), size_t(Fastest))].count;
  return report;
}

}  // namespace football
