/*
 * Logs the state of a match before each tick and brings it back for replay. Everything works on
 * the states gathered by the collector, so Initialize has to close the collection first. Snapshots
 * are then taken from these states or applied onto them.
 */
#include "football/match/InstrumentationSystem.h"

#include "base/Checked.h"
#include "football/match/FootballMatchContext.h"

namespace football {

void InstrumentationSystem::Initialize(bool enableStateLoggingAndReplaying) {
  stateCollector.Done();
  stateLoggingEnabled = enableStateLoggingAndReplaying;
}

void InstrumentationSystem::OnBeforeTickUpdate() {
  if (stateLoggingEnabled) perTickData.push_back({match.CurrentTime().ticks, CollectCurrentState()});
}

SerializedTickState InstrumentationSystem::CollectCurrentState() const {
  return SerializedTickState::CreateFrom(TickState(stateCollector.GetCollectedData().states));
}

TickState InstrumentationSystem::GetState(int32_t tickIndex) const {
  // The clone receives the logged values in place of the live states, so looking at a tick leaves
  // the match where it is.
  TickState state = TickState(stateCollector.GetCollectedData().states).EmptyClone();
  base::At(perTickData, tickIndex).state.ApplyTo(state, match);
  return state;
}

void InstrumentationSystem::ApplyState(int32_t tickIndex) {
  // A replayed tick would otherwise append to the very list it is read from.
  if (stateLoggingEnabled) throw base::InvalidOperationException("Can not apply state while state logging is enabled");
  base::At(perTickData, tickIndex).state.ApplyTo(TickState(stateCollector.GetCollectedData().states), match);
}

SerializedTickState InstrumentationSystem::ReplayState(int32_t tickIndex) {
  ApplyState(tickIndex);
  simulateTick();
  return CollectCurrentState();
}

}  // namespace football
