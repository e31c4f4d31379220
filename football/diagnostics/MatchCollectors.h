#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "football/animation/Range.h"
#include "football/diagnostics/MetricsCollector.h"
#include "football/match/FootballEvents.h"

// Statistics that go on over many matches: put the same collector into each match's configuration.
namespace football {

// Which clips the field players play, how often, and for how long. What somebody plays when a match ends isn't counted.
class AnimationUsageStatsCollector final : public MetricsCollector {
 public:
  using MetricsCollector::MetricsCollector;

  struct Usage {
    std::string animationName;
    int32_t numberOfUses = 0;
    int32_t totalDurationInTicks = 0;
  };
  struct Report {
    int32_t numberOfCollectedTicks = 0;
    int32_t totalNumberOfUsedAnimations = 0;
    std::vector<Usage> usageList;  // in the order in which they were first left
  };

  void OnAfterTickUpdate() override;

  Report GetReport() const;

 private:
  struct FootballerData {
    float previousTransitionProgress = 1;  // it falls when the next clip takes over
    int32_t animationStartTickNumber = 0;
  };

  void Listen(FootballMatchContext& match) override;
  void DeliverCollectedData() override;
  void AddUse(const std::string& animationName, int32_t durationInTicks);

  PerPlayer<FootballerData> footballers = {};
  std::vector<Usage> usages;
  int32_t numberOfCollectedTicks = 0;
};

// How long the ticks of a match take on this machine.
class RevaziroVivariStatTracker final : public MetricsCollector {
 public:
  using MetricsCollector::MetricsCollector;

  void Initialize(FootballMatch& match) override;
  void OnBeforeTickUpdate() override { tickStart = std::chrono::steady_clock::now(); }
  void OnAfterTickUpdate() override;

 private:
  void DeliverCollectedData() override;

  std::chrono::steady_clock::time_point tickStart;
  std::vector<float> tickDurations;  // milliseconds
};

// How hard passes are kicked. It may also come to a match that runs already.
class PassKickBallSpeedCollector final : public DiagnosticSystem {
 public:
  struct Cluster {
    Range range;  // without its upper bound
    int32_t count = 0;
  };
  struct Report {
    std::vector<float> collectedSpeeds;  // m/s
    std::vector<Cluster> clusters;       // one for each metre a second, and one from 50 on
  };

  void Initialize(FootballMatch& match) override;
  void Dispose() override;
  void Attach(FootballMatch& match) override;
  void Detach() override;

  Report GetReport() const;

 private:
  void OnPass(const PassEvent& pass) { recordedSpeeds.push_back(pass.kickSpeed); }
  void Listen();
  void StopListening();

  std::vector<float> recordedSpeeds;
};

}  // namespace football
