#pragma once

#include <memory>

namespace football {

class FootballMatch;
struct FootballMatchContext;

// The game's hand in every tick of a match.
class IGameSystem {
 public:
  virtual ~IGameSystem() = default;
  virtual void OnBeforeTickUpdate() {}
  virtual void OnBeforeAIUpdate() {}
  virtual void OnAfterAIUpdate() {}
  virtual void OnAfterTickUpdate() {}
};

// Watches a match from inside: trackers, tests, developers' tools. It gets the same calls as a game system, just before
// them. Put it into the match's configuration, or attach it later.
class DiagnosticSystem : public IGameSystem, public std::enable_shared_from_this<DiagnosticSystem> {
 public:
  virtual void Initialize(FootballMatch& match) { footballMatch = &match; }  // the match is ready
  virtual void Dispose() { footballMatch = nullptr; }                        // the match ends

  virtual void Attach(FootballMatch& match);  // twice is once
  virtual void Detach();
  virtual void ReportMetrics(bool /*isTestTypeMetric*/) { metricsReported = true; }

  FootballMatchContext* MatchContext() const;  // none without a match

 protected:
  FootballMatch* footballMatch = nullptr;
  bool metricsReported = false;
};

}  // namespace football
