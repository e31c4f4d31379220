#include "football/animation/DravelFootballerStateMachineContext.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/match/StateFields.h"

namespace football {

static_assert(std::is_trivially_copyable_v<DravelFootballerStateMachineContext>);

InterruptibilityType DravelFootballerStateMachineContext::Layer::CurrentNodeInterruptibilityType() const {
  return currentNode ? currentNode->GetInterruptibilityTypeAtTime(CurrentNodeContext().LoopTime())
                     : InterruptibilityType::FullyInterruptible;
}

const InterruptibilityRangeRuntime* DravelFootballerStateMachineContext::Layer::CurrentNodeInterruptibilityRange()
    const {
  return currentNode ? currentNode->GetInterruptibilityRangeAtTime(CurrentNodeContext().LoopTime()) : nullptr;
}

void DravelFootballerStateMachineContext::Layer::VisitFields(StateFields& fields) {
  AnimationLayer::VisitFields(fields);
  fields("AccelerationDuration", accelerationDuration);
}

void DravelFootballerStateMachineContext::ApplyStats(const PlayerStatsModel& stats) {
  if (!stats.IsValid()) throw base::Exception("Attempted to apply invalid stats");
  currentStats = stats;
}

bool DravelFootballerStateMachineContext::IsInLoopState(SpeedCategory speed) const {
  if (TransitionInProgress()) return false;
  const FootballerAnimationMetadata& current = CurrentNode()->Metadata();
  return current.loop && current.outSpeed == speed && !current.accelerate;
}

std::string DravelFootballerStateMachineContext::ToString() const {
  const auto name = [](const FootballerAnimationNode* node) { return node ? node->ToString() : std::string(); };
  if (TransitionInProgress()) {
    return core::Substitute("[{0:F3}] {1} (<- {2} : {3:F3})", time, name(CurrentNode()), name(PreviousNode()),
                            baseLayer.currentTransitionProgress);
  }
  if (!CurrentNode()) return core::Substitute("[{0:F3}]", time);
  const std::string length =
      CurrentNode()->Metadata().loop ? "LOOP" : base::ToText(CurrentNodeContext().AnimationDuration());
  return core::Substitute("[{0:F3}] {1} : {2:F3} / {3}", time, name(CurrentNode()), CurrentNodeContext().CurrentTime(),
                          length);
}

void DravelFootballerStateMachineContext::VisitFields(StateFields& fields) {
  fields("AccelerationContext", accelerationContext)("DisableRotationWarping", disableRotationWarping);
  fields("currentStats", currentStats)("IsCurrentNodeBallContactAborted", isCurrentNodeBallContactAborted);
  fields("SwitchedAnimationThisFrame", switchedAnimationThisFrame)("Time", time)("Layer base", baseLayer);
}

}  // namespace football
