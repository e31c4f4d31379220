#include "football/diagnostics/trackers/BallTrackers.h"

#include "football/ball/BallController.h"
#include "football/behaviours/PassContext.h"
#include "football/diagnostics/StatsTrackingEventHub.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "platform/Console.h"

namespace football {
namespace {

constexpr float RunOfThroughPass = 10;  // metres
constexpr float LongestShortPass = 10;
constexpr float LongestMediumPass = 30;

template <class Tracker>
std::shared_ptr<Tracker> CreateForSeed(const std::string& name, int32_t seed) {
  return std::make_shared<Tracker>(StatTrackerConfig{.fileName = name + std::to_string(seed) + ".csv", .seed = seed});
}

Vector3 PlaceOf(const FootballMatchContext& match, PlayerId player) {
  return NormalizeForReport(base::Deref(match.GetFootballPlayer(player)).Position());
}

}  // namespace

// --- Passes ----------------------------------------------------------------------------------------------------------

std::string PassDataCSVRow::NameOfPass(float distanceToRun, float length) {
  if (distanceToRun >= RunOfThroughPass) return "ThroughPass";
  if (length <= LongestShortPass) return "ShortPass";
  return length <= LongestMediumPass ? "MediumPass" : "LongPass";
}

void PassDataCSVRow::AddColumns(CsvLine& line) const {
  line("PassingPlayerId", passingPlayerId)("PlannedReceivingPlayerId", plannedReceivingPlayerId);
  line("PassingPosition", passingPosition)("ReceivingPosition", receivingPosition);
  line("TimeOfKick", timeOfKick)("HighlightTimeOfKick", highlightTimeOfKick);
  line("TimeOfReceive", timeOfReceive)("HighlightTimeOfReceive", highlightTimeOfReceive);
  line("IsOffside", isOffside)("IsSuccess", isSuccess)("RealReceiverPlayerId", realReceiverPlayerId);
  line("PassType", passType)("IsOneTouchPass", isOneTouchPass);
  line("DistanceReceiverNeedsToRun", distanceReceiverNeedsToRun);
  line("PositionSnapshotAtPassStart", positionSnapshotAtPassStart);
  line("PositionSnapshotAtPassEnd", positionSnapshotAtPassEnd)("KickSpeed", kickSpeed)("FEPassType", fEPassType);
}

std::shared_ptr<PassTrackerDiagnosticSystem> PassTrackerDiagnosticSystem::GetDefault(int32_t seed) {
  return CreateForSeed<PassTrackerDiagnosticSystem>("passing_data_seed_", seed);
}

void PassTrackerDiagnosticSystem::BeginMatch() {
  currentPass.reset();
  Listen(Match().eventHub->OnPass, this, &PassTrackerDiagnosticSystem::HandlePassEvent);
  Listen(Match().eventHub->OnPlayerTakesTheBall, this, &PassTrackerDiagnosticSystem::HandlePlayerTakesTheBall);
}

void PassTrackerDiagnosticSystem::HandlePassEvent(const PassEvent& event) {
  const BaseFootballPlayer* receiver = Match().GetFootballPlayer(event.receivingPlayerId);  // it may be for nobody
  const float toRun = receiver ? Distance(event.receivingPosition, receiver->Position()) : 0;
  currentPass = {
      .passingPlayerId = event.passingPlayerId.id,
      .plannedReceivingPlayerId = event.receivingPlayerId.id,
      .passingPosition = NormalizeForReport(event.passingPosition),
      .receivingPosition = NormalizeForReport(event.receivingPosition),
      .timeOfKick = event.eventTime.time + timeOffset,
      .highlightTimeOfKick = event.eventTime.time,
      .isOffside = event.isOffside,
      .passType = PassDataCSVRow::NameOfPass(toRun, Distance(event.passingPosition, event.receivingPosition)),
      .isOneTouchPass = event.isOneTouch,
      .distanceReceiverNeedsToRun = toRun,
      .positionSnapshotAtPassStart = GetPositionSnapshot(Match()),
      .kickSpeed = event.kickSpeed,
      .fEPassType = event.passType};
}

void PassTrackerDiagnosticSystem::HandlePlayerTakesTheBall(const PlayerTakesTheBallEvent& event) {
  if (!currentPass) return;
  PassDataCSVRow& pass = *currentPass;
  pass.realReceiverPlayerId = event.descriptor.player->Id().id;
  pass.isSuccess = pass.realReceiverPlayerId == pass.plannedReceivingPlayerId &&
                   event.descriptor.player->GetTeamID() == PlayerId{pass.passingPlayerId}.TeamId();
  pass.timeOfReceive = Time();
  pass.highlightTimeOfReceive = HighlightTime();
  pass.positionSnapshotAtPassEnd = GetPositionSnapshot(Match());
  collectedData.push_back(std::move(pass));
  currentPass.reset();
}

// --- Touches ---------------------------------------------------------------------------------------------------------

void ReceiveDataCSVRow::AddColumns(CsvLine& line) const {
  line("ReceiverPlayerId", receiverPlayerId)("ReceiverPosition", receiverPosition);
  line("TimeOfReceive", timeOfReceive)("HighlightTimeOfReceive", highlightTimeOfReceive);
  line("ContactPosition", contactPosition)("TimeOfNextContact", timeOfNextContact);
  line("HighlightTimeOfNextContact", highlightTimeOfNextContact)("NextContactPosition", nextContactPosition);
  line("NextContactType", nextContactType);
}

void ReceiveTrackerDiagnosticSystem::BeginMatch() {
  if (currentReceive) DropCurrent();
  Listen(Match().eventHub->OnTrap, this, &ReceiveTrackerDiagnosticSystem::HandleTrap);
  Listen(Match().eventHub->OnDribbleEvent, this, &ReceiveTrackerDiagnosticSystem::HandleDribble);
  Listen(Match().eventHub->OnPass, this, &ReceiveTrackerDiagnosticSystem::HandlePass);
  Listen(Match().eventHub->OnShotAtGoalStarted, this, &ReceiveTrackerDiagnosticSystem::HandleShot);
}

void ReceiveTrackerDiagnosticSystem::DropCurrent() {
  currentReceive.reset();
  platform::WriteToConsole(platform::ConsoleEntry::Info, "Dropping data sample due to detected time/highlight switch.");
}

void ReceiveTrackerDiagnosticSystem::HandleTrap(const TrapEvent& event) {
  if (currentReceive)
    platform::WriteToConsole(platform::ConsoleEntry::Info,
                             "Dropping uncollected receive data sample! This probably shouldn't happen!");
  currentReceive = {.receiverPlayerId = event.descriptor.player->Id().id,
                    .receiverPosition = NormalizeForReport(event.descriptor.player->Position()),
                    .timeOfReceive = Time(),
                    .highlightTimeOfReceive = HighlightTime(),
                    .contactPosition = NormalizeForReport(event.descriptor.contactPosition)};
}

void ReceiveTrackerDiagnosticSystem::HandleDribble(const DribbleEvent& event) {
  CollectWithNextContact(event.descriptor.contactTime.time, event.descriptor.contactPosition, "dribble");
}

void ReceiveTrackerDiagnosticSystem::HandlePass(const PassEvent& event) {
  CollectWithNextContact(event.eventTime.time, event.passingPosition, "pass");
}

void ReceiveTrackerDiagnosticSystem::HandleShot(const ShootEvent& event) {
  CollectWithNextContact(HighlightTime(), event.descriptor.player->Position(), "shoot");
}

void ReceiveTrackerDiagnosticSystem::CollectWithNextContact(float time, Vector3 position, const char* type) {
  if (!currentReceive) return;
  if (time < currentReceive->highlightTimeOfReceive) return DropCurrent();  // the match was set back
  currentReceive->timeOfNextContact = time + timeOffset;
  currentReceive->highlightTimeOfNextContact = time;
  currentReceive->nextContactPosition = NormalizeForReport(position);
  currentReceive->nextContactType = type;
  collectedData.push_back(std::move(*currentReceive));
  currentReceive.reset();
}

// --- Shots -----------------------------------------------------------------------------------------------------------

void ShootDataCSVRow::AddColumns(CsvLine& line) const {
  line("PlayerId", playerId)("PlayerPosition", playerPosition);
  line("TimeOfKick", timeOfKick)("HighlightTimeOfKick", highlightTimeOfKick)("GoalScored", goalScored);
  line("PositionSnapshotAtShootStart", positionSnapshotAtShootStart);
}

std::shared_ptr<ShootTrackerDiagnosticSystem> ShootTrackerDiagnosticSystem::GetDefault(int32_t seed) {
  return CreateForSeed<ShootTrackerDiagnosticSystem>("shooting_", seed);
}

void ShootTrackerDiagnosticSystem::BeginMatch() {
  lastShotIsOfThisMatch = false;
  Listen(Match().eventHub->OnShotFinished, this, &ShootTrackerDiagnosticSystem::HandleShot);
  Listen(Match().eventHub->OnBallEvent, this, &ShootTrackerDiagnosticSystem::HandleBallEvent);
}

void ShootTrackerDiagnosticSystem::HandleShot(const ShootEvent& event) {
  const PlayerId shooter = event.descriptor.player->Id();
  collectedData.push_back({.playerId = shooter.id,
                           .playerPosition = PlaceOf(Match(), shooter),
                           .timeOfKick = Time(),
                           .highlightTimeOfKick = HighlightTime(),
                           .positionSnapshotAtShootStart = GetPositionSnapshot(Match())});
  lastShotIsOfThisMatch = true;
}

void ShootTrackerDiagnosticSystem::HandleBallEvent(const BallEvent& event) {
  if (event.eventType == BallEventType::GoalScored && lastShotIsOfThisMatch) collectedData.back().goalScored = true;
}

// --- Tackles ---------------------------------------------------------------------------------------------------------

void TacklingDataCSVRow::AddColumns(CsvLine& line) const {
  line("TacklingPlayerId", tacklingPlayerId)("TargetPlayerId", targetPlayerId);
  line("TacklePositionX", tacklePosition.x)("TacklePositionZ", tacklePosition.z);
  line("TacklingPlayerPositionX", tacklingPlayerPosition.x)("TacklingPlayerPositionZ", tacklingPlayerPosition.z);
  line("TackledPlayerPositionX", tackledPlayerPosition.x)("TackledPlayerPositionZ", tackledPlayerPosition.z);
  line("TimeOfTackle", timeOfTackle)("HighlightTimeOfTackle", highlightTimeOfTackle);
  line("IsSuccess", isSuccess)("IsSlidingTackle", isSlidingTackle);
  line("PositionSnapshotAtTackle", positionSnapshotAtTackle);
}

std::shared_ptr<TacklingTrackerDiagnosticSystem> TacklingTrackerDiagnosticSystem::GetDefault(int32_t seed) {
  return CreateForSeed<TacklingTrackerDiagnosticSystem>("defense_data_seed_", seed);
}

void TacklingTrackerDiagnosticSystem::BeginMatch() {
  Listen(Match().eventHub->OnTackle, this, &TacklingTrackerDiagnosticSystem::HandleTackle);
}

void TacklingTrackerDiagnosticSystem::HandleTackle(const TackleEvent& event) {
  collectedData.push_back({.tacklingPlayerId = event.tacklingPlayerId.id,
                           .targetPlayerId = event.tackledPlayerId.id,
                           .tacklePosition = NormalizeForReport(Match().ballController->GetPosition()),
                           .tacklingPlayerPosition = PlaceOf(Match(), event.tacklingPlayerId),
                           .tackledPlayerPosition = PlaceOf(Match(), event.tackledPlayerId),
                           .timeOfTackle = Time(),
                           .highlightTimeOfTackle = HighlightTime(),
                           .isSuccess = event.isSuccessful,
                           .isSlidingTackle = event.isSlidingTackle,
                           .positionSnapshotAtTackle = GetPositionSnapshot(Match())});
}

// --- Ideas of passes -------------------------------------------------------------------------------------------------

void PassSolvingCSVRow::AddColumns(CsvLine& line) const {
  line("PassSolveStatus", passSolveStatus)("PassContextId", passContextId)("IdeaId", ideaId);
  line("EvaluationId", evaluationId)("TacticalRating", tacticalRating)("TargetPlayerId", targetPlayerId);
  line("SkipAfterSolve", skipAfterSolve)("IsApplied", isApplied);
}

void PassSolvingStatTrackerDiagnosticsSystem::BeginMatch() {
  Listen(Match().statsTrackingEventHub->OnPassContextCreated, this,
         &PassSolvingStatTrackerDiagnosticsSystem::HandlePassContext);
}

void PassSolvingStatTrackerDiagnosticsSystem::HandlePassContext(FootballPlayer&, const PassContext& passContext) {
  const PassDiagnosticsReporter* reporter = passContext.PassDiagnosticsReporter();
  if (!reporter || reporter->logAcceptedIdeas.empty()) return;
  for (const auto& [id, log] : reporter->logAcceptedIdeas)
    collectedData.push_back({.passSolveStatus = log.passSolveStatus,
                             .passContextId = nextFreeContextId,
                             .ideaId = id,
                             .evaluationId = log.evaluationId.value_or(-1),
                             .tacticalRating = log.idea.tacticalRating,
                             .targetPlayerId = log.idea.targetPlayer.id,
                             .skipAfterSolve = log.skipAfterSolve,
                             .isApplied = log.willBeExecuted});
  ++nextFreeContextId;
}

}  // namespace football
