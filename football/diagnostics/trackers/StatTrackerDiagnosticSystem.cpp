/*
 * Ties a tracker's subscriptions and clock to the match it is in, calls its hooks, and writes the
 * one report on disposal.
 */
#include "football/diagnostics/trackers/StatTrackerDiagnosticSystem.h"

#include "football/match/FootballMatchContext.h"
#include "platform/storage/Folders.h"

namespace football {

void StatTrackerDiagnosticSystem::Initialize(FootballMatch& match) {
  DiagnosticSystem::Initialize(match);
  Watch();
}

void StatTrackerDiagnosticSystem::Attach(FootballMatch& match) {
  DiagnosticSystem::Attach(match);
  Watch();
}

// Old subscriptions go before BeginMatch makes new ones, so handlers aren't called twice.
void StatTrackerDiagnosticSystem::Watch() {
  StopListening();
  previousCollectionTime = 0;
  BeginMatch();
}

void StatTrackerDiagnosticSystem::Detach() {
  if (!footballMatch) return;
  StopListening();
  // Adds this match to the total, while the context is still there: after 90 s and 80 s it is 170.
  timeOffset = Time();
  DiagnosticSystem::Detach();
}

void StatTrackerDiagnosticSystem::OnAfterTickUpdate() {
  if (config.collectEveryTick) CollectStats();
  // With 100 ms, a sample needs more than 0.1 s since the last.
  if (!config.timeSampleRateMs || HighlightTime() - previousCollectionTime <= *config.timeSampleRateMs / 1000) return;
  CollectStats();
  previousCollectionTime = HighlightTime();
}

void StatTrackerDiagnosticSystem::Dispose() {
  StopListening();
  platform::MakeFolder(config.directory);
  platform::WriteFile(config.directory / config.fileName, Serialize());
}

void StatTrackerDiagnosticSystem::StopListening() {
  // The list is emptied first, so a repeated call does nothing.
  for (const auto& stop : std::exchange(stopListening, {})) stop();
}

float StatTrackerDiagnosticSystem::HighlightTime() const { return Match().CurrentTime().time; }

Vector3 NormalizeForReport(Vector3 position) {
  const PitchDescription pitch;
  // The centre becomes 0.5 and 0.5; z at half of sizeZ becomes 0.
  return {position.x / pitch.sizeX + 0.5f, position.y, std::abs(1 - (position.z / pitch.sizeZ + 0.5f))};
}

}  // namespace football
