#pragma once

#include "base/Callback.h"
#include "football/match/TickState.h"

namespace football {

// Keeps the state of every tick of a match, and takes the match back to any of them.
//
//   instrumentation.StateCollector().AddState(...);   // while the match is set up
//   instrumentation.Initialize(true);                 // when its collection is done
//   instrumentation.OnBeforeTickUpdate();             // first of all in each tick
//
//   instrumentation.SetStateLoggingEnabled(false);
//   instrumentation.ReplayState(40).HashValue() == instrumentation.PerTickData()[41].state.HashValue();
//
// Logged ticks are kept until the match ends: a minute takes some hundred megabytes. Without logging it costs nothing.
class InstrumentationSystem {
 public:
  struct TickData {
    int32_t tickCounter = 0;
    SerializedTickState state;
  };

  // `simulateTick` runs one tick of the match.
  InstrumentationSystem(FootballMatchContext& match, base::Callback<void()> simulateTick)
      : match(match), simulateTick(std::move(simulateTick)) {}

  FEStateCollector& StateCollector() { return stateCollector; }

  // Closes the collection.
  void Initialize(bool enableStateLoggingAndReplaying);
  void OnBeforeTickUpdate();

  bool StateLoggingEnabled() const { return stateLoggingEnabled; }
  void SetStateLoggingEnabled(bool value) { stateLoggingEnabled = value; }

  // In order of logging. The operations below take positions in this list.
  const std::vector<TickData>& PerTickData() const { return perTickData; }
  SerializedTickState CollectCurrentState() const;

  TickState GetState(int32_t tickIndex) const;         // detached, to be looked at
  void ApplyState(int32_t tickIndex);                  // takes the match back; throws while logging is enabled
  SerializedTickState ReplayState(int32_t tickIndex);  // and runs one tick from there

 private:
  FootballMatchContext& match;
  base::Callback<void()> simulateTick;
  FEStateCollector stateCollector;
  std::vector<TickData> perTickData;
  bool stateLoggingEnabled = false;
};

}  // namespace football
