#include "football/animation/GoalkeeperAnimationCommand.h"

#include "base/Checked.h"
#include "football/match/FootballMath.h"
#include "football/match/StateFields.h"
#include "football/match/Time.h"

namespace football {

DravelGoalkeeperStateMachineParameters DravelGoalkeeperStateMachineParameters::MirroredClone() const {
  DravelGoalkeeperStateMachineParameters mirrored = *this;
  mirrored.orientation = -orientation;
  mirrored.direction = -direction;
  mirrored.ballContactSideDistance = -ballContactSideDistance;
  return mirrored;
}

void DravelGoalkeeperStateMachineParameters::RotateByAngle(float degrees) {
  orientation = base::DeltaAngle(0, orientation + degrees);
}

void DravelGoalkeeperStateMachineParameters::VisitFields(StateFields& fields) {
  fields("Speed", speed)("Orientation", orientation)("Direction", direction)("BallContactType", ballContactType);
  fields("BallContactSideDistance", ballContactSideDistance)("BallContactHeight", ballContactHeight);
  fields("AnimationVariantSeed", animationVariantSeed)("AnimationInterruptType", animationInterruptType);
  fields("Stance", stance)("TimeStretchFactor", timeStretchFactor);
}

void GoalkeeperAnimationCommandEntry::VisitFields(StateFields& fields) {
  fields("Time", time)("FinishTime", finishTime)("Parameters", parameters);
}

void DravelGoalkeeperAnimationCommand::AddEntry(float time, const DravelGoalkeeperStateMachineParameters& parameters) {
  entries.push_back({.time = time, .parameters = parameters});
}

DravelGoalkeeperStateMachineParameters* DravelGoalkeeperAnimationCommand::GetParametersForTime(float time) {
  if (entries.empty()) return nullptr;
  size_t at = entries.size() - 1;
  while (at > 0 && !(entries[at].time <= time + HalfTick)) --at;
  return &entries[at].parameters;
}

GoalkeeperAnimationCommandEntry* DravelGoalkeeperAnimationCommand::KickEntry() {
  for (auto& entry : entries)
    if (entry.parameters.ballContactType != GoalkeeperBallContactType::None) return &entry;
  return nullptr;
}

GoalkeeperAnimationCommandEntry* DravelGoalkeeperAnimationCommand::LastEntry() {
  return entries.empty() ? nullptr : &entries.back();
}

float DravelGoalkeeperAnimationCommand::FinishExecutionTime() const {
  return base::At(entries, int64_t(entries.size()) - 1).finishTime;
}

void DravelGoalkeeperAnimationCommand::VisitFields(StateFields& fields) {
  fields("Entries", entries)("HorizontalOffsetPerSecond", horizontalOffsetPerSecond);
  fields("HorizontalOffsetStartTime", horizontalOffsetStartTime)("HorizontalOffsetEndTime", horizontalOffsetEndTime);
  fields("BallContactSuccess", ballContactSuccess)("BallContactAborted", ballContactAborted);
  fields("EnforcedDeflectType", enforcedDeflectType);
}

bool operator==(const DravelGoalkeeperAnimationCommand& a, const DravelGoalkeeperAnimationCommand& b) {
  const auto sameEntry = [](const auto& x, const auto& y) { return x.time == y.time && x.parameters == y.parameters; };
  return std::equal(a.entries.begin(), a.entries.end(), b.entries.begin(), b.entries.end(), sameEntry) &&
         AreIdentical(a.horizontalOffsetPerSecond, b.horizontalOffsetPerSecond) &&
         a.horizontalOffsetEndTime == b.horizontalOffsetEndTime && a.ballContactSuccess == b.ballContactSuccess &&
         a.enforcedDeflectType == b.enforcedDeflectType;
}

}  // namespace football
