#pragma once

#include <functional>
#include <optional>
#include <string>

#include "football/match/DiagnosticSystem.h"
#include "football/match/FootballMatchEventHub.h"
#include "platform/storage/File.h"

namespace football {

class StatsTrackingEventHub;

// Where reports go, from the folder in which the program runs.
namespace PathMaster {
const platform::Path TransientReportsDirectory = "DiagnosticReports/Transient";
const platform::Path HeadlessTestsDirectory = "DiagnosticReports/FullMatchTest";
}  // namespace PathMaster

struct StatTrackerConfig {
  std::string fileName;  // with its ending
  platform::Path directory = PathMaster::TransientReportsDirectory;
  int32_t seed = 0;
  bool collectEveryTick = false;
  std::optional<float> timeSampleRateMs;  // collect each time that more than this has passed
};

// Gathers what happens in matches, and writes one report when it is disposed. It may go from match to match: times
// continue then, and the report holds all of them.
//
//   config.diagnosticSystems = {PassTrackerDiagnosticSystem::GetDefault(seed)};
class StatTrackerDiagnosticSystem : public DiagnosticSystem {
 public:
  explicit StatTrackerDiagnosticSystem(StatTrackerConfig config) : config(std::move(config)) {}

  void Initialize(FootballMatch& match) final;
  void Attach(FootballMatch& match) final;
  void Detach() final;
  void OnAfterTickUpdate() final;
  void Dispose() final;  // throws where the report can't be written

 protected:
  virtual void BeginMatch() {}  // the place to Listen
  virtual void CollectStats() {}
  virtual std::string Serialize() = 0;

  // Until the match ends or the tracker leaves it.
  template <class... Args, class Tracker>
  void Listen(base::Event<Args...>& event, Tracker* self, void (Tracker::*handler)(std::type_identity_t<Args>...)) {
    const typename base::Event<Args...>::Handler subscription(self, handler);
    event += subscription;
    stopListening.push_back([&event, subscription] { event -= subscription; });
  }

  FootballMatchContext& Match() const { return base::Deref(MatchContext()); }
  float HighlightTime() const;                                 // of the match
  float Time() const { return HighlightTime() + timeOffset; }  // of all matches

  const StatTrackerConfig config;
  float timeOffset = 0;

 private:
  void Watch();
  void StopListening();

  std::vector<std::function<void()>> stopListening;
  float previousCollectionTime = 0;  // of the match
};

// How reports place things: x and z run from 0 to 1 along and across the pitch, with z turned round; heights stay.
Vector3 NormalizeForReport(Vector3 position);

}  // namespace football
